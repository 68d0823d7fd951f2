using System.Numerics;
using Engine;
using static GameHost.GroundLineMath;

namespace GameHost;

/// <summary>A shape on the ground, with its four corners given in order.</summary>
internal readonly struct GroundQuadrilateral(Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3)
{
    private readonly Vector2 a = q0.ToGround();
    private readonly Vector2 b = q1.ToGround();
    private readonly Vector2 c = q2.ToGround();
    private readonly Vector2 d = q3.ToGround();

    public GroundRect Bounds => new(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));

    /// <summary>Whether the point is inside the shape or on its edge.</summary>
    public bool Contains(Vector2 point) =>
        SideOf(b, a, point) * SideOf(c, d, point) <= 0f && SideOf(a, d, point) * SideOf(b, c, point) <= 0f;

    /// <summary>
    /// Whether the circle around <paramref name="point"/> touches the shape. If the point is outside, only the edges are checked that the
    /// line from the point to the shape's <paramref name="centre"/> crosses.
    /// </summary>
    public bool Touches(Vector2 centre, Vector2 point, float radius) =>
        Contains(point)
        || TouchesEdge(a, b, centre, point, radius) || TouchesEdge(b, c, centre, point, radius)
        || TouchesEdge(c, d, centre, point, radius) || TouchesEdge(d, a, centre, point, radius);

    private static bool TouchesEdge(Vector2 start, Vector2 end, Vector2 centre, Vector2 point, float radius)
    {
        // Most discs are too far from the line. This is cheaper to detect than by the angle below.
        if (Math.Abs(SideOf(start, end, point)) > radius * Vector2.Distance(start, end))
            return false;
        var crossing = GetIntersection(centre, point, start, end);
        if (float.IsNaN(crossing.X) || float.IsNaN(crossing.Y))
            return false;
        var (across, along) = MathF.SinCos(Angle(Slope(start, end), Slope(centre, point)));
        var distance = Vector2.Distance(point, crossing);
        var isPastCorner = distance * along > Vector2.Distance(end, crossing) || distance * along > Vector2.Distance(start, crossing);
        return radius >= (isPastCorner ? Math.Min(Vector2.Distance(start, point), Vector2.Distance(end, point)) : distance * across);
    }
}
