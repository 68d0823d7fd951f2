namespace Engine;

/// <summary>A node of a model; <paramref name="Parent"/> is the index of its parent in the model's list, −1 for none.</summary>
public sealed record ModelNode(string Name, int Parent, NodeTransform Rest, Mesh? Mesh);

/// <summary>A hierarchy of nodes, parents first, some with a rigid mesh, and the clips that animate them.</summary>
public sealed class Model : Asset
{
    private readonly Dictionary<string, AnimationClip> clips = [];

    internal Model(string name, IReadOnlyList<ModelNode> nodes, IReadOnlyList<int> movedNodes, IReadOnlyList<AnimationClip> clips)
    {
        Name = name;
        Nodes = nodes;
        AnimatedNodes = movedNodes;
        Clips = clips;
        foreach (var clip in clips)
            this.clips[clip.Name] = clip;
        Radius = nodes.Max(n => n.Mesh is null ? 0f : MaxDistanceFromRoot(n));
    }

    /// <summary>Radius of a sphere around the model's origin that contains it in any pose.</summary>
    public float Radius { get; }

    public IReadOnlyList<ModelNode> Nodes { get; }

    public IReadOnlyList<AnimationClip> Clips { get; }

    /// <summary>
    /// Indices in <see cref="Nodes"/> of all nodes that any clip animates. Each clip has one track per animated node, in this order.
    /// </summary>
    internal IReadOnlyList<int> AnimatedNodes { get; }

    public AnimationClip? FindClip(string name) => clips.GetValueOrDefault(name);

    /// <summary>
    /// Returns a scene object for each of the model's <see cref="Nodes"/>, in their order: an existing descendant of the root object with
    /// the node's path, or else a new object.
    /// </summary>
    internal SceneObject[] FindOrCreateNodes(SceneObject root)
    {
        var found = new SceneObject[Nodes.Count];
        for (var i = 0; i < found.Length; i++)
        {
            var node = Nodes[i];
            var parent = node.Parent < 0 ? root : found[node.Parent];
            found[i] = parent.Child(node.Name) ?? Build(node, parent);
        }
        return found;
    }

    private static SceneObject Build(ModelNode node, SceneObject parent)
    {
        var built = new SceneObject(node.Name, parent);
        built.SetLocal(node.Rest.Position, node.Rest.Rotation, node.Rest.Scale);
        return built;
    }

    /// <summary>
    /// Returns an upper limit for the distance between the model's origin and any point of the node's mesh: the distance if the chain of
    /// nodes that leads to the mesh were stretched straight.
    /// </summary>
    private float MaxDistanceFromRoot(ModelNode node)
    {
        var (centre, radius) = node.Mesh!.Bounds;
        var reach = centre.Length() + radius;
        for (var at = node; ; at = Nodes[at.Parent])
        {
            reach = reach * at.Rest.Scale.Length() / MathF.Sqrt(3f) + at.Rest.Position.Length();
            if (at.Parent < 0)
                return reach;
        }
    }
}
