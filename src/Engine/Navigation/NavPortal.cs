using System.Numerics;

namespace Engine;

/// <summary>
/// A connection to an adjacent rectangle, over the part of an edge from <paramref name="A"/> to <paramref name="B"/> that both share.
/// </summary>
internal readonly record struct NavPortal(NavRect To, Vector2 A, Vector2 B)
{
    /// <summary>Whether the shared edge is parallel to the z axis. If false, it is parallel to the x axis.</summary>
    public bool RunsAlongZ => A.X == B.X;

    /// <summary>Whether the adjacent rectangle is on the side of the shared edge with higher x or z.</summary>
    public bool CrossesForwards => RunsAlongZ ? To.Bounds.Left == A.X : To.Bounds.Near == A.Y;

    /// <summary>The two end points of the shared edge: left and right as seen when crossing it to the adjacent rectangle.</summary>
    public (Vector2 Left, Vector2 Right) Sides => RunsAlongZ == CrossesForwards ? (B, A) : (A, B);

    public bool Has(Vector2 point) => Vector2.DistanceSquared(Vector2.Clamp(point, A, B), point) < 1e-6f;

    /// <summary>
    /// Returns the point at which the straight line between two positions crosses the shared edge. If the line misses it, returns a point
    /// of the edge that is close to the line.
    /// </summary>
    public Vector2 CrossingPoint(Vector2 from, Vector2 towards)
    {
        var direction = towards - from;
        var fraction = RunsAlongZ ? (A.X - from.X) / direction.X : (A.Y - from.Y) / direction.Y;
        return Vector2.Clamp(fraction is > 0f and <= 1f ? from + direction * fraction : from, A, B);
    }
}
