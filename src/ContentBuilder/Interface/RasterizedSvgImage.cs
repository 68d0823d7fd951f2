using System.Xml.Linq;
using Engine;
using SkiaSharp;
using Svg.Model;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace ContentBuilder;

/// <summary>
/// An image rendered from an SVG file with the colours of the palette. Its attribute "data-slice" gives the borders that keep their size
/// when it is stretched: one number, or four for left, top, right and bottom. "data-outline" adds a dark outline of that width.
/// </summary>
/// <param name="Location">The path of the file, for error messages.</param>
internal sealed record RasterizedSvgImage(string Location, string Name, string Slice, SKBitmap Pixels)
{
    /// <summary>File name of the font for texts in SVG images, such as the game's name.</summary>
    private const string TitleFont = "LinLibertine_RB.otf";

    public static RasterizedSvgImage Read(SourceFile file, string name, string palette)
    {
        var root = file.ReadXml();
        using var svg = new SKSvg();
        if (InstalledFontFiles.Find(TitleFont) is { } font)
            svg.Settings.TypefaceProviders?.Insert(0, new CustomTypefaceProvider(font));
        using var stream = new MemoryStream(file.Read());
        if (svg.Load(stream, new SvgParameters(null, palette)) is not { } drawing)
            throw root.Error("this SVG image has no visible content");
        var (width, height) = ((int)MathF.Ceiling(drawing.CullRect.Width), (int)MathF.Ceiling(drawing.CullRect.Height));
        var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        if (root.Attribute("data-outline") is { } outline)
            DrawOutline(canvas, drawing, (float)outline);
        canvas.DrawPicture(drawing);
        return new RasterizedSvgImage(file.DisplayPath, name, SliceOf(root), pixels);
    }

    public static string SliceOf(XElement root) => root.Attribute("data-slice")?.Value ?? "0";

    public byte[] ToPng()
    {
        using var png = Pixels.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void DrawOutline(SKCanvas canvas, SKPicture drawing, float width)
    {
        using var paint = IconOutlineDrawer.CreatePaint(width);
        canvas.SaveLayer(paint);
        canvas.DrawPicture(drawing);
        canvas.Restore();
    }
}
