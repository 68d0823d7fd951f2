using System.Numerics;

namespace Engine;

/// <summary>
/// How a path search reached a rectangle: the number of the search, the length of the path so far, the point where it enters, and the
/// rectangle and edge that it comes from.
/// </summary>
internal readonly record struct NavSearchNode(int Search, float Cost, Vector2 Point, NavRect? From = null, NavPortal Over = default);

/// <summary>Finds a path over the navigation mesh: an A* search for the chain of rectangles, then the shortest line through them.</summary>
internal sealed class NavPathFinder
{
    private readonly PriorityQueue<(NavRect Rect, float Cost), float> open = new();
    private readonly List<NavRect> corridor = [];
    private int search;

    /// <summary>
    /// Finds the shortest path from a start to a goal, and fills <paramref name="corners"/> with its points, both ends included. If the
    /// goal cannot be reached, the path ends at the closest point that can.
    /// </summary>
    public NavPathStatus Find(NavRect from, Vector2 start, NavRect to, Vector2 goal, int areaMask, List<Vector3> corners)
    {
        var end = SearchTowards(from, start, to, goal, areaMask);
        corridor.Clear();
        for (var rect = end; rect != from; rect = rect.SearchNode.From!)
            corridor.Add(rect);
        corridor.Reverse();
        StraightenPath(from.Plane.ToWorld(start), end.Plane.ToWorld(end.Bounds.Clamp(goal)), corners);
        return end == to ? NavPathStatus.Complete : NavPathStatus.Partial;
    }

    /// <summary>
    /// Searches from the rectangle of the start to that of the goal, with the A* algorithm. Returns the goal's rectangle or, if it cannot
    /// be reached, the reached one that is closest to the goal.
    /// </summary>
    private NavRect SearchTowards(NavRect from, Vector2 start, NavRect to, Vector2 goal, int areaMask)
    {
        search++;
        open.Clear();
        from.SearchNode = new NavSearchNode(search, 0f, start);
        open.Enqueue((from, 0f), 0f);
        var (nearest, left) = (from, float.MaxValue);
        while (open.TryDequeue(out var next, out _))
        {
            var (rect, cost) = next;
            if (rect == to)
                return to;
            if (cost > rect.SearchNode.Cost)
                continue;
            var rest = Vector2.Distance(rect.Bounds.Clamp(goal), goal);
            if (rest < left)
                (nearest, left) = (rect, rest);
            foreach (ref readonly var portal in rect.Links)
                if (portal.To.MatchesMask(areaMask))
                    Visit(rect, portal, goal);
        }
        return nearest;
    }

    private void Visit(NavRect rect, in NavPortal portal, Vector2 goal)
    {
        var point = portal.CrossingPoint(rect.SearchNode.Point, goal);
        var cost = rect.SearchNode.Cost + Vector2.Distance(rect.SearchNode.Point, point);
        var visited = portal.To.SearchNode;
        if (visited.Search == search && visited.Cost <= cost)
            return;
        portal.To.SearchNode = new NavSearchNode(search, cost, point, rect, portal);
        open.Enqueue((portal.To, cost), cost + Vector2.Distance(point, goal));
    }

    /// <summary>
    /// Fills <paramref name="corners"/> with the shortest line through the chain of rectangles that the search has found, by the funnel
    /// algorithm: it only turns where the next shared edge is not visible from the last corner.
    /// </summary>
    private void StraightenPath(Vector3 start, Vector3 end, List<Vector3> corners)
    {
        corners.Clear();
        corners.Add(start);
        for (var edge = 0; FindNextCorner(corners[^1].ToGround(), end.ToGround(), ref edge) is { } turn;)
            corners.Add(turn);
        corners.Add(end);
    }

    /// <summary>
    /// Returns the point at which the shortest path turns next; null if the end is visible from the current point. Sets
    /// <paramref name="edge"/> to the index of the first shared edge behind the turn.
    /// </summary>
    private Vector3? FindNextCorner(Vector2 from, Vector2 end, ref int edge)
    {
        var (left, right) = (-1, -1);
        var (leftView, rightView) = (Vector2.Zero, Vector2.Zero);
        for (var i = edge; i <= corridor.Count; i++)
        {
            var (nextLeft, nextRight) = i < corridor.Count ? corridor[i].SearchNode.Over.Sides : (end, end);
            if (nextLeft == from || nextRight == from)
                continue;
            (nextLeft, nextRight) = (nextLeft - from, nextRight - from);
            if (left >= 0 && IsLeftOf(leftView, nextRight))
                return TurnAt(left, corridor[left].SearchNode.Over.Sides.Left, out edge);
            if (right >= 0 && IsLeftOf(nextLeft, rightView))
                return TurnAt(right, corridor[right].SearchNode.Over.Sides.Right, out edge);
            if (left < 0 || !IsLeftOf(leftView, nextLeft))
                (left, leftView) = (i, nextLeft);
            if (right < 0 || !IsLeftOf(nextRight, rightView))
                (right, rightView) = (i, nextRight);
        }
        return null;

        static bool IsLeftOf(Vector2 view, Vector2 point) => view.X * point.Y - view.Y * point.X > 0f;

        Vector3 TurnAt(int i, Vector2 corner, out int next)
        {
            next = i + 1;
            return corridor[i].Plane.ToWorld(corner);
        }
    }
}
