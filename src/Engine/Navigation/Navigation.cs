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
    private const float EdgeTolerance = 2f;

    /// <summary>How far off a goal the ground is searched for.</summary>
    private const float GoalSearchRange = 100f;

    private readonly List<NavCutout> cutouts = [];
    private readonly NavSearch search = new();
    private NavMesh mesh = new();
    private NavMeshBuildTask? building;

    /// <summary>Rises whenever the ground changes, so that ways over it can be looked at again.</summary>
    internal int Version { get; private set; }

    internal NavCrowd Crowd { get; } = new();

    /// <summary>Replaces the ground by what the sources give within a box.</summary>
    public void Build(IReadOnlyList<NavMeshSource> sources, Vector3 centre, Vector3 size) => Replace(NavMesh.Build(sources, centre, size));

    /// <summary>As <see cref="Build"/>, while the game goes on with the old ground.</summary>
    public NavMeshBuildTask BuildInBackground(IReadOnlyList<NavMeshSource> sources, Vector3 centre, Vector3 size)
    {
        NavMeshSource[] taken = [.. sources];
        return building = new NavMeshBuildTask(() => NavMesh.Build(taken, centre, size));
    }

    /// <summary>Removes all ground, also that of a build which is still going on.</summary>
    public void Clear()
    {
        building = null;
        Replace(new NavMesh());
    }

    /// <summary>The point of the ground nearest to another one, no further off than <paramref name="range"/>.</summary>
    public bool FindNearest(Vector3 point, float range, int areaMask, out Vector3 nearest) =>
        mesh.FindNearest(point, range, areaMask, out nearest) is not null;

    /// <summary>
    /// Finds the way from one point to another and fills <paramref name="corners"/> with it, both ends included.
    /// </summary>
    public NavPathStatus FindPath(Vector3 from, Vector3 to, int areaMask, List<Vector3> corners)
    {
        corners.Clear();
        var start = mesh.FindNearest(from, EdgeTolerance, areaMask, out var onGround);
        var end = mesh.FindNearest(to, EdgeTolerance, areaMask, out var goal) ?? mesh.FindNearest(to, GoalSearchRange, areaMask, out goal);
        if (start is null || end is null)
            return NavPathStatus.None;
        var found = search.Find(start, onGround.ToGround(), end, goal.ToGround(), areaMask, corners);
        return Vector3.Distance(goal, to) > EdgeTolerance ? NavPathStatus.Partial : found;
    }

    /// <summary>Whether the straight way between two points meets an edge of the ground, or begins beside it.</summary>
    public bool HitsEdge(Vector3 from, Vector3 to, int areaMask)
    {
        var rect = mesh.FindNearest(from, EdgeTolerance, areaMask, out var onGround);
        var (start, end) = (onGround.ToGround(), to.ToGround());
        while (rect is not null && !rect.Bounds.Contains(end))
            rect = rect.NextTowards(start, end - start, areaMask);
        return rect is null;
    }

    public NavTriangulation Triangulate() => NavTriangulation.Create(mesh.Patches);

    internal NavRect? FindPatch(Vector3 point, float range, int areaMask, out Vector3 nearest) =>
        mesh.FindNearest(point, range, areaMask, out nearest);

    internal void Add(NavCutout cutout)
    {
        cutouts.Add(cutout);
        Carve(cutout.Bounds);
    }

    internal void Remove(NavCutout cutout)
    {
        cutouts.Remove(cutout);
        Carve(cutout.Bounds);
    }

    internal void RunStep() => Crowd.RunStep();

    internal void RunFrame()
    {
        if (building is null || !building.TryFinish(out var built))
            return;
        building = null;
        if (built is not null)
            Replace(built);
    }

    private void Replace(NavMesh built)
    {
        mesh = built;
        Carve(mesh.Bounds);
    }

    private void Carve(GroundRect area)
    {
        mesh.Carve(area, cutouts);
        Version++;
    }
}
