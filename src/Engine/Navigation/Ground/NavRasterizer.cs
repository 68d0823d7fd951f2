using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Finds the walkable ground of one tile. Lays the sources over a grid of cells, keeps the faces on which a soldier can
/// stand, and merges them into rectangles. One is used for many tiles, one after another.
/// </summary>
internal sealed partial class NavRasterizer(GroundTriangle[] triangles, IReadOnlyList<NavMeshSource> sources, Vector3 low, Vector3 high)
{
    /// <summary>How high a soldier steps up without a ramp.</summary>
    public const float Step = 0.6f;

    /// <summary>The free height above ground that a soldier needs.</summary>
    public const float MinHeadroom = 2f;

    /// <summary>How far a soldier's middle stays from edges and walls.</summary>
    public const float AgentRadius = NavTile.CellSize;

    /// <summary>Height of the normal on the steepest slope that can be walked, 40 degrees.</summary>
    public const float MinWalkableNormal = 0.766f;

    /// <summary>Heights that differ by less are the same.</summary>
    private const float HeightTolerance = 0.01f;

    /// <summary>How far the ground may be off the rectangle that stands for it.</summary>
    private const float MaxPlaneDeviation = 0.15f;

    /// <summary>The tile's cells and one more on each side, since ground next to an edge cannot be walked.</summary>
    private const int Width = NavTile.CellsPerSide + 2;

    private readonly int[] firstFaces = new int[Width * Width];
    private readonly int[] firstGrounds = new int[Width * Width];
    private readonly List<CellSurface> cellSurfaces = [];
    private readonly List<Ground> grounds = [];
    private Vector2 corner;

    /// <summary>What a source has in a cell: a surface at one height, or a piece of wall.</summary>
    private readonly record struct CellSurface(float Low, float High, int Facing, bool IsWalkable, int Source, int Area, int Next);

    /// <summary>A place to stand in a cell.</summary>
    private record struct Ground(float Height, int Area, int Next)
    {
        /// <summary>Part of a rectangle already, or too near to an edge.</summary>
        public bool IsUsed;
    }

    /// <param name="tileCorner">Where the tile begins.</param>
    /// <param name="within">The triangles that may touch it.</param>
    public List<NavRect> Run(Vector2 tileCorner, IEnumerable<int> within)
    {
        corner = tileCorner - new Vector2(NavTile.CellSize);
        Array.Fill(firstFaces, -1);
        Array.Fill(firstGrounds, -1);
        cellSurfaces.Clear();
        grounds.Clear();
        // What is laid later lies on top where heights are the same, as a lane does on the land.
        for (var i = 0; i < sources.Count; i++)
            if (sources[i].Terrain is { } land)
                Rasterize(land, sources[i], i);
        foreach (var i in within)
            Rasterize(triangles[i]);
        for (var cell = 0; cell < firstFaces.Length; cell++)
            FindGround(cell);
        ErodeEdges();
        return Merge();
    }

    private static int Cell(int column, int row) => row * Width + column;

    private Vector2 CenterOf(int column, int row) => corner + new Vector2(column + 0.5f, row + 0.5f) * NavTile.CellSize;

    private void FindGround(int cell)
    {
        for (var i = firstFaces[cell]; i >= 0; i = cellSurfaces[i].Next)
        {
            var cellSurface = cellSurfaces[i];
            if (!cellSurface.IsWalkable || IsCovered(cell, i))
                continue;
            grounds.Add(new Ground(cellSurface.High, cellSurface.Area, firstGrounds[cell]));
            firstGrounds[cell] = grounds.Count - 1;
        }
    }

    /// <summary>Whether something stands on the face, hangs too low over it, lies on it or encloses it.</summary>
    private bool IsCovered(int cell, int index)
    {
        var ground = cellSurfaces[index];
        for (var i = firstFaces[cell]; i >= 0; i = cellSurfaces[i].Next)
        {
            var other = cellSurfaces[i];
            var rise = other.High - ground.High;
            var isInTheWay = other.Low < ground.High + MinHeadroom && rise > (other.Facing == 0 ? Step : HeightTolerance);
            var liesOnIt = other.IsWalkable && i > index && MathF.Abs(rise) <= HeightTolerance;
            if (isInTheWay || liesOnIt || other.Facing < 0 && rise <= HeightTolerance && IsInside(cell, other.Source, ground.High))
                return true;
        }
        return false;
    }

    /// <summary>Whether a height is inside a solid: more of its faces below look down than up.</summary>
    private bool IsInside(int cell, int source, float height)
    {
        var facing = 0;
        for (var i = firstFaces[cell]; i >= 0; i = cellSurfaces[i].Next)
            if (cellSurfaces[i].Source == source && cellSurfaces[i].High <= height + HeightTolerance)
                facing += cellSurfaces[i].Facing;
        return facing < 0;
    }

    /// <summary>The place to stand in a cell that is nearest to a height, or -1 when none is near enough.</summary>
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

    /// <summary>Gives up the ground that has none beside it on any side.</summary>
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
                if (FindGround(cell + row + column, height, Step) < 0)
                    return true;
        return false;
    }
}
