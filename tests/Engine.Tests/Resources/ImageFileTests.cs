/*
 * Compares ImageCodec with StbImageSharp on PNG files built by hand, and checks that broken pixel
 * data is rejected. The test fills the raw lines, Png compresses them and wraps them in chunks,
 * and Chunk and Number write the binary layout.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Engine;
using StbImageSharp;
using Xunit;

public sealed class ImageFileTests
{
    /// <summary>
    /// Any bytes form a valid image, so random data for each of the five filters shows whether they are decoded correctly.
    /// </summary>
    [Theory]
    [InlineData(1), InlineData(7)]
    public void Fast_PNG_decoding_matches_the_general_decoder(int width)
    {
        const int height = 25;
        // Each line is one filter byte followed by four bytes per pixel, so a width of 7 gives 29
        // bytes. A width of 1 covers lines in which no pixel has a left neighbour.
        var lines = new byte[height * (1 + width * 4)];
        new Random(width).NextBytes(lines);
        for (var line = 0; line < height; line++)
            lines[line * (1 + width * 4)] = (byte)(line % 5);
        var file = Png(width, height, lines);
        Assert.Equal(ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha).Data, ImageCodec.Decode(file).Pixels);

        Assert.Throws<InvalidDataException>(() => ImageCodec.Decode(Png(width, height, lines[..^1])));
        // PNG defines no filter 5.
        lines[0] = 5;
        Assert.Throws<InvalidDataException>(() => ImageCodec.Decode(Png(width, height, lines)));
    }

    private static byte[] Png(int width, int height, byte[] lines)
    {
        var packed = new MemoryStream();
        // The packer must be disposed before ToArray, as only then is the end of the compressed
        // data written.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            packer.Write(lines);
        return
        [
            0x89, .. "PNG\r\n"u8, 0x1A, 0x0A, .. Chunk("IHDR"u8, [.. Number(width), .. Number(height), 8, 6, 0, 0, 0]),
            .. Chunk("IDAT"u8, packed.ToArray()), .. Chunk("IEND"u8, []),
        ];
    }

    /// <summary>Leaves the checksum empty, since the decoder ignores it.</summary>
    private static byte[] Chunk(ReadOnlySpan<byte> kind, byte[] content) => [.. Number(content.Length), .. kind, .. content, 0, 0, 0, 0];

    private static byte[] Number(int value)
    {
        var bytes = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32BigEndian(bytes, value);
        return bytes;
    }
}
