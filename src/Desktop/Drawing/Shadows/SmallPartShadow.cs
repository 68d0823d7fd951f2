using System.Numerics;

namespace Desktop;

/// <summary>The shadow of a small mesh, approximated by a thick line: accurate enough for a soldier's arm, and much cheaper.</summary>
internal readonly record struct SmallPartShadow(Vector3 Centre, Vector3 HalfAxis, float Thickness)
{
    /// <summary>Maximum radius of meshes whose shadow is drawn as a thick line. Larger ones cast a shadow of their exact shape.</summary>
    private const float MaxRadius = 0.9f;

    public static SmallPartShadow? TryCreate(Mesh mesh)
    {
        if (mesh.Bounds.Radius is 0f or > MaxRadius)
            return null;
        var (low, high) = (mesh.Vertices[0].Position, mesh.Vertices[0].Position);
        foreach (var vertex in mesh.Vertices)
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        var half = (high - low) / 2f;
        var reach = half.X >= half.Y && half.X >= half.Z ? half with { Y = 0f, Z = 0f }
            : half.Y >= half.Z ? half with { X = 0f, Z = 0f }
            : half with { X = 0f, Y = 0f };
        var thickness = (half.X + half.Y + half.Z - reach.Length()) / 2f;
        return new SmallPartShadow((low + high) / 2f, reach * (1f - 0.5f * thickness / reach.Length()), thickness);
    }
}
