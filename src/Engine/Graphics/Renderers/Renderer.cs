namespace Engine;

/// <summary>A component that is seen. The kinds of it say what; the window knows how.</summary>
public abstract class Renderer : Component
{
    private Material? material;
    private Material[] overlays = [];
    private bool ownsOverlays;

    /// <summary>The material as it is shared with others; reading it makes no copy.</summary>
    public Material? SharedMaterial
    {
        get => material;
        set => (material, OwnsMaterial) = (value, false);
    }

    /// <summary>This renderer's own material: the first read makes a copy, so that a tint never reaches a neighbour.</summary>
    public Material Material
    {
        get
        {
            if (OwnsMaterial)
                return material!;
            OwnsMaterial = true;
            return material = material?.Copy() ?? new Material();
        }
        set => (material, OwnsMaterial) = (value, true);
    }

    /// <summary>
    /// The material and after it the coats that are drawn over it, as they are shared with others. Reading makes a new list.
    /// </summary>
    public Material[] SharedMaterials
    {
        get => material is null ? [] : [material, .. overlays];
        set => (SharedMaterial, overlays, ownsOverlays) = (value.FirstOrDefault(), value.Length > 1 ? value[1..] : [], false);
    }

    /// <summary>What is drawn over the material, each once more over the whole surface.</summary>
    public ReadOnlySpan<Material> SharedOverlayMaterials => overlays;

    /// <summary>This renderer's own coats: the first read makes copies, as that of <see cref="Material"/> does.</summary>
    public ReadOnlySpan<Material> OverlayMaterials
    {
        get
        {
            if (!ownsOverlays)
                (overlays, ownsOverlays) = (Array.ConvertAll(overlays, static coat => coat.Copy()), true);
            return overlays;
        }
    }

    public bool OwnsMaterial { get; private set; }

    internal int DrawIndex { get; set; }

    protected internal override void OnEnabled() => Game.Current.RenderList.Add(this);

    protected internal override void OnDisabled() => Game.Current.RenderList.Remove(this);
}
