using System.Runtime.InteropServices;
using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Engine;

/// <summary>PNG and JPEG pictures.</summary>
public static class ImageFile
{
    /// <summary>A file of a few kilobytes can claim any size, and pictures come from servers too.</summary>
    private const long MaxPixels = 4096 * 4096;

    /// <summary>Four channels of 16 bits, and in the narrowest picture a row's filter.</summary>
    private const int MaxBytesPerPixel = 9;

    /// <exception cref="InvalidDataException">The bytes are no picture, or too large a one.</exception>
    public static Texture Decode(byte[] bytes)
    {
        try
        {
            var size = ImageInfo.FromStream(new MemoryStream(bytes)) ?? throw new FormatException("It does not say its size.");
            if ((long)size.Width * Math.Abs((long)size.Height) > MaxPixels)
                throw new InvalidDataException($"A picture of {size.Width} × {size.Height} pixels is too large.");
            if (PngDecoder.Decode(bytes, size.Width, size.Height) is { } pixels)
                return new Texture(size.Width, size.Height, pixels);
            var image = ImageResult.FromMemory(bytes, ColorComponents.RedGreenBlueAlpha);
            return new Texture(image.Width, image.Height, image.Data);
        }
        catch (Exception exception) when (exception is not (OutOfMemoryException or InvalidDataException))
        {
            throw new InvalidDataException("This is no picture that can be read.", exception);
        }
    }

    /// <summary>As <see cref="Decode"/>, for a file that anybody may have made. It takes a little longer.</summary>
    public static Texture DecodeUntrusted(byte[] bytes) => PngDecoder.ExceedsUnpackedSize(bytes, MaxPixels * MaxBytesPerPixel)
        ? throw new InvalidDataException("The picture holds more data than the largest one needs.")
        : Decode(bytes);

    /// <summary>Decodes into pixels that exist already: for pictures that come by the dozen in a second. Runs on any thread.</summary>
    /// <exception cref="InvalidDataException">The bytes are no picture of this size.</exception>
    public static unsafe void DecodeInto(ArraySegment<byte> bytes, int width, int height, byte[] pixels)
    {
        using var file = new MemoryStream(bytes.Array!, bytes.Offset, bytes.Count, writable: false);
        if (ImageInfo.FromStream(file) is not { } info || (info.Width, info.Height) != (width, height))
            throw new InvalidDataException($"This is no picture of {width} × {height}.");
        file.Position = 0;
        int wide, high, parts;
        var decoded = StbImage.stbi__load_and_postprocess_8bit(new StbImage.stbi__context(file), &wide, &high, &parts, 4);
        if (decoded is null)
            throw new InvalidDataException("The picture is damaged.");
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

    internal static Asset[] Read(AssetFile file)
    {
        var texture = Decode(file.Bytes);
        return [texture, new Sprite(texture, 0, 0, texture.Width, texture.Height)];
    }
}
