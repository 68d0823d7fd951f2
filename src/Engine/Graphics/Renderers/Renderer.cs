namespace Engine;

/// <summary>Base of all components that are drawn. Subclasses describe what to draw; the window does the drawing.</summary>
public abstract class Renderer : Component
{
    private Material? material;
    private Material[] overlays = [];
    private bool ownsOverlays;

    /// <summary>The material, which other renderers may share. Reading it does not create a copy.</summary>
    public Material? SharedMaterial
    {
        get => material;
        set => (material, OwnsMaterial) = (value, false);
    }

    /// <summary>This renderer's own material. The first read creates a copy, so that changes do not affect other renderers.</summary>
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

    /// <summary>The shared material, followed by the overlay materials. Each read creates a new array.</summary>
    public Material[] SharedMaterials
    {
        get => material is null ? [] : [material, .. overlays];
        set => (SharedMaterial, overlays, ownsOverlays) = (value.FirstOrDefault(), value.Length > 1 ? value[1..] : [], false);
    }

    /// <summary>Materials with which the whole surface is drawn again, on top of the main material.</summary>
    public ReadOnlySpan<Material> SharedOverlayMaterials => overlays;

    /// <summary>This renderer's own overlay materials. The first read creates copies, as for <see cref="Material"/>.</summary>
    public ReadOnlySpan<Material> OverlayMaterials
    {
        get
        {
            if (!ownsOverlays)
                (overlays, ownsOverlays) = (Array.ConvertAll(overlays, static overlay => overlay.Copy()), true);
            return overlays;
        }
    }

    /// <summary>Whether <see cref="Material"/> belongs to this renderer alone.</summary>
    public bool OwnsMaterial { get; private set; }

    /// <summary>Index in <see cref="SceneRenderRegistry.Renderers"/>.</summary>
    internal int DrawIndex { get; set; }

    protected internal override void OnEnabled() => Game.Current.RenderList.Add(this);

    protected internal override void OnDisabled() => Game.Current.RenderList.Remove(this);
}
