using System.Numerics;
using System.Runtime.InteropServices;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;

namespace ContentBuilder;

internal sealed partial class FigureGltfWriter
{
    /// <summary>
    /// Returns the parts of a node, converted to the coordinates of the node whose mesh they join, and that node: the nearest one that a
    /// clip moves, starting at the node itself and going up to its root. So there are fewer meshes, which are drawn faster.
    /// </summary>
    private IEnumerable<(FigureNode MovedNode, FigureMeshPart Part)> AssignPartsToMovedNode(FigureNode node)
    {
        var parts = node.Parts;
        var carrier = node;
        for (; carrier.Parent is { } above && !source.Clips.Exists(c => c.Tracks.Keys.Any(k => k.Node == carrier.Name)); carrier = above)
        {
            var placement = carrier.Placement;
            parts = [.. parts.Select(p => p with { Corners = [.. p.Corners.Select(placement.Apply)] })];
        }
        return parts.Select(p => (carrier, p));
    }

    private void AddMesh(FigureNode node, FigureMeshPart[] parts)
    {
        var mesh = nodes[node].Mesh = model.CreateMesh(node.Name);
        foreach (var group in parts.ToLookup(p => source.ColorOf(p).IsTeam))
            AddTriangles(mesh, [.. group], group.Key ? team : plain);
    }

    private void AddTriangles(Mesh mesh, FigureMeshPart[] parts, Material material)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<Vector3>();
        foreach (var part in parts)
        {
            var color = ToLinear(source.ColorOf(part).Color);
            var (low, high) = (part.Corners.Min(c => c.Y), part.Corners.Max(c => c.Y));
            foreach (var triangle in part.Corners.Chunk(3))
            {
                var normal = Vector3.Normalize(Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]));
                var shade = part.HasUniformBrightness ? 1f : BrightnessAt((triangle.Average(c => c.Y) - low) / (high - low + 1e-4f));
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

    /// <summary>
    /// Returns the brightness of a shape at a height from 0, its lower end, to 1, its upper end. It is slightly darker below, as a simple
    /// ambient occlusion.
    /// </summary>
    private static float BrightnessAt(float relativeHeight) => 0.82f + 0.24f * relativeHeight;

    private Accessor MakeAccessor(List<Vector3> values)
    {
        var bytes = MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(values)).ToArray();
        var accessor = model.CreateAccessor();
        accessor.SetVertexData(model.UseBufferView(bytes, 0, null, 0, BufferMode.ARRAY_BUFFER),
            0, values.Count, new AttributeFormat(DimensionType.VEC3));
        return accessor;
    }

    /// <summary>Converts an sRGB colour to the linear colour that glTF stores.</summary>
    private static Vector3 ToLinear(Engine.Color color)
    {
        return new Vector3(Convert(color.R), Convert(color.G), Convert(color.B));

        static float Convert(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
    }
}
