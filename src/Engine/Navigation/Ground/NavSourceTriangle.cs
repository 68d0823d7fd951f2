/*
 * Converts the triangles of a mesh source to world space and answers the questions about slope,
 * extent and height that rasterizing them needs.
 */
using System.Numerics;

namespace Engine;

/// <summary>A triangle of a navigation source, in world space.</summary>
internal readonly record struct NavSourceTriangle(Vector3 A, Vector3 B, Vector3 C, Vector3 Normal, int Source, int Area)
{
    /// <summary>Vertical direction in which the front of the triangle faces: 1 for up, −1 for down, 0 for a vertical wall.</summary>
    public int Facing => MathF.Abs(Normal.Y) < 0.01f ? 0 : MathF.Sign(Normal.Y);

    public bool IsWalkable => Normal.Y >= NavRasterizer.MinWalkableNormal;

    /// <summary>
    /// Each component is the minimum by itself, so the result need not be a corner of the triangle.
    /// </summary>
    public Vector3 Low => Vector3.Min(A, Vector3.Min(B, C));

    public Vector3 High => Vector3.Max(A, Vector3.Max(B, C));

    /// <summary>
    /// Solves the plane equation for y, so Normal.Y must not be 0. With A at (0, 1, 0) and the
    /// normal (−0.6, 0.8, 0), the height at x = 4 is 1 + 2.4 / 0.8 = 4.
    /// </summary>
    public float HeightAt(float x, float z) => A.Y - (Normal.X * (x - A.X) + Normal.Z * (z - A.Z)) / Normal.Y;

    public static IEnumerable<NavSourceTriangle> FromSource(NavMeshSource source, int number)
    {
        if (source.Mesh is not { } mesh)
            yield break;
        for (var i = 0; i + 2 < mesh.Indices.Length; i += 3)
        {
            var first = mesh.Vertices[mesh.Indices[i]];
            var a = Vector3.Transform(first.Position, source.Placement);
            var b = Vector3.Transform(mesh.Vertices[mesh.Indices[i + 1]].Position, source.Placement);
            var c = Vector3.Transform(mesh.Vertices[mesh.Indices[i + 2]].Position, source.Placement);
            var normal = Vector3.Cross(b - a, c - a).Normalized();
            // The first vertex's normal decides which side is the front, so neither winding order
            // nor a mirroring placement can turn a floor into a ceiling.
            if (Vector3.Dot(normal, Vector3.TransformNormal(first.Normal, source.Placement)) < 0f)
                normal = -normal;
            if (normal != Vector3.Zero)
                yield return new NavSourceTriangle(a, b, c, normal, number, source.Area);
        }
    }
}
