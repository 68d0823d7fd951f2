using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Reads and writes terrain tiles. The format is little-endian, with four bytes per number: "TILE", heights per side, size, heights, and
/// optionally the colours of the triangles.
/// </summary>
public static class TerrainTileSerializer
{
    private const int HeaderLength = 20;

    private static ReadOnlySpan<byte> Signature => "TILE"u8;

    public static byte[] Write(TerrainData data) =>
    [
        .. Signature,
        .. BitConverter.GetBytes(data.GridWidth),
        .. MemoryMarshal.AsBytes<Vector3>([data.Size]),
        .. MemoryMarshal.AsBytes<float>(data.Heights),
        .. MemoryMarshal.AsBytes<uint>(data.FaceColors),
    ];

    /// <summary>Reads the heights and colours of a terrain tile.</summary>
    /// <exception cref="InvalidDataException">The file is not a terrain tile, or is incomplete.</exception>
    public static TerrainData Read(ReadOnlySpan<byte> file)
    {
        var width = file.Length >= HeaderLength && file.StartsWith(Signature) ? (long)BitConverter.ToUInt16(file[4..]) : 0;
        var (colorsAt, colors) = (HeaderLength + width * width * 4, (width - 1) * (width - 1) * 8);
        if (width < 2 || file.Length != colorsAt && file.Length != colorsAt + colors)
            throw new InvalidDataException("The file is not a complete terrain tile.");
        var heights = MemoryMarshal.Cast<byte, float>(file[HeaderLength..(int)colorsAt]);
        return new TerrainData((int)width, MemoryMarshal.Read<Vector3>(file[8..]), heights.ToArray())
        {
            FaceColors = MemoryMarshal.Cast<byte, uint>(file[(int)colorsAt..]).ToArray(),
        };
    }
}
