/*
 * Fills the grid of one tile with height spans, from which Run then picks the ground that can be
 * walked on. Triangles become surfaces at cell centres, walls along their edges, or both; terrains
 * become one upward surface per cell. Add links each span in front of the older ones of its cell,
 * so a higher index means a later span. IsCovered relies on this to let the later of two equally
 * high walkable surfaces win, which is why Run rasterizes terrains before triangles. Run must also
 * have set corner and emptied the lists.
 */
using System.Numerics;

namespace Engine;

/// <summary>Rasterizes triangles and terrains into cells.</summary>
internal sealed partial class NavRasterizer
{
    private void Rasterize(in NavSourceTriangle triangle)
    {
        // HeightAt divides by the normal's y component, so vertical triangles must not get a
        // surface.
        if (triangle.Facing != 0)
            RasterizeSurface(triangle);
        if (MathF.Abs(triangle.Normal.Y) >= MinWalkableNormal)
            return;
        RasterizeWall(triangle, triangle.A, triangle.B);
        RasterizeWall(triangle, triangle.B, triangle.C);
        RasterizeWall(triangle, triangle.C, triangle.A);
    }

    /// <summary>
    /// Adds the triangle's surface to all cells whose centres it covers. Adjacent triangles share no cell and leave no gap.
    /// </summary>
    private void RasterizeSurface(in NavSourceTriangle triangle)
    {
        // The end is exclusive. A triangle from 1.2 to 1.4 cells gives 1 for both limits and fills
        // no row, as the centre at 1.5 lies outside it; one from 1.2 to 1.6 gives 1 and 2 and
        // fills row 1.
        var (first, last) = (CellAt(triangle.Low.Z - corner.Y), CellAt(triangle.High.Z - corner.Y));
        for (var row = Math.Max(first, 0); row < Math.Min(last, Width); row++)
        {
            var z = CenterOf(0, row).Y;
            var (left, right) = (float.MaxValue, float.MinValue);
            Widen(triangle.A, triangle.B);
            Widen(triangle.B, triangle.C);
            Widen(triangle.C, triangle.A);
            for (var column = Math.Max(CellAt(left - corner.X), 0); column < Math.Min(CellAt(right - corner.X), Width); column++)
            {
                var height = triangle.HeightAt(CenterOf(column, row).X, z);
                Add(column, row, new HeightSpan(height, height, triangle.Facing, triangle.IsWalkable, triangle.Source, triangle.Area, 0));
            }

            void Widen(Vector3 from, Vector3 to)
            {
                if (from.Z > to.Z)
                    (from, to) = (to, from);
                if (from.Z > z || to.Z <= z)
                    return;
                var x = from.X + (to.X - from.X) * ((z - from.Z) / (to.Z - from.Z));
                (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            }
        }

        // The first cell whose centre is at or beyond an offset from the corner.
        static int CellAt(float offset) => (int)MathF.Ceiling(offset / NavTile.CellSize - 0.5f);
    }

    /// <summary>
    /// Adds a wall to all cells that one edge of a steep triangle crosses. A wall may be thinner than a cell,
    /// and so cover no cell's centre.
    /// </summary>
    private void RasterizeWall(in NavSourceTriangle triangle, Vector3 edgeStart, Vector3 edgeEnd)
    {
        // Each crossed cell gets the height range of the whole triangle, not that of the edge
        // within the cell. Facing 0 lets IsCovered tolerate a rise of up to MaxStepHeight, where a
        // surface may rise only by HeightTolerance.
        var wall = new HeightSpan(triangle.Low.Y, triangle.High.Y, 0, false, triangle.Source, triangle.Area, 0);
        var (start, direction) = ((edgeStart.ToGround() - corner) / NavTile.CellSize, (edgeEnd - edgeStart).ToGround() / NavTile.CellSize);
        var steps = (int)(direction.Length() * 2f) + 1;
        for (var i = 0; i <= steps; i++)
        {
            var position = start + direction * i / steps;
            var (column, row) = ((int)MathF.Floor(position.X), (int)MathF.Floor(position.Y));
            // As an unsigned number a negative index becomes huge, so one comparison checks both
            // ends of the range.
            if ((uint)column < Width && (uint)row < Width)
                Add(column, row, wall);
        }
    }

    private void Rasterize(TerrainData terrain, NavMeshSource source, int number)
    {
        for (var row = 0; row < Width; row++)
        {
            for (var column = 0; column < Width; column++)
            {
                var (x, z) = (CenterOf(column, row).X - source.Corner.X, CenterOf(column, row).Y - source.Corner.Z);
                if (x < 0f || z < 0f || x >= terrain.Size.X || z >= terrain.Size.Z)
                    continue;
                var height = terrain.HeightAt(x, z);
                var (riseX, riseZ) =
                    (terrain.HeightAt(x + NavTile.CellSize, z) - height, terrain.HeightAt(x, z + NavTile.CellSize) - height);
                // The vector is the terrain's normal apart from the signs of x and z, which do not
                // affect y. A rise of one cell size along x alone gives 0.707, which is below
                // 0.766 and so too steep.
                var isWalkable = new Vector3(riseX, NavTile.CellSize, riseZ).Normalized().Y >= MinWalkableNormal;
                height += source.Corner.Y;
                Add(column, row, new HeightSpan(height, height, 1, isWalkable, number, source.Area, 0));
            }
        }
    }

    /// <summary>
    /// The cell must lie inside the grid and the span's Next must be 0, or the comparison with the
    /// newest span fails to find duplicates.
    /// </summary>
    private void Add(int column, int row, HeightSpan heightSpan)
    {
        var position = CenterOf(column, row);
        if (position.X < low.X || position.X > high.X || position.Y < low.Z || position.Y > high.Z
            || heightSpan.High < low.Y || heightSpan.Low > high.Y)
            return;
        var first = firstSpans[Cell(column, row)];
        if (first >= 0 && heightSpan == heightSpans[first] with { Next = 0 })
            return;
        heightSpans.Add(heightSpan with { Next = first });
        firstSpans[Cell(column, row)] = heightSpans.Count - 1;
    }
}
