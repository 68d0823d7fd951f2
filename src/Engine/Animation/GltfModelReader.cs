using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;

namespace Engine;

/// <summary>
/// Reads models from glTF. Vertex colours are multiplied by the materials' base colours; surfaces with a material named "Team" get the team
/// colour. Events of a clip are in its extras: <c>{"events": [{"time": 0.3, "function": "OnHit"}]}</c>; the "object" of an event is the
/// path of an asset.
/// </summary>
internal sealed class GltfModelReader(BundledAssetFile file)
{
    private const string TeamMaterial = "Team";

    public Model Read(ModelRoot source)
    {
        var nodes = new List<Node>();
        foreach (var root in source.DefaultScene.VisualChildren)
            AddSubtree(root, nodes);
        var moved = Enumerable.Range(0, nodes.Count).Where(i => nodes[i].IsTransformAnimated).ToArray();
        return new Model(
            file.Name,
            [.. nodes.Select((n, i) =>
                new ModelNode(NameOf(i, nodes), nodes.IndexOf(n.VisualParent), ToNodeTransform(n.LocalTransform), ReadMesh(n.Mesh)))],
            moved,
            [.. source.LogicalAnimations.Select(a => ReadClip(a, [.. moved.Select(i => nodes[i])]))]);
    }

    private static void AddSubtree(Node node, List<Node> nodes)
    {
        nodes.Add(node);
        foreach (var child in node.VisualChildren)
            AddSubtree(child, nodes);
    }

    /// <summary>
    /// Returns the name of the node at an index. A missing or repeated name gets the index appended, so that it is unique among the node's
    /// siblings: game code finds nodes by name.
    /// </summary>
    private static string NameOf(int index, List<Node> nodes)
    {
        var node = nodes[index];
        var isTaken = string.IsNullOrEmpty(node.Name)
            || nodes.Take(index).Any(n => n.VisualParent == node.VisualParent && n.Name == node.Name);
        return isTaken ? $"{node.Name}.{index}" : node.Name!;
    }

    private AnimationClip ReadClip(Animation source, Node[] moved)
    {
        var events = (source.Extras?["events"]?.AsArray() ?? []).Select(e => ReadEvent(e!));
        return new AnimationClip(source.Name ?? "", source.Duration, [.. moved.Select(n => ReadTrack(source, n))], events);
    }

    private AnimationEvent ReadEvent(JsonNode data) => new(
        data["time"]!.GetValue<float>(),
        data["function"]!.GetValue<string>(),
        data["text"]?.GetValue<string>(),
        data["int"]?.GetValue<int>() ?? 0,
        data["float"]?.GetValue<float>() ?? 0f,
        data["object"] is { } path ? file.Find(path.GetValue<string>(), typeof(Asset)) : null);

    private static NodeTransform[] ReadTrack(Animation source, Node node)
    {
        var curves = node.GetCurveSamplers(source);
        if (!curves.HasTransformCurves)
            return [ToNodeTransform(node.LocalTransform)];

        var last = AnimationClip.IntervalCount(source.Duration);
        var (count, step) = (last + 1, source.Duration / last);
        var scales = GltfAnimationSampler.Read(curves.Scale, count, step);
        var rotations = GltfAnimationSampler.Read(curves.Rotation, count, step);
        var positions = GltfAnimationSampler.Read(curves.Translation, count, step);
        var rest = node.LocalTransform.GetDecomposed();
        var nodeTransforms = Enumerable.Range(0, count).Select(At).ToArray();
        return nodeTransforms.All(t => t == nodeTransforms[0]) ? [nodeTransforms[0]] : nodeTransforms;

        NodeTransform At(int i) =>
            ToNodeTransform(new AffineTransform(
                scales?[i] ?? rest.Scale, rotations?[i] ?? rest.Rotation, positions?[i] ?? rest.Translation));
    }

    /// <summary>
    /// Converts a node's transform from glTF's right-handed coordinates to the engine's left-handed ones, by mirroring the x axis.
    /// </summary>
    private static NodeTransform ToNodeTransform(AffineTransform source)
    {
        var local = source.GetDecomposed();
        var rotation = new Quaternion(local.Rotation.X, -local.Rotation.Y, -local.Rotation.Z, local.Rotation.W);
        return new NodeTransform(Mirror(local.Translation), rotation, local.Scale);
    }

    private static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    private static Mesh? ReadMesh(SharpGLTF.Schema2.Mesh? source)
    {
        if (source is null)
            return null;
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (var primitive in source.Primitives)
        {
            var first = vertices.Count;
            AddVertices(primitive, vertices);
            foreach (var (a, b, c) in primitive.GetTriangleIndices())
                indices.AddRange([first + a, first + c, first + b]); // mirroring reverses the winding order
        }
        return new Mesh([.. vertices], [.. indices]) { Name = source.Name ?? "" };
    }

    private static void AddVertices(MeshPrimitive source, List<MeshVertex> vertices)
    {
        var positions = source.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = source.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var colors = source.GetVertexAccessor("COLOR_0")?.AsColorArray(1f);
        var uvs = source.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var tint = source.Material?.FindChannel("BaseColor")?.Color ?? Vector4.One;
        var opacity = source.Material?.Name == TeamMaterial ? 0f : 1f;
        for (var i = 0; i < positions.Count; i++)
        {
            var color = tint * (colors?[i] ?? Vector4.One);
            vertices.Add(new MeshVertex(
                Mirror(positions[i]),
                Mirror(normals?[i] ?? Vector3.UnitY),
                uvs?[i] ?? Vector2.Zero,
                new Color(ToSrgb(color.X), ToSrgb(color.Y), ToSrgb(color.Z), opacity).ToRgba()));
        }
    }

    /// <summary>Converts a linear colour component, as glTF stores it, to sRGB.</summary>
    private static float ToSrgb(float linear) =>
        linear <= 0.0031308f ? linear * 12.92f : 1.055f * MathF.Pow(linear, 1f / 2.4f) - 0.055f;
}
