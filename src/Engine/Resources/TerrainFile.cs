using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A tile of land as a file, all numbers four bytes and little-endian: "TILE", heights per side, the size, the heights, and the colours
/// of the faces if there are any.
/// </summary>
public static class TerrainFile
{
    private const int Header = 20;

    private static ReadOnlySpan<byte> Signature => "TILE"u8;

    public static byte[] Write(TerrainData data) =>
    [
        .. Signature,
        .. BitConverter.GetBytes(data.GridWidth),
        .. MemoryMarshal.AsBytes<Vector3>([data.Size]),
        .. MemoryMarshal.AsBytes<float>(data.Heights),
        .. MemoryMarshal.AsBytes<uint>(data.FaceColors),
    ];

    /// <exception cref="InvalidDataException">It is no tile, or not a whole one.</exception>
    public static TerrainData Read(ReadOnlySpan<byte> file)
    {
        var width = file.Length >= Header && file.StartsWith(Signature) ? (long)BitConverter.ToUInt16(file[4..]) : 0;
        var (colorsAt, colors) = (Header + width * width * 4, (width - 1) * (width - 1) * 8);
        if (width < 2 || file.Length != colorsAt && file.Length != colorsAt + colors)
            throw new InvalidDataException("The file is no whole tile of land.");
        var heights = MemoryMarshal.Cast<byte, float>(file[Header..(int)colorsAt]);
        return new TerrainData((int)width, MemoryMarshal.Read<Vector3>(file[8..]), heights.ToArray())
        {
            FaceColors = MemoryMarshal.Cast<byte, uint>(file[(int)colorsAt..]).ToArray(),
        };
    }
}
