using Engine;

namespace GameHost;

/// <summary>Changes all materials that a figure currently uses at once.</summary>
internal readonly struct FigureMaterialSetter(SceneObject figure)
{
    /// <summary>
    /// Drawing orders for <see cref="SetQueue"/>: PlainQueue is the normal one, FrontQueue draws the figure in front of others.
    /// </summary>
    public const int PlainQueue = 2450, FrontQueue = 3000;

    private readonly Renderer[] renderers = [.. figure.GetInSubtree<Renderer>().Where(r => r is ModelRenderer or MaterialOverlayRenderer)];

    public void SetColor(string property, Color color) => Write((property, color), static (m, v) => m.SetColor(v.property, v.color));

    public void SetFloat(string property, float value) => Write((property, value), static (m, v) => m.SetFloat(v.property, v.value));

    /// <summary>Sets the opacity of the figure, from 0 (invisible) to 1 (opaque).</summary>
    public void SetOpacity(float opacity) => SetFloat("_TransVal", opacity);

    public void SetQueue(int queue) => Write(queue, static (material, order) => material.Order = order);

    private void Write<T>(T value, Action<Material, T> write)
    {
        foreach (var renderer in renderers)
        {
            write(renderer.Material, value);
            foreach (var coat in renderer.OverlayMaterials)
                write(coat, value);
        }
    }
}
