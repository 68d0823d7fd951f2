using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Renders a figure from the waist up, with the dark outline of icons.</summary>
internal static class PortraitRenderer
{
    private const int Size = 256;
    private const int Outline = 3;

    /// <summary>How many times larger, in each direction, the portrait is rendered before it is scaled down to smooth its edges.</summary>
    private const int SupersamplingFactor = 3;
    private const int PixelSize = Size * SupersamplingFactor;

    /// <summary>The fraction of a figure's height that its portrait shows, from the top.</summary>
    private const float VisibleFraction = 0.68f;

    /// <summary>
    /// The maximum ratio of length to height of a figure that is shown from the waist up. Longer figures are beasts with low heads, and are
    /// shown whole.
    /// </summary>
    private const float MaxLengthPerHeight = 1.05f;

    private static readonly Vector3 Light = Vector3.Normalize(new Vector3(-0.45f, 0.75f, 0.6f));
    private static readonly Quaternion View = RotationMath.FromEuler(new Vector3(6f, 26f, 0f));

    public static byte[] Draw(FigureDefinition figure, Color team)
    {
        var triangles = figure.Nodes
            .SelectMany(n => n.Parts.SelectMany(p => ToViewSpace(n, p).Chunk(3).Select(t => (Corners: t, Color: ColorOf(figure, p, team)))))
            .ToArray();
        var points = triangles.SelectMany(t => t.Corners).ToArray();
        var (low, high) = (points.Min(p => p.Y), points.Max(p => p.Y));
        var (middle, width) = HorizontalExtent(points);
        var head = HorizontalExtent([.. points.Where(p => p.Y > high - (high - low) * VisibleFraction / 2f)]);
        // If the highest part is far to one side, it is a flag and not the head. Such figures are also shown whole.
        var isWhole = points.Max(p => p.Z) - points.Min(p => p.Z) > (high - low) * MaxLengthPerHeight
            || MathF.Abs(head.Middle - middle) > head.Width / 2f;
        var span = isWhole ? Math.Max(high - low, width) : (high - low) * VisibleFraction;
        middle = isWhole ? middle : head.Middle;
        var zoom = PixelSize * 0.94f / span;

        var (pixels, depths) = (new uint[PixelSize * PixelSize], new float[PixelSize * PixelSize]);
        foreach (var (corners, color) in triangles)
            FillTriangle([.. corners.Select(c =>
                new Vector3(PixelSize / 2f + (c.X - middle) * zoom, PixelSize * 0.04f + (high - c.Y) * zoom, c.Z + 100f))],
                Shade(corners, color), pixels, depths);
        return Downscale(pixels);
    }

    private static (float Middle, float Width) HorizontalExtent(Vector3[] points)
    {
        var (left, right) = (points.Min(p => p.X), points.Max(p => p.X));
        return ((left + right) / 2f, right - left);
    }

    /// <summary>Returns the corners of a part in view space, in the figure's rest pose. The z axis points towards the viewer.</summary>
    private static IEnumerable<Vector3> ToViewSpace(FigureNode node, FigureMeshPart part)
    {
        IEnumerable<Vector3> corners = part.Corners;
        for (var at = node; at is not null; at = at.Parent)
        {
            var placement = at.Placement;
            corners = corners.Select(placement.Apply);
        }
        return corners.Select(c => Vector3.Transform(c, View)).Select(c => c with { X = -c.X });
    }

    private static Color ColorOf(FigureDefinition figure, FigureMeshPart part, Color team)
    {
        var (color, isTeam) = figure.ColorOf(part);
        return isTeam ? color * team : color;
    }

    private static uint Shade(Vector3[] corners, Color color)
    {
        var normal = Vector3.Normalize(Vector3.Cross(corners[2] - corners[0], corners[1] - corners[0]));
        var light = 0.62f + 0.5f * Math.Max(0f, MathF.Abs(Vector3.Dot(normal, Light)));
        return (color * new Color(light, light, light)).ToRgba();
    }

    /// <summary>Draws a triangle in one colour, except where something nearer has already been drawn.</summary>
    private static void FillTriangle(Vector3[] corners, uint color, uint[] pixels, float[] depths)
    {
        var a = corners[0];
        var b = corners[1];
        var c = corners[2];
        var area = Cross(a, b, c);
        if (area == 0f)
            return;
        var (left, right) = (Math.Max(0, (int)corners.Min(p => p.X)), Math.Min(PixelSize - 1, (int)corners.Max(p => p.X)));
        var (top, bottom) = (Math.Max(0, (int)corners.Min(p => p.Y)), Math.Min(PixelSize - 1, (int)corners.Max(p => p.Y)));
        for (var y = top; y <= bottom; y++)
        {
            for (var x = left; x <= right; x++)
            {
                var point = new Vector3(x + 0.5f, y + 0.5f, 0f);
                var wa = Cross(b, c, point) / area;
                var wb = Cross(c, a, point) / area;
                var wc = Cross(a, b, point) / area;
                var depth = wa * a.Z + wb * b.Z + wc * c.Z;
                if (wa < 0f || wb < 0f || wc < 0f || depth <= depths[y * PixelSize + x])
                    continue;
                depths[y * PixelSize + x] = depth;
                pixels[y * PixelSize + x] = color;
            }
        }

        static float Cross(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
    }

    private static byte[] Downscale(uint[] pixels)
    {
        var info = new SKImageInfo(PixelSize, PixelSize, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var figure = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan()));
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888));
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        using var outline = IconOutlineDrawer.CreatePaint(Outline);
        surface.Canvas.DrawImage(figure, new SKRect(0, 0, Size, Size), smooth, outline);
        surface.Canvas.DrawImage(figure, new SKRect(0, 0, Size, Size), smooth);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
