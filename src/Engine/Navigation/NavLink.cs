using System.Numerics;

namespace Engine;

/// <summary>
/// The way to a neighbouring patch, over the part of an edge from <paramref name="A"/> to <paramref name="B"/> that both share.
/// </summary>
internal readonly record struct NavLink(NavRect To, Vector2 A, Vector2 B)
{
    /// <summary>The edge runs along z, so that one crosses it along x.</summary>
    public bool IsUpright => A.X == B.X;

    /// <summary>One crosses towards higher x or z.</summary>
    public bool LeadsUp => IsUpright ? To.Bounds.Left == A.X : To.Bounds.Near == A.Y;

    /// <summary>The ends of the edge as seen by someone who crosses it.</summary>
    public (Vector2 Left, Vector2 Right) Sides => IsUpright == LeadsUp ? (B, A) : (A, B);

    public bool Has(Vector2 point) => Vector2.DistanceSquared(Vector2.Clamp(point, A, B), point) < 1e-6f;

    /// <summary>Where someone crosses who walks from one point towards another.</summary>
    public Vector2 CrossingPoint(Vector2 from, Vector2 towards)
    {
        var direction = towards - from;
        var fraction = IsUpright ? (A.X - from.X) / direction.X : (A.Y - from.Y) / direction.Y;
        return Vector2.Clamp(fraction is > 0f and <= 1f ? from + direction * fraction : from, A, B);
    }
}
