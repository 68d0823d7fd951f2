using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Circles on the ground, sorted into square cells, so that a ray or a crowd looks at few of them.
/// A circle stands in every cell it touches.
/// </summary>
internal sealed class CircleGrid
{
    private const float SmallestCell = 2f;
    private const int MostCellsPerSide = 256;

    private readonly List<Circle> circles = [];
    private int[] starts = [];
    private int[] entries = [];
    private Vector2 low;
    private Vector2 high;
    private float cellSize;
    private int columns;
    private int rows;

    private readonly record struct Circle(Vector2 Centre, float Radius, int Layers);

    private ReadOnlySpan<Circle> Circles => CollectionsMarshal.AsSpan(circles);

    public void Clear() => circles.Clear();

    /// <param name="layers">The layers a ray can ask for, one bit each.</param>
    public void Add(Vector3 centre, float radius, int layers = -1) => circles.Add(new Circle(centre.OnGround(), radius, layers));

    /// <summary>Takes in the circles added since <see cref="Clear"/>; must come before any question.</summary>
    public void Sort()
    {
        (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var circle in Circles)
        {
            low = Vector2.Min(low, circle.Centre - new Vector2(circle.Radius));
            high = Vector2.Max(high, circle.Centre + new Vector2(circle.Radius));
        }
        cellSize = MathF.Max(SmallestCell, MathF.Max(high.X - low.X, high.Y - low.Y) / MostCellsPerSide);
        (columns, rows) = circles.Count == 0 ? (0, 0) : (Cell(high.X - low.X) + 1, Cell(high.Y - low.Y) + 1);

        if (starts.Length <= columns * rows)
            starts = new int[columns * rows + 1];
        Array.Clear(starts);
        foreach (ref readonly var circle in Circles)
            Count(circle);
        for (var cell = 1; cell <= columns * rows; cell++)
            starts[cell] += starts[cell - 1];
        if (entries.Length < starts[columns * rows])
            entries = new int[starts[columns * rows] * 2];
        for (var i = 0; i < circles.Count; i++)
            Enter(i);
    }

    /// <summary>The nearest circle of these layers that the way from one point to another enters, and how far off; -1 for none.</summary>
    public int Cast(Vector2 from, Vector2 to, int layers, out float distance)
    {
        var nearest = -1;
        var length = Vector2.Distance(from, to);
        distance = length;
        var along = length > 0f ? (to - from) / length : Vector2.Zero;
        if (columns == 0 || !Clip(from, along, length, out var at, out var end))
            return -1;

        // Walks from cell to cell, always over the border that comes first.
        var entry = from + along * at - low;
        var (column, row) = (Math.Clamp(Cell(entry.X), 0, columns - 1), Math.Clamp(Cell(entry.Y), 0, rows - 1));
        var (stepX, stepZ) = (along.X < 0f ? -1 : 1, along.Y < 0f ? -1 : 1);
        var (perColumn, perRow) = (cellSize / MathF.Abs(along.X), cellSize / MathF.Abs(along.Y));
        var nextColumn = Border(column, stepX, from.X - low.X, along.X);
        var nextRow = Border(row, stepZ, from.Y - low.Y, along.Y);
        while ((uint)column < (uint)columns && (uint)row < (uint)rows)
        {
            CastInCell(row * columns + column, from, along, layers, ref nearest, ref distance);
            if (MathF.Min(nextColumn, nextRow) >= MathF.Min(distance, end))
                break;
            if (nextColumn < nextRow)
                (column, nextColumn) = (column + stepX, nextColumn + perColumn);
            else
                (row, nextRow) = (row + stepZ, nextRow + perRow);
        }
        return nearest;

        float Border(int cellIndex, int step, float start, float direction) =>
            direction == 0f ? float.PositiveInfinity : ((cellIndex + (step > 0 ? 1 : 0)) * cellSize - start) / direction;
    }

    /// <summary>Lists every two circles that overlap, once.</summary>
    public void FindOverlaps(List<(int A, int B)> found)
    {
        found.Clear();
        for (var cell = 0; cell < columns * rows; cell++)
        {
            var inCell = entries.AsSpan(starts[cell]..starts[cell + 1]);
            for (var a = 1; a < inCell.Length; a++)
                for (var b = 0; b < a; b++)
                    if (Overlap(Circles[inCell[a]], Circles[inCell[b]], cell))
                        found.Add((inCell[a], inCell[b]));
        }
    }

    /// <summary>Two circles can share several cells; they are told in the one with the lower corner of their common square.</summary>
    private bool Overlap(in Circle a, in Circle b, int cell)
    {
        var reach = a.Radius + b.Radius;
        if (Vector2.DistanceSquared(a.Centre, b.Centre) >= reach * reach)
            return false;
        var corner = Vector2.Max(a.Centre - new Vector2(a.Radius), b.Centre - new Vector2(b.Radius)) - low;
        return Cell(corner.Y) * columns + Cell(corner.X) == cell;
    }

    private void CastInCell(int cell, Vector2 from, Vector2 along, int layers, ref int nearest, ref float distance)
    {
        var all = Circles;
        foreach (var i in entries.AsSpan(starts[cell]..starts[cell + 1]))
        {
            ref readonly var circle = ref all[i];
            if ((circle.Layers & layers) == 0)
                continue;
            var start = from - circle.Centre;
            var outside = start.LengthSquared() - circle.Radius * circle.Radius;
            if (Ray.Enters(1f, Vector2.Dot(start, along), outside, out var t) && t < distance)
                (nearest, distance) = (i, t);
        }
    }

    private void Count(in Circle circle)
    {
        var (left, near, right, far) = CellsOf(circle);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
                starts[row * columns + column]++;
    }

    /// <summary>Fills each cell from its end, which leaves its start where it belongs.</summary>
    private void Enter(int i)
    {
        var (left, near, right, far) = CellsOf(Circles[i]);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
                entries[--starts[row * columns + column]] = i;
    }

    private (int Left, int Near, int Right, int Far) CellsOf(in Circle circle)
    {
        var from = circle.Centre - new Vector2(circle.Radius) - low;
        var to = circle.Centre + new Vector2(circle.Radius) - low;
        return (Cell(from.X), Cell(from.Y), Cell(to.X), Cell(to.Y));
    }

    private int Cell(float offset) => (int)(offset / cellSize);

    /// <summary>The part of a way that lies over the grid.</summary>
    private bool Clip(Vector2 from, Vector2 along, float length, out float start, out float end)
    {
        var ray = new Ray(new Vector3(from.X, 0f, from.Y), new Vector3(along.X, 0f, along.Y));
        var crosses = ray.Crosses(new Vector3(low.X, 0f, low.Y), new Vector3(high.X, 0f, high.Y), out start, out end);
        (start, end) = (MathF.Max(start, 0f), MathF.Min(end, length));
        return crosses && start <= end;
    }
}
