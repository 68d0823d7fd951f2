using System.Numerics;

namespace Engine;

/// <summary>
/// A connection to an adjacent rectangle, over the part of an edge from <paramref name="A"/> to <paramref name="B"/> that both share.
/// </summary>
internal readonly record struct NavPortal(NavRect To, Vector2 A, Vector2 B)
{
    /// <summary>Whether the edge runs along z, and is crossed along x.</summary>
    public bool RunsAlongZ => A.X == B.X;

    /// <summary>Whether the edge is crossed towards higher x or z.</summary>
    public bool CrossesForwards => RunsAlongZ ? To.Bounds.Left == A.X : To.Bounds.Near == A.Y;

    /// <summary>The ends of the edge, left and right in the direction of crossing.</summary>
    public (Vector2 Left, Vector2 Right) Sides => RunsAlongZ == CrossesForwards ? (B, A) : (A, B);

    public bool Has(Vector2 point) => Vector2.DistanceSquared(Vector2.Clamp(point, A, B), point) < 1e-6f;

    /// <summary>The point at which a straight line between two points crosses the edge, limited to the edge.</summary>
    public Vector2 CrossingPoint(Vector2 from, Vector2 towards)
    {
        var direction = towards - from;
        var fraction = RunsAlongZ ? (A.X - from.X) / direction.X : (A.Y - from.Y) / direction.Y;
        return Vector2.Clamp(fraction is > 0f and <= 1f ? from + direction * fraction : from, A, B);
    }
}
