using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A flat or sloping rectangle of walkable ground, and its connections to adjacent ones.</summary>
internal sealed class NavRect(GroundRect bounds, GroundPlane plane, int area)
{
    private readonly List<NavLink> links = [];

    public GroundRect Bounds { get; } = bounds;

    public GroundPlane Plane { get; } = plane;

    public int Area { get; } = area;

    public ReadOnlySpan<NavLink> Links => CollectionsMarshal.AsSpan(links);

    /// <summary>How the last path search that visited this rectangle reached it.</summary>
    public NavSearchNode SearchNode { get; set; }

    public bool MatchesMask(int areaMask) => (1 << Area & areaMask) != 0;

    public Vector3 Nearest(Vector3 point) => Plane.ToWorld(Bounds.Clamp(point.ToGround()));

    public void ClearLinks() => links.Clear();

    /// <summary>Connects this rectangle to another one if they share part of an edge and the step between them can be climbed.</summary>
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
            links.Add(new NavLink(other, from, to));
    }

    /// <summary>The rectangle that a straight line from this one enters next; null at an edge of the ground.</summary>
    public NavRect? NextTowards(Vector2 from, Vector2 direction, int areaMask)
    {
        var fractionX = direction.X == 0f ? float.MaxValue : ((direction.X > 0f ? Bounds.Right : Bounds.Left) - from.X) / direction.X;
        var fractionZ = direction.Y == 0f ? float.MaxValue : ((direction.Y > 0f ? Bounds.Far : Bounds.Near) - from.Y) / direction.Y;
        var exit = from + direction * MathF.Min(fractionX, fractionZ);
        foreach (var link in links)
        {
            var isAhead = link.RunsAlongZ == fractionX < fractionZ
                && link.CrossesForwards == (link.RunsAlongZ ? direction.X : direction.Y) > 0f;
            if (isAhead && link.Has(exit) && link.To.MatchesMask(areaMask))
                return link.To;
        }
        return null;
    }
}
