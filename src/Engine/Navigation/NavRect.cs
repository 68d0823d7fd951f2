using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A flat or sloping rectangle of walkable ground, and its connections to adjacent ones.</summary>
internal sealed class NavRect(NavBounds bounds, NavRectPlaneEquation plane, int area)
{
    private readonly List<NavPortal> portals = [];

    public NavBounds Bounds { get; } = bounds;

    public NavRectPlaneEquation Plane { get; } = plane;

    public int Area { get; } = area;

    public ReadOnlySpan<NavPortal> Links => CollectionsMarshal.AsSpan(portals);

    /// <summary>Data of the last path search that visited this rectangle: how it reached it, and at what cost.</summary>
    public NavSearchNode SearchNode { get; set; }

    public bool MatchesMask(int areaMask) => (1 << Area & areaMask) != 0;

    public Vector3 Nearest(Vector3 point) => Plane.ToWorld(Bounds.Clamp(point.ToGround()));

    public void ClearLinks() => portals.Clear();

    /// <summary>
    /// Adds a connection from this rectangle to another one, if they share part of an edge and the step between them can be climbed.
    /// </summary>
    public void LinkTo(NavRect other)
    {
        const float narrowest = 0.01f;
        var (a, b) = (Bounds, other.Bounds);
        var from = new Vector2(MathF.Max(a.Left, b.Left), MathF.Max(a.Near, b.Near));
        var to = new Vector2(MathF.Min(a.Right, b.Right), MathF.Min(a.Far, b.Far));
        var (width, depth) = (to.X - from.X, to.Y - from.Y);
        if (MathF.Min(width, depth) != 0f || MathF.Max(width, depth) < narrowest)
            return;
        var middle = (from + to) / 2f;
        if (MathF.Abs(Plane.HeightAt(middle) - other.Plane.HeightAt(middle)) <= NavRasterizer.MaxStepHeight)
            portals.Add(new NavPortal(other, from, to));
    }

    /// <summary>
    /// Returns the adjacent rectangle that a straight line enters when it leaves this one.
    /// Null if it leaves the walkable ground there, or enters an area outside the mask.
    /// </summary>
    public NavRect? NextTowards(Vector2 from, Vector2 direction, int areaMask)
    {
        var fractionX = direction.X == 0f ? float.MaxValue : ((direction.X > 0f ? Bounds.Right : Bounds.Left) - from.X) / direction.X;
        var fractionZ = direction.Y == 0f ? float.MaxValue : ((direction.Y > 0f ? Bounds.Far : Bounds.Near) - from.Y) / direction.Y;
        var exit = from + direction * MathF.Min(fractionX, fractionZ);
        foreach (var portal in portals)
        {
            var isAhead = portal.RunsAlongZ == fractionX < fractionZ
                && portal.CrossesForwards == (portal.RunsAlongZ ? direction.X : direction.Y) > 0f;
            if (isAhead && portal.Has(exit) && portal.To.MatchesMask(areaMask))
                return portal.To;
        }
        return null;
    }
}
