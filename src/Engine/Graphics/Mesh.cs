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

    /// <summary>Opposite corners of the box around all vertices; both are zero if there are none.</summary>
    internal (Vector3 Low, Vector3 High) Box { get; } = ComputeBox(vertices);

    private static (Vector3 Centre, float Radius) ComputeBounds(MeshVertex[] vertices)
    {
        var (low, high) = ComputeBox(vertices);
        var (centre, radius) = ((low + high) / 2f, 0f);
        foreach (var vertex in vertices)
            radius = MathF.Max(radius, Vector3.Distance(centre, vertex.Position));
        return (centre, radius);
    }

    private static (Vector3 Low, Vector3 High) ComputeBox(MeshVertex[] vertices)
    {
        if (vertices.Length == 0)
            return (Vector3.Zero, Vector3.Zero);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in vertices)
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        return (low, high);
    }
}
