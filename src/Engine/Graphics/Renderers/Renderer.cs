namespace Engine;

/// <summary>Base of all components that are drawn. Subclasses describe what to draw; the window does the drawing.</summary>
public abstract class Renderer : Component
{
    private Material? material;
    private Material[] overlays = [];
    private bool ownsOverlays;

    /// <summary>
    /// The main material, which other renderers may share: changing its properties then affects them too. Unlike <see cref="Material"/>,
    /// reading it never creates a copy.
    /// </summary>
    public Material? SharedMaterial
    {
        get => material;
        set => (material, OwnsMaterial) = (value, false);
    }

    /// <summary>
    /// The main material as this renderer's own copy, created when it is first read, so that changing its
    /// properties does not affect other renderers. A material that is assigned here is used without copying it.
    /// </summary>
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
    /// The main material, followed by the overlay materials; all may be shared with other renderers. Each read creates a new array.
    /// </summary>
    public Material[] SharedMaterials
    {
        get => material is null ? [] : [material, .. overlays];
        set
        {
            SharedMaterial = value.FirstOrDefault();
            overlays = value.Length > 1 ? value[1..] : [];
            ownsOverlays = false;
        }
    }

    /// <summary>
    /// Overlay materials: the whole surface is drawn again with each of them, on top of the main material.
    /// They may be shared with other renderers.
    /// </summary>
    public ReadOnlySpan<Material> SharedOverlayMaterials => overlays;

    /// <summary>
    /// The overlay materials as this renderer's own copies, created when they are first read,
    /// so that changing them does not affect other renderers.
    /// </summary>
    public ReadOnlySpan<Material> OverlayMaterials
    {
        get
        {
            if (!ownsOverlays)
                (overlays, ownsOverlays) = (Array.ConvertAll(overlays, static overlay => overlay.Copy()), true);
            return overlays;
        }
    }

    /// <summary>Whether the main material belongs to this renderer alone, and is not shared with others.</summary>
    public bool OwnsMaterial { get; private set; }

    /// <summary>
    /// Index of this renderer in <see cref="SceneRendererRegistry.Renderers"/>, so that it can be removed without a search.
    /// </summary>
    internal int DrawIndex { get; set; }

    protected internal override void OnEnabled() => Game.Current.Rendering.Add(this);

    protected internal override void OnDisabled() => Game.Current.Rendering.Remove(this);
}
