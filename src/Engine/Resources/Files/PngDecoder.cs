using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// Fast decoder for the PNG format of the game's own content. It can also measure the decompressed data of any PNG file: the general
/// decoder decompresses all of it, however small the image claims to be.
/// </summary>
internal static class PngDecoder
{
    /// <summary>
    /// Byte offsets of the type and the data in a PNG chunk, and the size of a chunk without its data. A chunk consists of length, type,
    /// data and checksum.
    /// </summary>
    private const int TypeOffset = 4, DataOffset = 8, ChunkOverhead = 12;

    private const int BytesPerPixel = 4;

    private enum PngFilterType : byte { None, Sub, Up, Average, Paeth }

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>Eight bits per channel, RGBA, the standard compression and filters, no interlacing.</summary>
    private static ReadOnlySpan<byte> SupportedFormat => [8, 6, 0, 0, 0];

    /// <summary>
    /// Whether the pixel data of a PNG file is larger than <paramref name="limit"/> bytes when decompressed. False for other file formats.
    /// </summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static bool ExceedsUnpackedSize(byte[] file, long limit)
    {
        if (!file.AsSpan().StartsWith(Signature))
            return false;
        using var pixels = new ZLibStream(ConcatenateData(file.AsSpan(Signature.Length)), CompressionMode.Decompress);
        var piece = new byte[1 << 16];
        while (limit >= 0 && pixels.Read(piece) is > 0 and var count)
            limit -= count;
        return limit < 0;
    }

    /// <summary>
    /// Decodes RGBA images several times faster than the general decoder, as the game loads megabytes of them at startup. Null for any
    /// other format.
    /// </summary>
    public static byte[]? Decode(byte[] file, int width, int height)
    {
        var formatAt = Signature.Length + DataOffset + 2 * sizeof(int);
        if (!file.AsSpan().StartsWith(Signature) || !file.AsSpan(formatAt).StartsWith(SupportedFormat))
            return null;
        using var packed = new ZLibStream(ConcatenateData(file.AsSpan(Signature.Length)), CompressionMode.Decompress);
        var length = width * BytesPerPixel;
        var pixels = GC.AllocateUninitializedArray<byte>(height * length);
        var packedLine = new byte[1 + length];
        ReadOnlySpan<uint> above = new uint[width];
        for (var row = 0; row < height; row++)
        {
            packed.ReadExactly(packedLine);
            var colours = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(row * length, length));
            packedLine.AsSpan(1).CopyTo(MemoryMarshal.AsBytes(colours));
            Unfilter((PngFilterType)packedLine[0], colours, above);
            above = colours;
        }
        return pixels;
    }

    /// <summary>
    /// Reverses a PNG filter, which stores each channel as the difference from a prediction by neighbouring pixels. The four channels of a
    /// pixel are processed together, with 16 bits each for their sums.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Unfilter(PngFilterType type, Span<uint> line, ReadOnlySpan<uint> above)
    {
        var (before, diagonal) = (Vector128<short>.Zero, Vector128<short>.Zero);
        for (var i = 0; i < line.Length; i++)
        {
            var up = Widen(above[i]);
            var expected = type switch
            {
                PngFilterType.None => Vector128<short>.Zero,
                PngFilterType.Sub => before,
                PngFilterType.Up => up,
                PngFilterType.Average => before + up >>> 1,
                PngFilterType.Paeth => PaethPredictor(before, up, diagonal),
                _ => throw new InvalidDataException("The image is damaged or has an unsupported format."),
            };
            (before, diagonal) = (Widen(line[i]) + expected & Vector128.Create<short>(0xff), up);
            line[i] = Vector128.Narrow(before.AsUInt16(), before.AsUInt16()).AsUInt32().ToScalar();
        }
    }

    private static Vector128<short> Widen(uint pixel) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixel).AsByte()).AsInt16();

    private static Vector128<short> PaethPredictor(Vector128<short> before, Vector128<short> up, Vector128<short> diagonal)
    {
        var (toBefore, toUp) = (Vector128.Abs(up - diagonal), Vector128.Abs(before - diagonal));
        var toDiagonal = Vector128.Abs(before + up - diagonal - diagonal);
        var isBefore = Vector128.LessThanOrEqual(toBefore, Vector128.Min(toUp, toDiagonal));
        return Vector128.ConditionalSelect(isBefore, before,
            Vector128.ConditionalSelect(Vector128.LessThanOrEqual(toUp, toDiagonal), up, diagonal));
    }

    private static MemoryStream ConcatenateData(ReadOnlySpan<byte> chunks)
    {
        var packed = new MemoryStream();
        while (chunks.Length >= ChunkOverhead && !chunks[TypeOffset..].StartsWith("IEND"u8))
        {
            var length = BinaryPrimitives.ReadUInt32BigEndian(chunks);
            // Reject "CgBI": the general decoder would decompress such a file differently from this measurement.
            if (length > chunks.Length - ChunkOverhead || chunks[TypeOffset..].StartsWith("CgBI"u8))
                throw new InvalidDataException("The image is damaged or has an unsupported format.");
            if (chunks[TypeOffset..].StartsWith("IDAT"u8))
                packed.Write(chunks.Slice(DataOffset, (int)length));
            chunks = chunks[(ChunkOverhead + (int)length)..];
        }
        packed.Position = 0;
        return packed;
    }
}
