using Engine;

namespace GameHost;

/// <summary>A skin over a whole figure, rider and mount alike. It is made when it is first shown, and kept for the next time.</summary>
internal struct FigureSkin
{
    public SceneObject? Skin { get; private set; }

    /// <summary>Also true where there is no skin to be seen: rules ask it.</summary>
    public bool IsShown { get; private set; }

    /// <param name="anchor">Where the skin is kept.</param>
    /// <param name="sample">An object that is drawn in the skin's material.</param>
    public void Show(SceneObject? anchor, SceneObject? sample, bool isSeen)
    {
        IsShown = true;
        if (Skin is null && anchor is not null && sample?.Get<Renderer>()?.SharedMaterial is { } material)
        {
            Skin = anchor.Child(sample.Name) ?? new SceneObject(sample.Name, anchor);
            Skin.GetOrAdd<OverlayRenderer>().SharedMaterial = material;
        }
        SetFigureVisible(isSeen);
    }

    public void Hide()
    {
        IsShown = false;
        SetFigureVisible(isSeen: false);
    }

    /// <summary>A skin is only seen while its figure is.</summary>
    public readonly void SetFigureVisible(bool isSeen) => Skin?.Active = IsShown && isSeen;
}
