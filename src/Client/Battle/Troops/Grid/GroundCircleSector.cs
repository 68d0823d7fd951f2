/*
 * Tests whether a body reaches a sector, first by the direction to its centre, then by its
 * distance from the two straight edges. The angle test ignores distance, so UnitsInSectorFilter
 * applies its circle test first.
 */
using System.Numerics;
using Engine;
using static GameHost.GroundLineMath;

namespace GameHost;

/// <summary>A circle sector on the ground: its angle in degrees, centred on a direction, and the ends of its straight edges.</summary>
internal readonly struct GroundCircleSector(Vector3 centre, Vector3 forward, float angle, Vector3 leftEnd, Vector3 rightEnd)
{
    private readonly Vector3 direction = forward.Normalized();

    public bool Touches(Vector3 point, float radius)
    {
        // Rounding can push the dot product just past 1, for which Acos would return NaN.
        var cosine = Math.Clamp(Vector3.Dot(direction, (point - centre).Normalized()), -1f, 1f);
        return MathF.Acos(cosine) * RotationMath.ToDegrees <= angle / 2f
            || TouchesEdge(centre.ToGround(), leftEnd.ToGround(), point.ToGround(), radius)
            || TouchesEdge(centre.ToGround(), rightEnd.ToGround(), point.ToGround(), radius);
    }

    private static bool TouchesEdge(Vector2 start, Vector2 end, Vector2 point, float radius)
    {
        var fromStart = Vector2.Distance(start, point);
        var fromEnd = Vector2.Distance(end, point);
        var length = Vector2.Distance(start, end);
        var atStart = Angle(Slope(start, end), Slope(start, point));
        var atEnd = Angle(Slope(start, end), Slope(point, end));
        // The angles are acute, so both projections are needed: with an edge from (0,0) to (4,0),
        // the point (-3,4) projects to 3 from the start but 7 from the end, so the nearer end
        // decides.
        if (fromStart * MathF.Cos(atStart) > length || fromEnd * MathF.Cos(atEnd) > length)
            return fromStart <= radius || fromEnd <= radius;
        return fromStart * MathF.Sin(atStart) <= radius;
    }
}
