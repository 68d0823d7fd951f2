using System.Numerics;

namespace Engine;

/// <summary>
/// Draws a model of rigid parts, all with the same material, so that a tint or team colour is set once for the whole figure. Where the
/// vertex colour has no opacity it is multiplied by the material's "_TeamColor".
/// </summary>
public sealed class ModelRenderer : Renderer
{
    /// <summary>Distance in world units at which a ray that passes a part still hits it.</summary>
    private const float RaycastMargin = 0.5f;

    /// <summary>Set it before the component is created, which adds the model's nodes below its object.</summary>
    public Model? Model { get; set; }

    /// <summary>The meshes to draw, with the objects that move them.</summary>
    public IReadOnlyList<ModelNodeMesh> Meshes { get; private set; } = [];

    /// <summary>Radius of a sphere around the object's position that contains the whole model in any pose.</summary>
    public float Radius => Model?.Radius ?? 0f;

    /// <summary>Scene object of the model's first node. Scaling it changes the size of the figure.</summary>
    public SceneObject Root => Nodes.Count > 0 ? Nodes[0] : Owner;

    public bool CastsShadow { get; set; } = true;

    /// <summary>The last frame in which a camera saw the model, set by the window. Models that no camera sees are not posed.</summary>
    public long LastVisibleFrame { get; set; } = long.MinValue;

    /// <summary>The scene objects that represent the model's nodes, in the order of <see cref="Model.Nodes"/>.</summary>
    internal IReadOnlyList<SceneObject> Nodes { get; private set; } = [];

    /// <summary>
    /// Whether a ray hits the model in its current pose, or passes close to it, and at which distance. Each of its parts counts as a box
    /// that is a little larger, so that gaps in and between them are hit too.
    /// </summary>
    public bool Raycast(Ray ray, out float distance)
    {
        distance = float.PositiveInfinity;
        foreach (var (node, mesh) in Meshes)
        {
            // Not a unit vector if the node is scaled. This keeps the distance along the ray.
            var from = node.ToLocal(ray.Origin);
            var local = new Ray(from, node.ToLocal(ray.At(1f)) - from);
            var margin = new Vector3(RaycastMargin * local.Direction.Length() / ray.Direction.Length());
            if (local.CrossesBox(mesh.Box.Low - margin, mesh.Box.High + margin, out var near, out _))
                distance = MathF.Min(distance, near);
        }
        return distance < float.PositiveInfinity;
    }

    protected internal override void OnCreate()
    {
        if (Model is null)
            return;
        Nodes = Model.FindOrCreateNodes(Owner);
        Meshes = [.. Model.Nodes.Zip(Nodes).Where(n => n.First.Mesh is not null).Select(n => new ModelNodeMesh(n.Second, n.First.Mesh!))];
    }
}
