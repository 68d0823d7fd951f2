/*
 * Turns PNG or JPEG bytes into textures and textures back into PNG; Read passes asset files
 * through Decode, so damaged ones fail there as for direct callers.
 */
using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Engine;

/// <summary>PNG and JPEG pictures.</summary>
public static class PictureFile
{
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    public static Texture Decode(byte[] bytes)
    {
        try
        {
            // Pictures with fewer channels are expanded to four bytes per pixel, so 2 × 3 pixels
            // give 24 bytes.
            var picture = ImageResult.FromMemory(bytes, ColorComponents.RedGreenBlueAlpha);
            return new Texture(picture.Width, picture.Height, picture.Data);
        }
        catch (Exception failure) when (failure is not OutOfMemoryException)
        {
            // Callers need to catch only one type for bad bytes; lack of memory passes through
            // unchanged, as it doesn't show that the picture is damaged.
            throw new InvalidDataException("This is no picture that can be read.", failure);
        }
    }

    public static byte[] EncodePng(Texture picture)
    {
        using var file = new MemoryStream();
        const StbImageWriteSharp.ColorComponents Rgba = StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha;
        new ImageWriter().WritePng(picture.Pixels, picture.Width, picture.Height, Rgba, file);
        return file.ToArray();
    }

    internal static Asset[] Read(AssetFile file)
    {
        var texture = Decode(file.Bytes);
        // One file gives two assets: the texture, and a sprite over its full area.
        return [texture, new Sprite(texture, 0, 0, texture.Width, texture.Height)];
    }
}
