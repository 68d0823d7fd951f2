using System.Numerics;

namespace Engine;

/// <summary>How a search came to a patch: from which one, over which edge, at which point of it, and after how long a way.</summary>
internal readonly record struct NavVisit(int Search, float Cost, Vector2 Point, NavPatch? From = null, NavLink Over = default);

/// <summary>Finds the chain of patches from one place to another, and pulls the way through it straight.</summary>
internal sealed class NavSearch
{
    private readonly PriorityQueue<(NavPatch Patch, float Cost), float> open = new();
    private readonly List<NavPatch> chain = [];
    private int search;

    /// <summary>
    /// Fills <paramref name="corners"/> with the way, its start included. When the goal cannot be reached it ends at the nearest
    /// place that can.
    /// </summary>
    public NavPathKind Find(NavPatch from, Vector2 start, NavPatch to, Vector2 goal, int areaMask, List<Vector3> corners)
    {
        var end = Spread(from, start, to, goal, areaMask);
        chain.Clear();
        for (var patch = end; patch != from; patch = patch.Visit.From!)
            chain.Add(patch);
        chain.Reverse();
        Straighten(from.Plane.Lift(start), end.Plane.Lift(end.Bounds.Clamp(goal)), corners);
        return end == to ? NavPathKind.Complete : NavPathKind.Partial;
    }

    /// <summary>Visits patches, the most promising first, until it reaches the goal's. Gives that or the one nearest to it.</summary>
    private NavPatch Spread(NavPatch from, Vector2 start, NavPatch to, Vector2 goal, int areaMask)
    {
        search++;
        open.Clear();
        from.Visit = new NavVisit(search, 0f, start);
        open.Enqueue((from, 0f), 0f);
        var (nearest, left) = (from, float.MaxValue);
        while (open.TryDequeue(out var next, out _))
        {
            var (patch, cost) = next;
            if (patch == to)
                return to;
            if (cost > patch.Visit.Cost)
                continue;
            var rest = Vector2.Distance(patch.Bounds.Clamp(goal), goal);
            if (rest < left)
                (nearest, left) = (patch, rest);
            foreach (ref readonly var link in patch.Links)
                if (link.To.IsIn(areaMask))
                    Visit(patch, link, goal);
        }
        return nearest;
    }

    private void Visit(NavPatch patch, in NavLink link, Vector2 goal)
    {
        var point = link.CrossedBetween(patch.Visit.Point, goal);
        var cost = patch.Visit.Cost + Vector2.Distance(patch.Visit.Point, point);
        var visited = link.To.Visit;
        if (visited.Search == search && visited.Cost <= cost)
            return;
        link.To.Visit = new NavVisit(search, cost, point, patch, link);
        open.Enqueue((link.To, cost), cost + Vector2.Distance(point, goal));
    }

    /// <summary>From each corner looks as far as the edges of the chain allow, and sets the next one where the view closes.</summary>
    private void Straighten(Vector3 start, Vector3 end, List<Vector3> corners)
    {
        corners.Clear();
        corners.Add(start);
        for (var edge = 0; FindTurn(corners[^1].OnGround(), end.OnGround(), ref edge) is { } turn;)
            corners.Add(turn);
        corners.Add(end);
    }

    /// <summary>
    /// The next corner after <paramref name="eye"/>, or none when the end is in view. Moves <paramref name="edge"/> on behind it.
    /// </summary>
    private Vector3? FindTurn(Vector2 eye, Vector2 end, ref int edge)
    {
        var (left, right) = (-1, -1);
        var (leftView, rightView) = (Vector2.Zero, Vector2.Zero);
        for (var i = edge; i <= chain.Count; i++)
        {
            var (nextLeft, nextRight) = i < chain.Count ? chain[i].Visit.Over.Sides : (end, end);
            if (nextLeft == eye || nextRight == eye)
                continue;
            (nextLeft, nextRight) = (nextLeft - eye, nextRight - eye);
            if (left >= 0 && IsLeftOf(leftView, nextRight))
                return TurnAt(left, chain[left].Visit.Over.Sides.Left, out edge);
            if (right >= 0 && IsLeftOf(nextLeft, rightView))
                return TurnAt(right, chain[right].Visit.Over.Sides.Right, out edge);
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
            return chain[i].Plane.Lift(corner);
        }
    }
}
