using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>The packed pixels of a PNG file. The decoder unpacks all of them at once, however small the picture says it is.</summary>
internal static class PngData
{
    /// <summary>A chunk is its length, its kind, its content and a checksum.</summary>
    private const int KindAt = 4, ContentAt = 8, Framing = 12;

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>False for a file of another format.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static bool UnpacksToMoreThan(byte[] file, long limit)
    {
        if (!file.AsSpan().StartsWith(Signature))
            return false;
        using var pixels = new ZLibStream(Packed(file.AsSpan(Signature.Length)), CompressionMode.Decompress);
        var piece = new byte[1 << 16];
        while (limit >= 0 && pixels.Read(piece) is > 0 and var count)
            limit -= count;
        return limit < 0;
    }

    private static MemoryStream Packed(ReadOnlySpan<byte> chunks)
    {
        var packed = new MemoryStream();
        while (chunks.Length >= Framing && !chunks[KindAt..].StartsWith("IEND"u8))
        {
            var length = BinaryPrimitives.ReadUInt32BigEndian(chunks);
            // "CgBI" would have the decoder unpack in another way than is measured here.
            if (length > chunks.Length - Framing || chunks[KindAt..].StartsWith("CgBI"u8))
                throw new InvalidDataException("This is no picture that can be read.");
            if (chunks[KindAt..].StartsWith("IDAT"u8))
                packed.Write(chunks.Slice(ContentAt, (int)length));
            chunks = chunks[(Framing + (int)length)..];
        }
        packed.Position = 0;
        return packed;
    }
}
