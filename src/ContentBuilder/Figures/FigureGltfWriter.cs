using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;

namespace ContentBuilder;

/// <summary>
/// Writes a figure as binary glTF, which every modelling tool reads. Triangles do not share vertices, so that they are shaded flat. glTF is
/// right-handed, so everything is mirrored in x.
/// </summary>
internal sealed partial class FigureGltfWriter
{
    private readonly FigureDefinition source;
    private readonly ModelRoot model = ModelRoot.CreateModel();
    private readonly Material plain;
    private readonly Material team;
    private readonly Dictionary<FigureNode, Node> nodes = [];

    private FigureGltfWriter(FigureDefinition source)
    {
        this.source = source;
        (plain, team) = (MakeMaterial("Figure"), MakeMaterial("Team"));
    }

    /// <summary>Converts a figure to a binary glTF file, and returns its bytes.</summary>
    /// <exception cref="Engine.DataFileFormatException">The name of a colour is not defined.</exception>
    public static byte[] Write(string name, FigureDefinition source)
    {
        var writer = new FigureGltfWriter(source);
        var scene = writer.model.UseScene(name);
        foreach (var node in source.Nodes.OrderBy(n => n.Depth))
            writer.AddNode(node, scene);
        foreach (var group in source.Nodes.SelectMany(writer.AssignPartsToMovedNode).GroupBy(p => p.MovedNode, p => p.Part))
            writer.AddMesh(group.Key, [.. group]);
        foreach (var clip in source.Clips)
            writer.AddClip(clip);
        if (source.Controller.Length > 0)
            scene.Extras = new JsonObject { ["controller"] = source.Controller };
        return [.. writer.model.WriteGLB()];
    }

    private Material MakeMaterial(string name)
    {
        var material = model.CreateMaterial(name);
        material.InitializePBRMetallicRoughness();
        material.FindChannel("MetallicRoughness")?.SetFactor("MetallicFactor", 0f);
        return material;
    }

    private void AddNode(FigureNode from, Scene scene)
    {
        var node = from.Parent is null ? scene.CreateNode(from.ShortName) : nodes[from.Parent].CreateNode(from.ShortName);
        nodes[from] = node;
        var placement = from.Placement;
        node.LocalTransform = new AffineTransform(placement.Size, Mirror(placement.Rotation), Mirror(placement.At));
    }

    private static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    private static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
}
