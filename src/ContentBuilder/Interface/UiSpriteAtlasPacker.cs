using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Packs all images of an interface package into one texture, so that a screen needs fewer draw calls.</summary>
internal sealed class UiSpriteAtlasPacker
{
    private const int Width = 2048;

    /// <summary>
    /// The width in pixels of the border around each image, which repeats the image's edge, so that neighbours do not bleed into the image
    /// when it is scaled down.
    /// </summary>
    private const int Padding = 2;

    private readonly byte[] pixels;
    private readonly int height;

    private UiSpriteAtlasPacker(int height) => (this.height, pixels) = (height, new byte[Width * height * 4]);

    /// <summary>The area of each image in the atlas texture, in pixels, by the image's name.</summary>
    public Dictionary<string, SKRectI> Regions { get; } = [];

    public static UiSpriteAtlasPacker Pack(IEnumerable<RasterizedSvgImage> images)
    {
        var x = 0;
        var y = 0;
        var rowHeight = 0;
        var places = new List<(RasterizedSvgImage Image, int X, int Y)>();
        foreach (var image in images.OrderByDescending(p => p.Pixels.Height).ThenBy(p => p.Name, StringComparer.Ordinal))
        {
            var (wide, high) = (image.Pixels.Width + 2 * Padding, image.Pixels.Height + 2 * Padding);
            if (wide > Width)
                throw new DataFileFormatException(image.Location, 1, $"the image is wider than {Width - 2 * Padding} pixels");
            if (x + wide > Width)
            {
                x = 0;
                y += rowHeight;
                rowHeight = 0;
            }
            places.Add((image, x + Padding, y + Padding));
            (x, rowHeight) = (x + wide, Math.Max(rowHeight, high));
        }
        var packer = new UiSpriteAtlasPacker(Math.Max(1, y + rowHeight));
        foreach (var (image, left, top) in places)
            packer.Draw(image, left, top);
        return packer;
    }

    public byte[] ToPng()
    {
        using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private void Draw(RasterizedSvgImage image, int left, int top)
    {
        var (wide, high) = (image.Pixels.Width, image.Pixels.Height);
        Regions[image.Name] = SKRectI.Create(left, top, wide, high);
        var source = Unpremultiply(image.Pixels);
        for (var y = -Padding; y < high + Padding; y++)
            for (var x = -Padding; x < wide + Padding; x++)
            {
                var from = (Math.Clamp(y, 0, high - 1) * wide + Math.Clamp(x, 0, wide - 1)) * 4;
                source.AsSpan(from, 4).CopyTo(pixels.AsSpan(((top + y) * Width + left + x) * 4));
            }
    }

    /// <summary>
    /// Returns the pixels of an image with colours that are not multiplied by their alpha. Transparent pixels at an edge get a neighbour's
    /// colour, since scaling mixes them with it.
    /// </summary>
    private static byte[] Unpremultiply(SKBitmap picture)
    {
        var (wide, high) = (picture.Width, picture.Height);
        using var target = new SKBitmap(new SKImageInfo(wide, high, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var image = SKImage.FromBitmap(picture);
        image.ReadPixels(target.Info, target.GetPixels());
        var straight = target.GetPixelSpan().ToArray();
        for (var pass = 0; pass < Padding; pass++)
            BleedColors(straight, wide, high);
        return straight;
    }

    private static void BleedColors(byte[] pixels, int wide, int high)
    {
        var before = (byte[])pixels.Clone();
        for (var i = 0; i < wide * high; i++)
        {
            if (IsSet(before, i))
                continue;
            foreach (var (dx, dy) in (ReadOnlySpan<(int, int)>)[(-1, 0), (1, 0), (0, -1), (0, 1)])
            {
                var (x, y) = (i % wide + dx, i / wide + dy);
                if (x < 0 || y < 0 || x >= wide || y >= high || !IsSet(before, y * wide + x))
                    continue;
                before.AsSpan((y * wide + x) * 4, 3).CopyTo(pixels.AsSpan(i * 4));
                break;
            }
        }
    }

    private static bool IsSet(byte[] pixels, int index) => pixels.AsSpan(index * 4, 4).ContainsAnyExcept((byte)0);
}
