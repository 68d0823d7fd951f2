namespace Engine;

/// <summary>A node of a model; <paramref name="Parent"/> is the place of its parent in the model's list, −1 for none.</summary>
public sealed record ModelNode(string Name, int Parent, Pose Rest, Mesh? Mesh);

/// <summary>A tree of nodes, parents first, some with a rigid part to draw, and the clips that move them.</summary>
public sealed class Model : Asset
{
    private readonly Dictionary<string, AnimationClip> clips = [];

    internal Model(string name, IReadOnlyList<ModelNode> nodes, IReadOnlyList<int> movedNodes, IReadOnlyList<AnimationClip> clips)
    {
        (Name, Nodes, AnimatedNodes, Clips) = (name, nodes, movedNodes, clips);
        foreach (var clip in clips)
            this.clips[clip.Name] = clip;
        Radius = nodes.Max(n => n.Mesh is null ? 0f : MaxDistanceFromRoot(n));
    }

    /// <summary>Radius of a sphere around the model that holds it in any pose.</summary>
    public float Radius { get; }

    public IReadOnlyList<ModelNode> Nodes { get; }

    public IReadOnlyList<AnimationClip> Clips { get; }

    /// <summary>The nodes that any of the clips moves, in the order of the clips' tracks.</summary>
    internal IReadOnlyList<int> AnimatedNodes { get; }

    public AnimationClip? FindClip(string name) => clips.GetValueOrDefault(name);

    /// <summary>
    /// The objects below <paramref name="root"/> that stand for <see cref="Nodes"/>, in their order. What is missing is made.
    /// </summary>
    internal SceneObject[] FindOrBuildBelow(SceneObject root)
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

    /// <summary>How far the node's mesh can be from the root if all nodes on the way to it were stretched into a line.</summary>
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
