using System.Numerics;

namespace GameHost;

/// <summary>
/// Line geometry on the ground, based on slopes. The angle to a line parallel to z is NaN: comparisons with it are false, so such a line
/// touches nothing.
/// </summary>
public static class GroundLineMath
{
    /// <summary>
    /// A point counts as part of a line segment if the path between the segment's ends through this point is longer than the segment by no
    /// more than this.
    /// </summary>
    private const float Tolerance = 0.001f;

    private static readonly Vector2 NoPoint = new(float.NaN);

    public static float Slope(Vector2 a, Vector2 b) => (a.Y - b.Y) / (a.X - b.X);

    /// <summary>Returns the acute angle between two lines, in radians.</summary>
    public static float Angle(float slope, float otherSlope) =>
        MathF.Atan(Math.Abs(slope - otherSlope) / Math.Abs(slope * otherSlope + 1f));

    /// <summary>
    /// Returns a positive number for a point on one side of the line from a to b, a negative number on the other side, and 0 on the line.
    /// </summary>
    public static float SideOf(Vector2 a, Vector2 b, Vector2 point) => (b.Y - a.Y) * (point.X - a.X) - (b.X - a.X) * (point.Y - a.Y);

    /// <summary>Intersection of a segment with the infinite line through two points; NaN if there is none.</summary>
    public static Vector2 GetIntersection(Vector2 lineStart, Vector2 lineEnd, Vector2 start, Vector2 end)
    {
        var crossing = (lineStart.X == lineEnd.X, start.X == end.X) switch
        {
            (true, true) => NoPoint,
            (false, true) => At(start.X, lineStart, Slope(lineStart, lineEnd)),
            (true, false) => At(lineStart.X, start, Slope(start, end)),
            _ => Intersection(lineStart, Slope(lineStart, lineEnd), start, Slope(start, end)),
        };
        var detour = Vector2.Distance(start, crossing) + Vector2.Distance(crossing, end) - Vector2.Distance(start, end);
        return Math.Abs(detour) > Tolerance ? NoPoint : crossing;
    }

    private static Vector2 At(float x, Vector2 through, float slope) => new(x, through.Y - (through.X - x) * slope);

    private static Vector2 Intersection(Vector2 a, float slopeA, Vector2 b, float slopeB) =>
        slopeA == slopeB ? NoPoint : At((b.Y + a.X * slopeA - b.X * slopeB - a.Y) / (slopeA - slopeB), a, slopeA);
}
