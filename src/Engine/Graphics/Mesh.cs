using System.Numerics;

namespace Engine;

public readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 Uv, uint Rgba);

/// <summary>
/// Triangles with colours per vertex. The visible side is the one to which Cross(b - a, c - a) points, from which the vertices run
/// clockwise. A mesh is immutable, so that it can be drawn in many places at once.
/// </summary>
public sealed class Mesh(MeshVertex[] vertices, int[] indices) : Asset
{
    public MeshVertex[] Vertices { get; } = vertices;

    public int[] Indices { get; } = indices;

    /// <summary>Bounding sphere of all vertices.</summary>
    public (Vector3 Centre, float Radius) Bounds { get; } = ComputeBounds(vertices);

    private static (Vector3 Centre, float Radius) ComputeBounds(MeshVertex[] vertices)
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
