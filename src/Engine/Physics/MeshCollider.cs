/*
 * Tests a ray against every triangle of a mesh: Raycast brings the ray into mesh space once,
 * HitsTriangle measures the triangles that face it, and the smallest distance wins.
 */
using System.Numerics;

namespace Engine;

/// <summary>A collider with the triangles of a mesh. Rays hit only their front faces.</summary>
public sealed class MeshCollider : Collider
{
    public Mesh? Mesh { get; set; }

    internal override bool Raycast(Ray ray, out float distance)
    {
        distance = float.PositiveInfinity;
        if (Mesh is null)
            return false;
        var local = ToObject(ray);
        // Scaling origin and direction alike keeps the distance along the ray.
        var (from, along) = (local.Origin / Owner.Scale, local.Direction / Owner.Scale);
        var (vertices, indices) = (Mesh.Vertices, Mesh.Indices);
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            ref readonly var a = ref vertices[indices[i]];
            // The first corner's normal alone decides which side is the front.
            if (Vector3.Dot(a.Normal, along) < 0f
                && HitsTriangle(from, along, a.Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position, out var t))
                distance = MathF.Min(distance, t);
        }
        return distance < float.PositiveInfinity;
    }

    private static bool HitsTriangle(Vector3 from, Vector3 along, Vector3 a, Vector3 b, Vector3 c, out float t)
    {
        t = 0f;
        var (ab, ac) = (b - a, c - a);
        var across = Vector3.Cross(along, ac);
        var volume = Vector3.Dot(ab, across);
        // Zero means that the ray runs parallel to the triangle or the triangle has no area; the
        // divisions below need another value.
        if (volume == 0f)
            return false;
        var start = from - a;
        var u = Vector3.Dot(start, across) / volume;
        var turned = Vector3.Cross(start, ab);
        var v = Vector3.Dot(along, turned) / volume;
        t = Vector3.Dot(ac, turned) / volume;
        // u and v weigh b and c, leaving 1 − u − v for a: 0.7 and 0.5 make 1.2, a point beyond
        // edge bc.
        return u >= 0f && v >= 0f && u + v <= 1f && t >= 0f;
    }
}
