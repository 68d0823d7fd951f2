using System.Numerics;

namespace Engine;

/// <summary>The result of a build of the walkable ground, divided into tiles.</summary>
internal sealed class NavMesh
{
    private readonly Vector2 corner;
    private readonly int columns;
    private readonly int rows;
    private readonly NavTile[] tiles;

    /// <summary>Creates an empty mesh.</summary>
    public NavMesh() => tiles = [];

    private NavMesh(Vector3 low, Vector3 high)
    {
        // Whole numbers, so that adjacent rectangles meet exactly.
        corner = new Vector2(MathF.Floor(low.X), MathF.Floor(low.Z));
        (columns, rows) = ((int)MathF.Ceiling((high.X - corner.X) / NavTile.Size), (int)MathF.Ceiling((high.Z - corner.Y) / NavTile.Size));
        tiles = new NavTile[columns * rows];
    }

    public NavBounds Bounds => new(corner.X, corner.Y, corner.X + columns * NavTile.Size, corner.Y + rows * NavTile.Size);

    public IEnumerable<NavRect> Rects => tiles.SelectMany(t => t.Rects);

    /// <summary>
    /// Builds the mesh from all sources within a box, on all processors. Call <see cref="Carve"/> afterwards to connect the rectangles.
    /// </summary>
    public static NavMesh Build(IReadOnlyList<NavMeshSource> sources, Vector3 centre, Vector3 size)
    {
        NavSourceTriangle[] triangles = [.. sources.SelectMany(NavSourceTriangle.FromSource)];
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var triangle in triangles)
            (low, high) = (Vector3.Min(low, triangle.Low), Vector3.Max(high, triangle.High));
        foreach (var source in sources.Where(s => s.Terrain is not null))
            (low, high) = (Vector3.Min(low, source.Corner), Vector3.Max(high, source.Corner + source.Terrain!.Size));
        (low, high) = (Vector3.Max(low, centre - size / 2f), Vector3.Min(high, centre + size / 2f));
        if (low.X >= high.X || low.Z >= high.Z || low.Y > high.Y)
            return new NavMesh();

        var mesh = new NavMesh(low, high);
        var within = mesh.GroupByTile(triangles);
        Parallel.For(0, mesh.tiles.Length, () => new NavRasterizer(triangles, sources, low, high), (i, _, rasterizer) =>
        {
            var tileCorner = mesh.corner + new Vector2(i % mesh.columns, i / mesh.columns) * NavTile.Size;
            var bounds = new NavBounds(tileCorner.X, tileCorner.Y, tileCorner.X + NavTile.Size, tileCorner.Y + NavTile.Size);
            mesh.tiles[i] = new NavTile(bounds, rasterizer.Run(tileCorner, within[i]));
            return rasterizer;
        }, _ => { });
        return mesh;
    }

    /// <summary>
    /// Updates all tiles in an area: removes the ground that the given obstacles block, restores all other ground, and connects the
    /// rectangles again.
    /// </summary>
    public void Carve(NavBounds bounds, List<NavCutout> cutouts)
    {
        foreach (var i in TilesUnder(bounds))
            tiles[i].Carve(cutouts);
        foreach (var i in TilesUnder(bounds, margin: 1))
            Link(i);
    }

    /// <summary>
    /// Returns the walkable rectangle closest to a point, and as <paramref name="nearest"/> the closest position on it. Null if there is
    /// none within the range in the areas of the mask.
    /// </summary>
    public NavRect? FindNearest(Vector3 point, float range, int areaMask, out Vector3 nearest)
    {
        nearest = point;
        NavRect? found = null;
        var best = range * range;
        foreach (var i in TilesUnder(NavBounds.Around(point.ToGround(), range, range)))
        {
            foreach (var rect in tiles[i].Rects)
            {
                if (!rect.MatchesMask(areaMask))
                    continue;
                var candidate = rect.Nearest(point);
                var distance = Vector3.DistanceSquared(candidate, point);
                if (distance <= best)
                {
                    found = rect;
                    nearest = candidate;
                    best = distance;
                }
            }
        }
        return found;
    }

    private void Link(int tile)
    {
        var (column, row) = (tile % columns, tile / columns);
        foreach (var rect in tiles[tile].Rects)
            rect.ClearLinks();
        foreach (var neighbour in TilesInBlock(column - 1, row - 1, column + 1, row + 1))
            tiles[tile].LinkTo(tiles[neighbour]);
    }

    /// <summary>For each tile, the indices of the triangles that may touch it.</summary>
    private List<int>[] GroupByTile(NavSourceTriangle[] triangles)
    {
        List<int>[] within = [.. tiles.Select(_ => new List<int>())];
        for (var i = 0; i < triangles.Length; i++)
        {
            var (low, high) = (triangles[i].Low, triangles[i].High);
            var margin = NavTile.CellSize;
            var bounds = new NavBounds(low.X - margin, low.Z - margin, high.X + margin, high.Z + margin);
            foreach (var tile in TilesUnder(bounds))
                within[tile].Add(i);
        }
        return within;
    }

    /// <summary>Enumerates the indices of all tiles that an area touches.</summary>
    /// <param name="bounds">A rectangle on the ground.</param>
    /// <param name="margin">Number of further tiles on each side.</param>
    private NavTileEnumerator TilesUnder(NavBounds bounds, int margin = 0)
    {
        return TilesInBlock(
            TileAt(bounds.Left - corner.X) - margin,
            TileAt(bounds.Near - corner.Y) - margin,
            TileAt(bounds.Right - corner.X) + margin,
            TileAt(bounds.Far - corner.Y) + margin);

        static int TileAt(float offset) => (int)MathF.Floor(offset / NavTile.Size);
    }

    /// <summary>Enumerates the indices of all existing tiles in a block of columns and rows, the last ones included.</summary>
    private NavTileEnumerator TilesInBlock(int firstColumn, int firstRow, int lastColumn, int lastRow) =>
        new(Math.Max(firstColumn, 0), Math.Max(firstRow, 0), Math.Min(lastColumn, columns - 1), Math.Min(lastRow, rows - 1), columns);
}
