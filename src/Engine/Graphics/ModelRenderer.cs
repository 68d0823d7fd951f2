namespace Engine;

/// <summary>A mesh that stands where its node stands.</summary>
public readonly record struct ModelPart(SceneObject Node, Mesh Mesh);

/// <summary>
/// Draws a figure made of rigid parts, all with one material, so that a tint or a team colour is set once for the whole figure.
/// Where a vertex colour has no opacity the material's "_TeamColor" multiplies it.
/// </summary>
public sealed class ModelRenderer : Renderer
{
    public IReadOnlyList<ModelPart> Parts { get; set; } = [];

    /// <summary>Radius of a sphere around the whole figure in any pose, from its own object's position.</summary>
    public float Radius { get; set; } = 1f;

    public bool CastsShadow { get; set; } = true;

    /// <summary>The last frame in which a camera saw the figure. The window sets it; figures that nobody sees are not posed.</summary>
    public long SeenInFrame { get; set; } = -1;
}
