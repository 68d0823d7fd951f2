namespace Engine;

/// <summary>
/// Draws a figure, or one of its nodes with everything below it, a second time with another material and in the same pose: for example a
/// layer of stone over the rider, or a glow around a weapon.
/// </summary>
public sealed class MaterialOverlayRenderer : Renderer
{
    /// <summary>
    /// The figure to draw again. If null, it is found when the component is enabled: the first one on this object or its ancestors.
    /// </summary>
    public ModelRenderer? Figure { get; set; }

    /// <summary>Name of the node to draw; empty for the whole figure.</summary>
    public string Part { get; set; } = "";

    /// <summary>
    /// The meshes to draw again, with the nodes that move them. Collected when the component is enabled for the first time.
    /// </summary>
    public IReadOnlyList<ModelNodeMesh> Meshes { get; private set; } = [];

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        for (var above = Owner; Figure is null && above is not null; above = above.Parent)
            Figure = above.Get<ModelRenderer>();
        if (Meshes.Count == 0 && Figure is not null)
            Meshes = [.. Figure.Meshes.Where(mesh => Part.Length == 0 || IsPartOfFigure(mesh.Node))];
    }

    private bool IsPartOfFigure(SceneObject? node) => node is not null && (node.Name == Part || IsPartOfFigure(node.Parent));
}
