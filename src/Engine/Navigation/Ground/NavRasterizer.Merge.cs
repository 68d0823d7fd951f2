using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Merges walkable cells into as few rectangles as possible.</summary>
internal sealed partial class NavRasterizer
{
    private List<NavRect> Merge()
    {
        var rects = new List<NavRect>();
        for (var row = 1; row < Width - 1; row++)
            for (var column = 1; column < Width - 1; column++)
                GrowRectanglesFrom(column, row, rects);
        return rects;
    }

    private void GrowRectanglesFrom(int column, int row, List<NavRect> rects)
    {
        for (var i = firstGrounds[Cell(column, row)]; i >= 0; i = grounds[i].Next)
            if (!grounds[i].IsUsed)
                rects.Add(GrowRectangle(column, row, grounds[i]));
    }

    /// <summary>
    /// Creates a walkable rectangle that begins at a cell and covers unused ground of the same area in one plane. It is extended as far as
    /// possible along x, and then along z.
    /// </summary>
    private NavRect GrowRectangle(int column, int row, Ground ground)
    {
        var plane = PlaneAt(column, row, ground.Height);
        var (right, far) = (column, row);
        while (right + 1 < Width - 1 && FindFree(right + 1, row) >= 0)
            right++;
        while (far + 1 < Width - 1 && IsRowFree(far + 1))
            far++;

        var all = CollectionsMarshal.AsSpan(grounds);
        for (var z = row; z <= far; z++)
            for (var x = column; x <= right; x++)
                all[FindFree(x, z)].IsUsed = true;
        var half = new Vector2(NavTile.CellSize / 2f);
        var (from, to) = (CenterOf(column, row) - half, CenterOf(right, far) + half);
        return new NavRect(new NavBounds(from.X, from.Y, to.X, to.Y), plane, ground.Area);

        bool IsRowFree(int z)
        {
            for (var x = column; x <= right; x++)
                if (FindFree(x, z) < 0)
                    return false;
            return true;
        }

        int FindFree(int x, int z)
        {
            var found = FindGround(Cell(x, z), plane.HeightAt(CenterOf(x, z)), MaxPlaneDeviation);
            return found >= 0 && !grounds[found].IsUsed && grounds[found].Area == ground.Area ? found : -1;
        }
    }

    /// <summary>
    /// Returns the plane that passes through the ground of a cell and of its two neighbours
    /// towards higher x and higher z. It is level in a direction without such a neighbour.
    /// </summary>
    private NavRectPlaneEquation PlaneAt(int column, int row, float height)
    {
        var right = FindGround(Cell(column + 1, row), height, MaxStepHeight);
        var ahead = FindGround(Cell(column, row + 1), height, MaxStepHeight);
        var perX = right < 0 ? 0f : (grounds[right].Height - height) / NavTile.CellSize;
        var perZ = ahead < 0 ? 0f : (grounds[ahead].Height - height) / NavTile.CellSize;
        var centre = CenterOf(column, row);
        return new NavRectPlaneEquation(height - perX * centre.X - perZ * centre.Y, perX, perZ);
    }
}
