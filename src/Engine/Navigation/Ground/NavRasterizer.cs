using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Builds the walkable ground of one tile: rasterizes the sources into a grid of cells, keeps the surfaces on which a soldier can stand,
/// and merges them into rectangles. An instance can be reused for any number of tiles, one after another.
/// </summary>
internal sealed partial class NavRasterizer(NavSourceTriangle[] triangles, IReadOnlyList<NavMeshSource> sources, Vector3 low, Vector3 high)
{
    /// <summary>Height of the highest step that a soldier can climb, in world units. Higher ones need a ramp.</summary>
    public const float MaxStepHeight = 0.6f;

    /// <summary>Free height that a soldier needs above the ground, in world units. Ground with less is not walkable.</summary>
    public const float MinHeadroom = 2f;

    /// <summary>Distance in world units that the centre of a soldier keeps from walls and from the edges of the walkable ground.</summary>
    public const float AgentRadius = NavTile.CellSize;

    /// <summary>Lowest y component of the unit normal of walkable ground, which limits its slope to 40 degrees.</summary>
    public const float MinWalkableNormal = 0.766f;

    /// <summary>Maximum difference in height, in world units, between two surfaces that count as equally high.</summary>
    private const float HeightTolerance = 0.01f;

    /// <summary>
    /// Maximum difference in height, in world units, between the actual ground and the flat rectangle that represents it in the mesh.
    /// </summary>
    private const float MaxPlaneDeviation = 0.15f;

    /// <summary>
    /// Number of cells along each side of the grid: those of the tile, and one more at both ends. The tile's border cells need them as
    /// neighbours, since a cell without ground on all sides is not walkable.
    /// </summary>
    private const int Width = NavTile.CellsPerSide + 2;

    private readonly int[] firstSpans = new int[Width * Width];
    private readonly int[] firstGrounds = new int[Width * Width];
    private readonly List<HeightSpan> heightSpans = [];
    private readonly List<Ground> grounds = [];
    private Vector2 corner;

    /// <summary>
    /// A part of a source in a cell: a surface at one height, or a piece of wall. <paramref name="Next"/> is the index of the next one in
    /// the cell, or −1.
    /// </summary>
    private readonly record struct HeightSpan(float Low, float High, int Facing, bool IsWalkable, int Source, int Area, int Next);

    /// <summary>
    /// A surface in a cell on which a soldier can stand. <paramref name="Next"/> is the index of the next one in the cell, or −1.
    /// </summary>
    private record struct Ground(float Height, int Area, int Next)
    {
        /// <summary>
        /// Whether this ground cannot become part of another rectangle, because it already belongs to one or is too close to an edge.
        /// </summary>
        public bool IsUsed;
    }

    /// <summary>Builds the walkable rectangles of a tile.</summary>
    /// <param name="tileCorner">Lower left corner of the tile.</param>
    /// <param name="triangleIndices">Indices of the triangles that may touch the tile.</param>
    public List<NavRect> Run(Vector2 tileCorner, IEnumerable<int> triangleIndices)
    {
        corner = tileCorner - new Vector2(NavTile.CellSize);
        Array.Fill(firstSpans, -1);
        Array.Fill(firstGrounds, -1);
        heightSpans.Clear();
        grounds.Clear();
        // Of surfaces at the same height the one added last is on top, as a road is on the terrain.
        for (var i = 0; i < sources.Count; i++)
            if (sources[i].Terrain is { } land)
                Rasterize(land, sources[i], i);
        foreach (var i in triangleIndices)
            Rasterize(triangles[i]);
        for (var cell = 0; cell < firstSpans.Length; cell++)
            AddGround(cell);
        ErodeEdges();
        return Merge();
    }

    private static int Cell(int column, int row) => row * Width + column;

    private Vector2 CenterOf(int column, int row) => corner + new Vector2(column + 0.5f, row + 0.5f) * NavTile.CellSize;

    /// <summary>Adds the surfaces of a cell on which a soldier can stand.</summary>
    private void AddGround(int cell)
    {
        for (var i = firstSpans[cell]; i >= 0; i = heightSpans[i].Next)
        {
            var heightSpan = heightSpans[i];
            if (!heightSpan.IsWalkable || IsCovered(cell, i))
                continue;
            grounds.Add(new Ground(heightSpan.High, heightSpan.Area, firstGrounds[cell]));
            firstGrounds[cell] = grounds.Count - 1;
        }
    }

    /// <summary>Whether a surface is unusable: something stands on it, hangs too low above it, covers it or encloses it.</summary>
    private bool IsCovered(int cell, int index)
    {
        var ground = heightSpans[index];
        for (var i = firstSpans[cell]; i >= 0; i = heightSpans[i].Next)
        {
            var other = heightSpans[i];
            var rise = other.High - ground.High;
            var isInTheWay = other.Low < ground.High + MinHeadroom && rise > (other.Facing == 0 ? MaxStepHeight : HeightTolerance);
            var liesOnIt = other.IsWalkable && i > index && MathF.Abs(rise) <= HeightTolerance;
            if (isInTheWay || liesOnIt || other.Facing < 0 && rise <= HeightTolerance && IsInside(cell, other.Source, ground.High))
                return true;
        }
        return false;
    }

    /// <summary>Whether a height is inside a solid: more of the source's surfaces below it face down than up.</summary>
    private bool IsInside(int cell, int source, float height)
    {
        var facing = 0;
        for (var i = firstSpans[cell]; i >= 0; i = heightSpans[i].Next)
            if (heightSpans[i].Source == source && heightSpans[i].High <= height + HeightTolerance)
                facing += heightSpans[i].Facing;
        return facing < 0;
    }

    /// <summary>The ground in a cell that is closest to a height, or −1 if none is within the tolerance.</summary>
    private int FindGround(int cell, float height, float tolerance)
    {
        var found = -1;
        for (var i = firstGrounds[cell]; i >= 0; i = grounds[i].Next)
        {
            var off = MathF.Abs(grounds[i].Height - height);
            if (off <= tolerance)
                (found, tolerance) = (i, off);
        }
        return found;
    }

    /// <summary>Excludes ground that lacks a neighbour on any side.</summary>
    private void ErodeEdges()
    {
        var all = CollectionsMarshal.AsSpan(grounds);
        for (var row = 1; row < Width - 1; row++)
            for (var column = 1; column < Width - 1; column++)
                for (var i = firstGrounds[Cell(column, row)]; i >= 0; i = all[i].Next)
                    all[i].IsUsed = IsAtEdge(Cell(column, row), all[i].Height);
    }

    private bool IsAtEdge(int cell, float height)
    {
        for (var row = -Width; row <= Width; row += Width)
            for (var column = -1; column <= 1; column++)
                if (FindGround(cell + row + column, height, MaxStepHeight) < 0)
                    return true;
        return false;
    }
}
