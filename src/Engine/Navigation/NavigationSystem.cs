using System.Numerics;

namespace Engine;

/// <summary>
/// The walkable ground of the running game and the agents on it. An area mask has one bit per area. Where several layers of ground are
/// above each other, the one closest to the given point is used.
/// </summary>
public sealed class NavigationSystem
{
    /// <summary>Area mask of agents that may enter every navigation area.</summary>
    public const int AllAreas = -1;

    /// <summary>
    /// Maximum distance in world units between a point and the walkable ground at which the point still counts as being on it.
    /// </summary>
    private const float EdgeTolerance = 2f;

    /// <summary>
    /// For a goal outside the walkable ground: maximum distance in world units to the ground where the path ends instead.
    /// </summary>
    private const float GoalSearchRange = 100f;

    private readonly List<NavCutout> cutouts = [];
    private readonly NavPathFinder search = new();
    private NavMesh mesh = new();
    private NavMeshBuildTask? building;

    /// <summary>Changes whenever the walkable ground changes, so that agents notice it and search for a new path.</summary>
    internal int Version { get; private set; }

    internal NavCrowd Crowd { get; } = new();

    /// <summary>
    /// Replaces the walkable ground by a build from all sources within a box. A background build that is still running is discarded.
    /// </summary>
    public void Build(IReadOnlyList<NavMeshSource> sources, Vector3 centre, Vector3 size)
    {
        DiscardBuild();
        Replace(NavMesh.Build(sources, centre, size));
    }

    /// <summary>
    /// Like <see cref="Build"/>, but on worker threads: returns at once, and the old ground stays in use until the new one is ready.
    /// </summary>
    public NavMeshBuildTask BuildInBackground(IReadOnlyList<NavMeshSource> sources, Vector3 centre, Vector3 size)
    {
        DiscardBuild();
        NavMeshSource[] taken = [.. sources];
        return building = new NavMeshBuildTask(() => NavMesh.Build(taken, centre, size));
    }

    /// <summary>Removes all ground, and discards a build that is still running.</summary>
    public void Clear()
    {
        DiscardBuild();
        Replace(new NavMesh());
    }

    /// <summary>
    /// Finds the point on the ground that is closest to a given one. False if there is none within <paramref name="range"/>.
    /// </summary>
    public bool FindNearest(Vector3 point, float range, int areaMask, out Vector3 nearest) =>
        mesh.FindNearest(point, range, areaMask, out nearest) is not null;

    /// <summary>
    /// Finds the path between two points and fills <paramref name="corners"/> with its points, both ends included. If the goal
    /// cannot be reached, the path ends at the closest point that can. It is empty if there is no ground near the start or the goal.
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

    /// <summary>Whether the straight line between two points leaves the ground, or starts outside it.</summary>
    public bool HitsEdge(Vector3 from, Vector3 to, int areaMask)
    {
        var rect = mesh.FindNearest(from, EdgeTolerance, areaMask, out var onGround);
        var (start, end) = (onGround.ToGround(), to.ToGround());
        while (rect is not null && !rect.Bounds.Contains(end))
            rect = rect.NextTowards(start, end - start, areaMask);
        return rect is null;
    }

    public NavMeshTriangulation Triangulate() => NavMeshTriangulation.Create(mesh.Rects);

    internal NavRect? FindRect(Vector3 point, float range, int areaMask, out Vector3 nearest) =>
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

    private void DiscardBuild()
    {
        building?.Discard();
        building = null;
    }

    private void Replace(NavMesh built)
    {
        mesh = built;
        Carve(mesh.Bounds);
    }

    private void Carve(NavBounds bounds)
    {
        mesh.Carve(bounds, cutouts);
        Version++;
    }
}
