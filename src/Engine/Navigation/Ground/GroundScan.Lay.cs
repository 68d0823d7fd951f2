/*
 * Turns triangles and terrains into faces, kept per cell of a square grid as linked lists:
 * firstFaces holds the index of a cell's newest face, and Next leads from each face to the one
 * before it. A triangle is laid as a surface, as walls along its edges, or as both, while a
 * terrain is sampled at the cell centres. Both ways end in Add, which drops what lies outside low
 * and high. Cell positions derive from corner, so it must be set before anything is laid.
 */
using System.Numerics;

namespace Engine;

/// <summary>Lays triangles and terrains over the cells.</summary>
internal sealed partial class GroundScan
{
    private void Lay(in GroundTriangle triangle)
    {
        if (triangle.Facing != 0)
            LaySurface(triangle);
        // The sign is ignored, so a flat triangle that faces down gets no walls either. One that
        // is steep but not vertical is laid both as a surface and as walls.
        if (MathF.Abs(triangle.Normal.Y) >= FlattestNormal)
            return;
        LayWall(triangle, triangle.A, triangle.B);
        LayWall(triangle, triangle.B, triangle.C);
        LayWall(triangle, triangle.C, triangle.A);
    }

    /// <summary>Fills the cells whose centre the triangle covers. Neighbours share no cell and leave none out.</summary>
    private void LaySurface(in GroundTriangle triangle)
    {
        var (first, last) = (CellAt(triangle.Low.Z - corner.Y), CellAt(triangle.High.Z - corner.Y));
        for (var row = Math.Max(first, 0); row < Math.Min(last, Width); row++)
        {
            var z = CentreOf(0, row).Y;
            var (left, right) = (float.MaxValue, float.MinValue);
            Widen(triangle.A, triangle.B);
            Widen(triangle.B, triangle.C);
            Widen(triangle.C, triangle.A);
            for (var column = Math.Max(CellAt(left - corner.X), 0); column < Math.Min(CellAt(right - corner.X), Width); column++)
            {
                var height = triangle.HeightAt(CentreOf(column, row).X, z);
                Add(column, row, new Face(height, height, triangle.Facing, triangle.IsWalkable, triangle.Source, triangle.Area, 0));
            }

            void Widen(Vector3 from, Vector3 to)
            {
                if (from.Z > to.Z)
                    (from, to) = (to, from);
                // The lower end counts and the upper does not, so a corner level with the row is
                // not counted for both edges that continue through it. An edge of constant z
                // returns here too, which keeps the division below from dividing by zero.
                if (from.Z > z || to.Z <= z)
                    return;
                var x = from.X + (to.X - from.X) * ((z - from.Z) / (to.Z - from.Z));
                (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            }
        }

        // The first cell whose centre lies at or behind an offset from the corner.
        static int CellAt(float offset) => (int)MathF.Ceiling(offset / NavTile.CellSize - 0.5f);
    }

    /// <summary>A wall may be thinner than a cell, so it takes every cell that its edge runs through.</summary>
    private void LayWall(in GroundTriangle triangle, Vector3 from, Vector3 to)
    {
        var wall = new Face(triangle.Low.Y, triangle.High.Y, 0, false, triangle.Source, triangle.Area, 0);
        var (start, way) = ((from.OnGround() - corner) / NavTile.CellSize, (to - from).OnGround() / NavTile.CellSize);
        // Samples lie less than half a cell apart: an edge 3 cells long gets 7 steps of about 0.43
        // cells.
        var steps = (int)(way.Length() * 2f) + 1;
        for (var i = 0; i <= steps; i++)
        {
            var place = start + way * i / steps;
            // A cast alone would turn −0.3 into 0 and pull a point outside the grid into its first
            // cell.
            var (column, row) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
            if ((uint)column < Width && (uint)row < Width)
                Add(column, row, wall);
        }
    }

    private void Lay(TerrainData land, NavSource source, int number)
    {
        for (var row = 0; row < Width; row++)
        {
            for (var column = 0; column < Width; column++)
            {
                var (x, z) = (CentreOf(column, row).X - source.Corner.X, CentreOf(column, row).Y - source.Corner.Z);
                if (x < 0f || z < 0f || x >= land.Size.X || z >= land.Size.Z)
                    continue;
                var height = land.HeightAt(x, z);
                var (riseX, riseZ) = (land.HeightAt(x + NavTile.CellSize, z) - height, land.HeightAt(x, z + NavTile.CellSize) - height);
                var isWalkable = new Vector3(riseX, NavTile.CellSize, riseZ).Normalized().Y >= FlattestNormal;
                height += source.Corner.Y;
                Add(column, row, new Face(height, height, 1, isWalkable, number, source.Area, 0));
            }
        }
    }

    private void Add(int column, int row, Face face)
    {
        var place = CentreOf(column, row);
        if (place.X < low.X || place.X > high.X || place.Y < low.Z || place.Y > high.Z || face.High < low.Y || face.Low > high.Y)
            return;
        var first = firstFaces[Cell(column, row)];
        // Neighbouring samples of an edge often fall into the same cell. Only the newest face is
        // compared, with Next cleared because callers pass it as 0.
        if (first >= 0 && face == faces[first] with { Next = 0 })
            return;
        faces.Add(face with { Next = first });
        firstFaces[Cell(column, row)] = faces.Count - 1;
    }
}
