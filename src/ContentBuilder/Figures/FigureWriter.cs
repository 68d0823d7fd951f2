/*
 * Converts a FigureSource into the bytes of a GLB file. Write creates the scene's nodes first,
 * because meshes and animation channels are attached to them through the nodes dictionary, then
 * adds the meshes, the clips and the extra data. Parts on nodes that stay still are moved to a
 * node further up, so a node of the figure may end up without a mesh. Positions, normals and
 * rotations pass through Mirror on their way out, while sizes stay as they are.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;

namespace ContentBuilder;

/// <summary>
/// Writes a figure as binary glTF, which every modelling tool reads. Each side of a shape has its own corners, so that it is lit flat.
/// glTF is right-handed, so everything is mirrored in x.
/// </summary>
internal sealed class FigureWriter
{
    private const int PosesPerSecond = 30;
    private const string TeamColor = "team";

    private readonly FigureSource source;
    private readonly ModelRoot model = ModelRoot.CreateModel();
    private readonly Material plain;
    private readonly Material team;
    private readonly Dictionary<FigureNode, Node> nodes = [];

    private FigureWriter(FigureSource source)
    {
        this.source = source;
        (plain, team) = (MakeMaterial("Figure"), MakeMaterial("Team"));
    }

    /// <exception cref="Engine.DataException">A colour is not known.</exception>
    public static byte[] Write(string name, FigureSource source)
    {
        var writer = new FigureWriter(source);
        var scene = writer.model.UseScene(name);
        // Parents have a smaller depth than their children, so AddNode finds each parent already
        // in the dictionary.
        foreach (var node in source.Nodes.OrderBy(n => n.Depth))
            writer.AddNode(node, scene);
        foreach (var group in source.Nodes.SelectMany(writer.PlacedParts).GroupBy(p => p.Carrier, p => p.Part))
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
        // glTF takes a surface as fully metallic unless told otherwise, so the factor is set to 0.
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

    /// <summary>What stands on a node that no clip moves is drawn with the next node above that is moved: fewer pieces are drawn faster.</summary>
    private IEnumerable<(FigureNode Carrier, FigurePart Part)> PlacedParts(FigureNode node)
    {
        var parts = node.Parts;
        var carrier = node;
        // The climb also ends at a root, moved or not. Each step applies the placement of the node
        // being left, so the corners end up in the space of the carrier, whose own placement stays
        // on its glTF node.
        for (; carrier.Parent is { } above && !source.Clips.Exists(c => c.Tracks.Keys.Any(k => k.Node == carrier.Name)); carrier = above)
        {
            var placement = carrier.Placement;
            parts = [.. parts.Select(p => p with { Corners = [.. p.Corners.Select(placement.Apply)] })];
        }
        return parts.Select(p => (carrier, p));
    }

    private void AddMesh(FigureNode node, FigurePart[] parts)
    {
        var mesh = nodes[node].Mesh = model.CreateMesh(node.Name);
        // Parts are split by whether they take the team colour, so a mesh has at most one
        // primitive for each of the two materials.
        foreach (var group in parts.ToLookup(p => Resolve(p).IsTeam))
            AddTriangles(mesh, [.. group], group.Key ? team : plain);
    }

    private void AddTriangles(Mesh mesh, FigurePart[] parts, Material material)
    {
        var (positions, normals, colors) = (new List<Vector3>(), new List<Vector3>(), new List<Vector3>());
        foreach (var part in parts)
        {
            var color = ToLight(Resolve(part).Color);
            var (low, high) = (part.Corners.Min(c => c.Y), part.Corners.Max(c => c.Y));
            foreach (var triangle in part.Corners.Chunk(3))
            {
                var normal = Vector3.Normalize(Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]));
                // The whole triangle gets one shade, from its mean height within the part. With a
                // part from 0 to 3 and corners at 0, 0 and 3, the height is about 0.33 and the
                // shade 0.90. The small addend prevents a division by zero for a level part.
                var shade = Shade((triangle.Average(c => c.Y) - low) / (high - low + 1e-4f));
                // Mirroring in x reverses the winding, so two corners are swapped to make it agree
                // with the mirrored normal.
                foreach (var corner in new[] { triangle[0], triangle[2], triangle[1] })
                {
                    positions.Add(Mirror(corner));
                    normals.Add(Mirror(normal));
                    colors.Add(color * shade);
                }
            }
        }
        var primitive = mesh.CreatePrimitive();
        primitive.Material = material;
        primitive.SetVertexAccessor("POSITION", MakeAccessor(positions));
        primitive.SetVertexAccessor("NORMAL", MakeAccessor(normals));
        primitive.SetVertexAccessor("COLOR_0", MakeAccessor(colors));
    }

    /// <summary>Shapes are a little darker towards their lower end, as if other things stood around them.</summary>
    private static float Shade(float height) => 0.82f + 0.24f * height;

    private Accessor MakeAccessor(List<Vector3> values)
    {
        // The vectors are copied as they lie in memory, three floats each, which is the layout
        // that VEC3 describes: 6 corners take 72 bytes.
        var bytes = MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(values)).ToArray();
        var accessor = model.CreateAccessor();
        accessor.SetVertexData(model.UseBufferView(bytes, 0, null, 0, BufferMode.ARRAY_BUFFER), 0, values.Count, new AttributeFormat(DimensionType.VEC3));
        return accessor;
    }

    private void AddClip(FigureClip from)
    {
        var animation = model.CreateAnimation(from.Name);
        // Turns and positions are relative to the node's placement, while a size replaces that of
        // the placement. The channels hold complete local values, so the placement has to be
        // included here. A track must name a node of the figure.
        foreach (var ((name, movement), curve) in from.Tracks)
        {
            var node = source.FindNode(name)!;
            var placement = node.Placement;
            switch (movement)
            {
                case Movement.Turn:
                    animation.CreateRotationChannel(nodes[node], Sample(from, curve, v => Mirror(placement.Rotation * Engine.Angles.FromEuler(v))));
                    break;
                case Movement.At:
                    animation.CreateTranslationChannel(nodes[node], Sample(from, curve, v => Mirror(placement.At + v)));
                    break;
                default:
                    animation.CreateScaleChannel(nodes[node], Sample(from, curve, v => v));
                    break;
            }
        }
        if (from.Events.Count > 0)
            animation.Extras = new JsonObject { ["events"] = new JsonArray([.. from.Events.Select(e => ToJson(e, from.Length))]) };
    }

    private static Dictionary<float, T> Sample<T>(FigureClip clip, Curve curve, Func<Vector3, T> convert)
    {
        // Rounding up keeps the poses at most 1/30 second apart and puts the last one exactly at
        // the end. A clip of 0.5 seconds gets 16 poses; one of 0.51 seconds gets 17, slightly
        // closer together. The curve itself is read at fractions from 0 to 1.
        var last = (int)MathF.Ceiling(clip.Length * PosesPerSecond);
        return Enumerable.Range(0, last + 1).ToDictionary(i => clip.Length * i / last, i => convert(curve.At(i / (float)last)));
    }

    private static JsonObject ToJson(FigureEvent from, float length)
    {
        // An event's position is a fraction of the clip: 0.25 in a clip of 1.5 seconds becomes
        // 0.375. A missing text and numbers that are 0 are left out.
        var json = new JsonObject { ["time"] = MathF.Round(from.At * length, 3), ["function"] = from.Function };
        if (from.Text is not null)
            json["text"] = from.Text;
        if (from.Int != 0)
            json["int"] = from.Int;
        if (from.Float != 0f)
            json["float"] = from.Float;
        return json;
    }

    /// <summary>Follows the names until a colour is reached.</summary>
    private (Engine.Color Color, bool IsTeam) Resolve(FigurePart part)
    {
        var value = part.Color;
        // Ten names can be followed; needing another is an error, which also ends names that refer
        // to each other in a circle. The message gives the part's own colour name, as value has
        // changed by then.
        for (var steps = 0; !value.Contains('#'); steps++)
            if (!source.Colors.TryGetValue(value, out value!) || steps == 10)
                throw part.Source.Error($"there is no colour \"{part.Color}\"");
        // "team#ff0000" yields the colour #ff0000 and true; the prefix is cut off before parsing.
        var isTeam = value.StartsWith(TeamColor);
        return (Engine.Color.Parse(isTeam ? value[TeamColor.Length..] : value), isTeam);
    }

    /// <summary>Colours are written as a screen shows them; glTF wants the amount of light.</summary>
    private static Vector3 ToLight(Engine.Color color)
    {
        return new Vector3(Convert(color.R), Convert(color.G), Convert(color.B));

        // This is the sRGB curve, linear near black and a power above: 0.5 becomes about 0.214.
        static float Convert(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
    }

    private static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    /// <summary>
    /// A turn about x survives the mirroring, while turns about y and z reverse. Rotating a
    /// mirrored point by this gives the mirror image of the rotated point.
    /// </summary>
    private static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
}
