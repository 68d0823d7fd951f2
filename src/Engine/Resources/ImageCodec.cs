using System.Runtime.InteropServices;
using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Engine;

/// <summary>Reads PNG and JPEG images, and writes PNG.</summary>
public static class ImageCodec
{
    /// <summary>
    /// Maximum number of pixels of an image. Images may come from servers, and a file of a few kilobytes can claim any size.
    /// </summary>
    private const long MaxPixels = 4096 * 4096;

    /// <summary>
    /// Maximum number of unpacked bytes per pixel of a PNG file: four channels of 16 bits, plus the filter byte of a row that is only one
    /// pixel wide.
    /// </summary>
    private const int MaxBytesPerPixel = 9;

    /// <summary>Decodes a PNG or JPEG file to a texture.</summary>
    /// <exception cref="InvalidDataException">The data is not a valid image, or the image is too large.</exception>
    public static Texture Decode(byte[] bytes)
    {
        try
        {
            var size = ImageInfo.FromStream(new MemoryStream(bytes)) ?? throw new FormatException("The image has no size.");
            if ((long)size.Width * Math.Abs((long)size.Height) > MaxPixels)
                throw new InvalidDataException($"The image is too large: {size.Width} × {size.Height} pixels.");
            if (PngDecoder.Decode(bytes, size.Width, size.Height) is { } pixels)
                return new Texture(size.Width, size.Height, pixels);
            var image = ImageResult.FromMemory(bytes, ColorComponents.RedGreenBlueAlpha);
            return new Texture(image.Width, image.Height, image.Data);
        }
        catch (Exception exception) when (exception is not (OutOfMemoryException or InvalidDataException))
        {
            throw new InvalidDataException("The image is damaged or has an unsupported format.", exception);
        }
    }

    /// <summary>
    /// Like <see cref="Decode"/>, for files from untrusted sources: first rejects PNG files that would decompress to far more data than an
    /// image can have. Slightly slower.
    /// </summary>
    public static Texture DecodeUntrusted(byte[] bytes) => PngDecoder.ExceedsUnpackedSize(bytes, MaxPixels * MaxBytesPerPixel)
        ? throw new InvalidDataException("The image contains more data than the largest allowed size.")
        : Decode(bytes);

    /// <summary>
    /// Decodes a PNG or JPEG file into an existing buffer, with four bytes per pixel. For images that are decoded all the time, such as
    /// video frames. Can run on any thread.
    /// </summary>
    /// <exception cref="InvalidDataException">The data is not an image of this size.</exception>
    public static unsafe void DecodeInto(ArraySegment<byte> bytes, int width, int height, byte[] pixels)
    {
        using var file = new MemoryStream(bytes.Array!, bytes.Offset, bytes.Count, writable: false);
        if (ImageInfo.FromStream(file) is not { } info || (info.Width, info.Height) != (width, height))
            throw new InvalidDataException($"The image is not {width} × {height} pixels.");
        file.Position = 0;
        int wide, high, parts;
        var decoded = StbImage.stbi__load_and_postprocess_8bit(new StbImage.stbi__context(file), &wide, &high, &parts, 4);
        if (decoded is null)
            throw new InvalidDataException("The image is damaged.");
        new ReadOnlySpan<byte>(decoded, wide * high * 4).CopyTo(pixels);
        Marshal.FreeHGlobal((nint)decoded);
    }

    public static byte[] EncodePng(Texture texture)
    {
        using var file = new MemoryStream();
        const StbImageWriteSharp.ColorComponents Rgba = StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha;
        new ImageWriter().WritePng(texture.Pixels, texture.Width, texture.Height, Rgba, file);
        return file.ToArray();
    }

    internal static Asset[] Read(BundledAssetFile file)
    {
        var texture = Decode(file.Bytes);
        return [texture, new Sprite(texture, 0, 0, texture.Width, texture.Height)];
    }
}
