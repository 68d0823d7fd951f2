using System.Numerics;

namespace Engine;

/// <summary>
/// Height map of a terrain tile: a square grid of heights as fractions of <see cref="Size"/>.Y, row by row, from the lower left corner
/// towards positive x and z.
/// </summary>
public sealed class TerrainData(int gridWidth, Vector3 size, float[] heights) : Asset
{
    /// <summary>Number of grid points, each with a height, along one side of the square terrain.</summary>
    public int GridWidth { get; } = gridWidth;

    public Vector3 Size { get; } = size;

    public float[] Heights { get; } = heights;

    /// <summary>
    /// Colours of the terrain's triangles, packed by <see cref="Color.ToRgba"/>: two for each square of the grid, row by row. If empty, the
    /// terrain is white.
    /// </summary>
    public uint[] FaceColors { get; init; } = [];

    /// <summary>Height at a position relative to the terrain's corner. Positions outside get the height of the nearest border.</summary>
    public float HeightAt(float x, float z)
    {
        var last = GridWidth - 1;
        var (gridX, gridZ) = (Math.Clamp(x / Size.X, 0f, 1f) * last, Math.Clamp(z / Size.Z, 0f, 1f) * last);
        var (column, row) = (Math.Min((int)gridX, last - 1), Math.Min((int)gridZ, last - 1));
        var (right, forward) = (gridX - column, gridZ - row);
        var corner = row * GridWidth + column;
        var near = float.Lerp(Heights[corner], Heights[corner + 1], right);
        var far = float.Lerp(Heights[corner + GridWidth], Heights[corner + GridWidth + 1], right);
        return float.Lerp(near, far, forward) * Size.Y;
    }
}
