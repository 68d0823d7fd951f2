using System.Numerics;

namespace Engine;

public readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 Uv, uint Rgba);

/// <summary>
/// Triangles with a colour per corner. They are seen from the side to which Cross(b - a, c - a) points: the one from which
/// their corners run clockwise. A mesh never changes once made, so that it can be drawn many times at once.
/// </summary>
public sealed class Mesh(MeshVertex[] vertices, int[] indices) : Asset
{
    public MeshVertex[] Vertices { get; } = vertices;

    public int[] Indices { get; } = indices;

    /// <summary>Centre and radius of a sphere around all vertices.</summary>
    public (Vector3 Centre, float Radius) Bounds { get; } = Surround(vertices);

    private static (Vector3 Centre, float Radius) Surround(MeshVertex[] vertices)
    {
        if (vertices.Length == 0)
            return (Vector3.Zero, 0f);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in vertices)
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        var centre = (low + high) / 2f;
        return (centre, vertices.Max(v => Vector3.Distance(centre, v.Position)));
    }
}
