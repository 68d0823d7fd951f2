using SkiaSharp;

namespace ContentBuilder;

/// <summary>The dark outline of icons.</summary>
internal static class IconOutlineDrawer
{
    /// <summary>
    /// Returns a paint that draws everything as a dark silhouette, enlarged by <paramref name="width"/> pixels on every side.
    /// </summary>
    public static SKPaint CreatePaint(float width)
    {
        using var dark = SKColorFilter.CreateBlendMode(new SKColor(16, 18, 27), SKBlendMode.SrcIn);
        using var wide = SKImageFilter.CreateDilate(width, width);
        return new SKPaint { ImageFilter = SKImageFilter.CreateColorFilter(dark, wide) };
    }
}
