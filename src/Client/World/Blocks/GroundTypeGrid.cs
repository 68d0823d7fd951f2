using System.Buffers.Binary;

namespace GameHost;

/// <summary>
/// The kind of ground on each square of the world. Its file holds little-endian numbers of four bytes: the squares along x, those along
/// z, and then their kinds, column by column.
/// </summary>
internal sealed class GroundTypeGrid
{
    private const int HeaderLength = 2;

    private readonly byte[] file;
    private readonly int dimX, dimY;

    public GroundTypeGrid(byte[] file)
    {
        this.file = file;
        (dimX, dimY) = (ReadNumber(0), ReadNumber(1));
    }

    /// <summary>-1 before the first square, and 0 beyond the last or where the file ends too early.</summary>
    public int TypeOf(int cellX, int cellY)
    {
        if (cellX < 0 || cellY < 0)
            return -1;
        return cellX < dimX && cellY < dimY ? ReadNumber(HeaderLength + (long)cellX * dimY + cellY) : 0;
    }

    private int ReadNumber(long index) =>
        index < file.Length / sizeof(int) ? BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan((int)index * sizeof(int))) : 0;
}
