using System.Numerics;

namespace Engine;

/// <summary>
/// The shape of a piece of land: a square grid of heights, 0 to 1 of <see cref="Size"/>.Y, row by row from the
/// corner at zero towards x and z.
/// </summary>
public sealed class TerrainData(int gridWidth, Vector3 size, float[] heights) : Asset
{
    /// <summary>Heights per side.</summary>
    public int GridWidth { get; } = gridWidth;

    public Vector3 Size { get; } = size;

    public float[] Heights { get; } = heights;

    /// <summary>One for each face, two faces for each square of the grid, row by row. Land without colours is white.</summary>
    public uint[] FaceColors { get; init; } = [];

    /// <summary>Height at a place of the terrain, seen from its corner; beyond the border that of the border.</summary>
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
