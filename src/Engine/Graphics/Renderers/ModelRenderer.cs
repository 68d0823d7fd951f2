namespace Engine;

/// <summary>A mesh that stands where its node stands.</summary>
public readonly record struct ModelPart(SceneObject Node, Mesh Mesh);

/// <summary>
/// Draws a figure made of rigid parts, all with one material, so that a tint or a team colour is set once for the whole figure.
/// Where a vertex colour has no opacity the material's "_TeamColor" multiplies it.
/// </summary>
public sealed class ModelRenderer : Renderer
{
    /// <summary>Set it before the component is created; its nodes then stand below the object.</summary>
    public Model? Model { get; set; }

    public IReadOnlyList<ModelPart> Parts { get; private set; } = [];

    /// <summary>Radius of a sphere around the whole figure in any pose, from its own object's position.</summary>
    public float Radius => Model?.Radius ?? 0f;

    /// <summary>The first node of the model, whose scale makes a giant of it.</summary>
    public SceneObject Root => Nodes.Count > 0 ? Nodes[0] : Owner;

    public bool CastsShadow { get; set; } = true;

    /// <summary>The last frame in which a camera saw the figure. The window sets it; figures that nobody sees are not posed.</summary>
    public long LastVisibleFrame { get; set; } = long.MinValue;

    /// <summary>The objects made for the nodes of the model, in its order.</summary>
    internal IReadOnlyList<SceneObject> Nodes { get; private set; } = [];

    protected internal override void OnCreate()
    {
        if (Model is null)
            return;
        Nodes = Model.FindOrBuildBelow(Owner);
        Parts = [.. Model.Nodes.Zip(Nodes).Where(n => n.First.Mesh is not null).Select(n => new ModelPart(n.Second, n.First.Mesh!))];
    }
}
