using System.Buffers.Binary;

namespace GameHost;

/// <summary>
/// The kind of ground on each square of the world. Its file holds little-endian numbers of four bytes: the squares along x, those along
/// z, and then their kinds, column by column.
/// </summary>
internal sealed class GroundCells
{
    private const int Header = 2;

    private readonly byte[] file;
    private readonly int dimX, dimY;

    public GroundCells(byte[] file)
    {
        this.file = file;
        (dimX, dimY) = (NumberAt(0), NumberAt(1));
    }

    /// <summary>-1 before the first square, and 0 beyond the last or where the file ends too early.</summary>
    public int TypeOf(int cellX, int cellY)
    {
        if (cellX < 0 || cellY < 0)
            return -1;
        return cellX < dimX && cellY < dimY ? NumberAt(Header + (long)cellX * dimY + cellY) : 0;
    }

    private int NumberAt(long index) =>
        index < file.Length / sizeof(int) ? BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan((int)index * sizeof(int))) : 0;
}
