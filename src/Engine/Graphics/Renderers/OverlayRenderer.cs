namespace Engine;

/// <summary>
/// Draws a figure, or one part of it with all below that, once more in a material of its own, in whatever pose the figure has: a skin of
/// stone over the rider, a glow around a weapon.
/// </summary>
public sealed class OverlayRenderer : Renderer
{
    /// <summary>The figure; the nearest one on or above its own object unless another is given.</summary>
    public ModelRenderer? Figure { get; set; }

    /// <summary>Name of the node; empty for the whole figure.</summary>
    public string Part { get; set; } = "";

    /// <summary>What it draws, as found when it was switched on.</summary>
    public IReadOnlyList<ModelPart> Parts { get; private set; } = [];

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        for (var above = Owner; Figure is null && above is not null; above = above.Parent)
            Figure = above.Get<ModelRenderer>();
        if (Parts.Count == 0 && Figure is not null)
            Parts = [.. Figure.Parts.Where(part => Part.Length == 0 || IsPartOfFigure(part.Node))];
    }

    private bool IsPartOfFigure(SceneObject? node) => node is not null && (node.Name == Part || IsPartOfFigure(node.Parent));
}
