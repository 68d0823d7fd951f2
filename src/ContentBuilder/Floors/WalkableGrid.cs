using System.Numerics;
using Floors;

namespace ContentBuilder;

/// <summary>
/// The walkable ground of a floor, in squares of one unit: its clearings and bridges, except where there is water or a prop.
/// </summary>
internal sealed class WalkableGrid
{
    /// <summary>The radius of the ground that a prop of size 1 blocks. It grows with the prop's size.</summary>
    private const float PropRadius = 1.6f;

    private const float BodyRadius = 1f;

    /// <summary>
    /// The maximum distance at which the army interacts with a node, from the edge of the node's obstacle
    /// (<see cref="DungeonNode.Radius"/>).
    /// </summary>
    private const float NodeContactDistance = 2f;

    /// <summary>Minimum height of ground on which the army can walk. Lower ground belongs to a river, which only bridges cross.</summary>
    private const float MinDryHeight = -0.15f;

    private readonly HashSet<(int X, int Z)> squares;

    public WalkableGrid(DungeonFloorDefinition floorDefinition)
    {
        var (halfX, halfZ) = ((int)floorDefinition.Land.Size.X / 2, (int)floorDefinition.Land.Size.Y / 2);
        var all = from z in Enumerable.Range(-halfZ, halfZ * 2) from x in Enumerable.Range(-halfX, halfX * 2) select (x, z);
        squares = [.. all.Where(square => IsWalkable(floorDefinition, CentreOf(square)))];
    }

    private WalkableGrid(IEnumerable<(int, int)> squares) => this.squares = [.. squares];

    /// <summary>Returns this ground without the squares that the given nodes block for the player's army.</summary>
    public WalkableGrid ExceptAround(IEnumerable<DungeonNode> nodes) => ExceptAround(nodes, node => node.Radius);

    /// <summary>
    /// Returns this ground without the squares that the given nodes block for robots, the other armies on a floor. Guards do not stop them:
    /// they only walk around the bodies of figures.
    /// </summary>
    public WalkableGrid ExceptBodiesOf(IEnumerable<DungeonNode> nodes) =>
        ExceptAround(nodes, node => node.IsFigure ? BodyRadius : node.Radius);

    /// <summary>
    /// Returns the part of this ground that an army can reach from a position. An army does not fit through gaps of one square.
    /// </summary>
    public WalkableGrid ReachableFrom(Vector2 start)
    {
        var (stands, reached) = (new HashSet<(int, int)>(), new HashSet<(int, int)>());
        for (var open = new Stack<(int X, int Z)>([((int)MathF.Floor(start.X), (int)MathF.Floor(start.Y))]); open.TryPop(out var at);)
        {
            (int, int)[] body = [at, (at.X + 1, at.Z), (at.X, at.Z + 1), (at.X + 1, at.Z + 1)];
            if (!squares.IsSupersetOf(body) || !stands.Add(at))
                continue;
            reached.UnionWith(body);
            foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (0, -1)])
                open.Push((at.X + x, at.Z + z));
        }
        return new WalkableGrid(reached);
    }

    /// <summary>Returns whether an army on this ground can interact with a node.</summary>
    public bool Touches(DungeonNode node) => SquaresAround(node.At, node.Radius + NodeContactDistance).Any(squares.Contains);

    /// <summary>Returns the ground as a figure with a flat mesh, in which adjacent squares of a row are merged.</summary>
    public FigureDefinition ToFigure(string name)
    {
        var corners = new List<Vector3>();
        foreach (var (left, z) in squares.Where(square => !squares.Contains((square.X - 1, square.Z))).Order())
        {
            var right = left;
            while (squares.Contains((right, z)))
                right++;
            corners.AddRange([new(left, 0f, z), new(left, 0f, z + 1), new(right, 0f, z + 1)]);
            corners.AddRange([new(left, 0f, z), new(right, 0f, z + 1), new(right, 0f, z)]);
        }
        var part = new FigureMeshPart("#ffffff", [.. corners], new SourceLineTokenizer(name, 1, []), HasUniformBrightness: true);
        return new FigureDefinition { Nodes = { new FigureNode("Ground", null) { Parts = { part } } } };
    }

    private WalkableGrid ExceptAround(IEnumerable<DungeonNode> nodes, Func<DungeonNode, float> radius) =>
        new(squares.Except(nodes.SelectMany(node => SquaresAround(node.At, radius(node) + 0.5f))));

    private static Vector2 CentreOf((int X, int Z) square) => new(square.X + 0.5f, square.Z + 0.5f);

    private static IEnumerable<(int, int)> SquaresAround(Vector2 middle, float radius) =>
        from x in Enumerable.Range((int)MathF.Floor(middle.X - radius), (int)(radius * 2f) + 2)
        from z in Enumerable.Range((int)MathF.Floor(middle.Y - radius), (int)(radius * 2f) + 2)
        where Vector2.Distance(CentreOf((x, z)), middle) <= radius
        select (x, z);

    private static bool IsWalkable(DungeonFloorDefinition floorDefinition, Vector2 position) =>
        floorDefinition.TerrainSampler.DistanceFromLevel(position.X, position.Y) < 0f
        && !floorDefinition.Land.Props.Any(prop => Vector2.Distance(prop.At, position) < prop.Size * PropRadius)
        && (floorDefinition.TerrainSampler.HeightAt(position.X, position.Y) > MinDryHeight
            || floorDefinition.Scene.Bridges.Any(b => new Spline(b).DistanceTo(position) < b.Width / 2f));
}
