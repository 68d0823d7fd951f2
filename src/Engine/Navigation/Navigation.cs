using System.Numerics;

namespace Engine;

/// <summary>
/// The walkable ground of the running game, and those who walk on it. An area mask has one bit per area; where several
/// layers of ground lie over each other, the one nearest to the given point counts.
/// </summary>
public sealed class Navigation
{
    /// <summary>The mask of who may walk everywhere.</summary>
    public const int AllAreas = -1;

    /// <summary>How far beside the ground a point may lie and still be meant to lie on it.</summary>
    private const float Beside = 2f;

    /// <summary>How far off a goal the ground is searched for.</summary>
    private const float GoalRange = 100f;

    private readonly List<NavHole> holes = [];
    private readonly NavSearch search = new();
    private NavLand land = new();
    private NavBuild? building;

    /// <summary>Rises whenever the ground changes, so that ways over it can be looked at again.</summary>
    internal int Version { get; private set; }

    internal NavCrowd Crowd { get; } = new();

    /// <summary>Replaces the ground by what the sources give within a box.</summary>
    public void Build(IReadOnlyList<NavSource> sources, Vector3 centre, Vector3 size) => Take(NavLand.Build(sources, centre, size));

    /// <summary>As <see cref="Build"/>, while the game goes on with the old ground.</summary>
    public NavBuild BuildInBackground(IReadOnlyList<NavSource> sources, Vector3 centre, Vector3 size)
    {
        NavSource[] taken = [.. sources];
        return building = new NavBuild(() => NavLand.Build(taken, centre, size));
    }

    /// <summary>Removes all ground, also that of a build which is still going on.</summary>
    public void Clear()
    {
        building = null;
        Take(new NavLand());
    }

    /// <summary>The point of the ground nearest to another one, no further off than <paramref name="range"/>.</summary>
    public bool FindNearest(Vector3 point, float range, int areaMask, out Vector3 nearest) =>
        land.FindNearest(point, range, areaMask, out nearest) is not null;

    /// <summary>
    /// Finds the way from one point to another and fills <paramref name="corners"/> with it, both ends included.
    /// </summary>
    public NavPathKind FindPath(Vector3 from, Vector3 to, int areaMask, List<Vector3> corners)
    {
        corners.Clear();
        var start = land.FindNearest(from, Beside, areaMask, out var onGround);
        var end = land.FindNearest(to, Beside, areaMask, out var goal) ?? land.FindNearest(to, GoalRange, areaMask, out goal);
        if (start is null || end is null)
            return NavPathKind.None;
        var found = search.Find(start, onGround.OnGround(), end, goal.OnGround(), areaMask, corners);
        return Vector3.Distance(goal, to) > Beside ? NavPathKind.Partial : found;
    }

    /// <summary>Whether the straight way between two points meets an edge of the ground, or begins beside it.</summary>
    public bool MeetsEdge(Vector3 from, Vector3 to, int areaMask)
    {
        var patch = land.FindNearest(from, Beside, areaMask, out var onGround);
        var (start, end) = (onGround.OnGround(), to.OnGround());
        while (patch is not null && !patch.Bounds.Contains(end))
            patch = patch.FollowWay(start, end - start, areaMask);
        return patch is null;
    }

    public NavTriangles Triangulate() => NavTriangles.Of(land.Patches);

    internal NavPatch? FindPatch(Vector3 point, float range, int areaMask, out Vector3 nearest) =>
        land.FindNearest(point, range, areaMask, out nearest);

    internal void Add(NavHole hole)
    {
        holes.Add(hole);
        Carve(hole.Bounds);
    }

    internal void Remove(NavHole hole)
    {
        holes.Remove(hole);
        Carve(hole.Bounds);
    }

    internal void RunStep() => Crowd.RunStep();

    internal void RunFrame()
    {
        if (building is null || !building.TryFinish(out var built))
            return;
        building = null;
        if (built is not null)
            Take(built);
    }

    private void Take(NavLand built)
    {
        land = built;
        Carve(land.Bounds);
    }

    private void Carve(GroundRect place)
    {
        land.Carve(place, holes);
        Version++;
    }
}
