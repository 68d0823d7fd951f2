using System.Buffers.Binary;

namespace GameHost;

/// <summary>
/// The type of the ground on each square of the world. The file consists of little-endian 32-bit numbers: the number of squares along x,
/// the number along z, and then the types, column by column.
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

    /// <summary>
    /// Returns the ground type of a grid cell: -1 west or south of the first cell, 0 beyond the last or if the file is too short.
    /// </summary>
    public int TypeOf(int cellX, int cellY)
    {
        if (cellX < 0 || cellY < 0)
            return -1;
        return cellX < dimX && cellY < dimY ? ReadNumber(HeaderLength + (long)cellX * dimY + cellY) : 0;
    }

    private int ReadNumber(long index) =>
        index < file.Length / sizeof(int) ? BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan((int)index * sizeof(int))) : 0;
}
