using Engine;

namespace GameHost;

/// <summary>A skin over a whole figure, including rider and mount. It is created when first shown, and then kept.</summary>
internal struct FigureStatusSkin
{
    public SceneObject? Skin { get; private set; }

    /// <summary>
    /// Whether the soldier is in the state that the skin represents, such as petrified. Game rules read it, so it is also true while the
    /// skin is not visible.
    /// </summary>
    public bool IsActive { get; private set; }

    /// <param name="anchor">The parent object of the skin.</param>
    /// <param name="sample">An object whose material the skin uses.</param>
    public void Show(SceneObject? anchor, SceneObject? sample, bool isVisible)
    {
        IsActive = true;
        if (Skin is null && anchor is not null && sample?.Get<Renderer>()?.SharedMaterial is { } material)
        {
            Skin = anchor.Child(sample.Name) ?? new SceneObject(sample.Name, anchor);
            Skin.GetOrAdd<MaterialOverlayRenderer>().SharedMaterial = material;
        }
        SetFigureVisible(isVisible);
    }

    public void Hide()
    {
        IsActive = false;
        SetFigureVisible(isVisible: false);
    }

    /// <summary>
    /// Adapts the skin to the visibility of the soldier's figure: it is shown only if the figure is visible and the skin is active.
    /// </summary>
    public readonly void SetFigureVisible(bool isVisible) => Skin?.Active = IsActive && isVisible;
}
