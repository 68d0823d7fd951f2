using SkiaSharp;

namespace ContentBuilder;

/// <summary>The dark line around all icons.</summary>
internal static class IconOutline
{
    /// <summary>What is drawn with it is all dark, and wider by so many pixels on every side.</summary>
    public static SKPaint Paint(float width)
    {
        using var dark = SKColorFilter.CreateBlendMode(new SKColor(16, 18, 27), SKBlendMode.SrcIn);
        using var wide = SKImageFilter.CreateDilate(width, width);
        return new SKPaint { ImageFilter = SKImageFilter.CreateColorFilter(dark, wide) };
    }
}
