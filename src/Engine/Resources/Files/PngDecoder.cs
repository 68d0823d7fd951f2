using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>The packed pixels of a PNG file. The general decoder unpacks all of them at once, however small the picture says it is.</summary>
internal static class PngDecoder
{
    /// <summary>A chunk is its length, its kind, its content and a checksum.</summary>
    private const int TypeOffset = 4, DataOffset = 8, ChunkOverhead = 12;

    private const int BytesPerPixel = 4;

    private enum PngFilter : byte { None, Sub, Up, Average, Paeth }

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>Eight bits a channel, colours with transparency, one packing, one set of filters, no interlacing.</summary>
    private static ReadOnlySpan<byte> SupportedFormat => [8, 6, 0, 0, 0];

    /// <summary>False for a file of another format.</summary>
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
    /// Reads the kind of picture that the game's own content consists of, several times as fast as the general decoder: a start reads
    /// megabytes of them. Null for any other kind.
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
            Unfilter((PngFilter)packedLine[0], colours, above);
            above = colours;
        }
        return pixels;
    }

    /// <summary>
    /// Each channel was kept as its difference to what its neighbours let expect: the pixel before, the one above, or both. The channels
    /// of a pixel are taken together, in numbers wide enough for their sums.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Unfilter(PngFilter filter, Span<uint> line, ReadOnlySpan<uint> above)
    {
        var (before, diagonal) = (Vector128<short>.Zero, Vector128<short>.Zero);
        for (var i = 0; i < line.Length; i++)
        {
            var up = Widen(above[i]);
            var expected = filter switch
            {
                PngFilter.None => Vector128<short>.Zero,
                PngFilter.Sub => before,
                PngFilter.Up => up,
                PngFilter.Average => before + up >>> 1,
                PngFilter.Paeth => PaethPredictor(before, up, diagonal),
                _ => throw new InvalidDataException("This is no picture that can be read."),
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
            // "CgBI" would have the decoder unpack in another way than is measured here.
            if (length > chunks.Length - ChunkOverhead || chunks[TypeOffset..].StartsWith("CgBI"u8))
                throw new InvalidDataException("This is no picture that can be read.");
            if (chunks[TypeOffset..].StartsWith("IDAT"u8))
                packed.Write(chunks.Slice(DataOffset, (int)length));
            chunks = chunks[(ChunkOverhead + (int)length)..];
        }
        packed.Position = 0;
        return packed;
    }
}
