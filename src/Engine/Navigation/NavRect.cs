using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A flat or evenly sloping rectangle of walkable ground, and the ways over its edges.</summary>
internal sealed class NavRect(GroundRect bounds, GroundPlane plane, int area)
{
    private readonly List<NavLink> links = [];

    public GroundRect Bounds { get; } = bounds;

    public GroundPlane Plane { get; } = plane;

    public int Area { get; } = area;

    public ReadOnlySpan<NavLink> Links => CollectionsMarshal.AsSpan(links);

    /// <summary>What the last search that came here has noted down.</summary>
    public SearchNode SearchNode { get; set; }

    public bool MatchesMask(int areaMask) => (1 << Area & areaMask) != 0;

    public Vector3 Nearest(Vector3 point) => Plane.ToWorld(Bounds.Clamp(point.ToGround()));

    public void ClearLinks() => links.Clear();

    /// <summary>Opens the way to another patch, if they share a part of an edge and a soldier can step over it.</summary>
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
        if (MathF.Abs(Plane.HeightAt(middle) - other.Plane.HeightAt(middle)) <= NavRasterizer.Step)
            links.Add(new NavLink(other, from, to));
    }

    /// <summary>The patch into which a straight way leads from this one; null at an edge of the ground.</summary>
    public NavRect? NextTowards(Vector2 from, Vector2 direction, int areaMask)
    {
        var shareX = direction.X == 0f ? float.MaxValue : ((direction.X > 0f ? Bounds.Right : Bounds.Left) - from.X) / direction.X;
        var shareZ = direction.Y == 0f ? float.MaxValue : ((direction.Y > 0f ? Bounds.Far : Bounds.Near) - from.Y) / direction.Y;
        var leaves = from + direction * MathF.Min(shareX, shareZ);
        foreach (var link in links)
        {
            var isAhead = link.IsUpright == shareX < shareZ && link.LeadsUp == (link.IsUpright ? direction.X : direction.Y) > 0f;
            if (isAhead && link.Has(leaves) && link.To.MatchesMask(areaMask))
                return link.To;
        }
        return null;
    }
}
