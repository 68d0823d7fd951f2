using StbTrueTypeSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine;

/// <summary>
/// One font file, TrueType or OpenType; of a collection its first font. <paramref name="weight"/> makes the strokes thicker by that
/// part of the size, for scripts that have no bold file.
/// </summary>
public sealed unsafe class FontFace
{
    private readonly stbtt_fontinfo info;
    private readonly float unit;
    private readonly Dictionary<int, int> glyphs = [];

    public FontFace(byte[] file, float weight = 0f)
    {
        Weight = weight;
        int offset;
        fixed (byte* start = file)
            offset = stbtt_GetFontOffsetForIndex(start, 0);
        info = offset < 0 ? throw new InvalidDataException("This is no font file.") : CreateFont(file, offset);
        unit = stbtt_ScaleForMappingEmToPixels(info, 1f);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        (Ascent, LineHeight) = (ascent * unit, (ascent - descent + gap) * unit);
    }

    public float Weight { get; }

    internal float Ascent { get; }

    internal float LineHeight { get; }

    /// <summary>The number of a letter's picture; 0 when the font has none.</summary>
    internal int GlyphOf(int letter)
    {
        if (!glyphs.TryGetValue(letter, out var glyph))
            glyphs[letter] = glyph = stbtt_FindGlyphIndex(info, letter);
        return glyph;
    }

    /// <summary>How far the next letter stands from this one, for a size of 1.</summary>
    internal float Advance(int glyph, int next)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return (advance + (next > 0 ? stbtt_GetGlyphKernAdvance(info, glyph, next) : 0)) * unit + Weight / 2f;
    }

    /// <summary>
    /// Draws a letter <paramref name="size"/> pixels high, moved right by a part of a pixel, with strokes thickened by
    /// <paramref name="grow"/> pixels on each side. Its corner is counted from the point where it stands on its line.
    /// </summary>
    internal GlyphImage Draw(int glyph, float size, float shift, float grow)
    {
        var scale = unit * size;
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, scale, scale, shift, 0f, &left, &top, &right, &bottom);
        if (right <= left || bottom <= top)
            return default;
        var edge = (int)MathF.Ceiling(grow);
        var (width, height) = (right - left + 2 * edge, bottom - top + 2 * edge);
        var ink = new byte[width * height];
        fixed (byte* start = &ink[edge * width + edge])
            stbtt_MakeGlyphBitmapSubpixel(info, start, right - left, bottom - top, width, scale, scale, shift, 0f, glyph);
        return new GlyphImage(left - edge, top - edge, width, height, grow > 0f ? Thicken(ink, width, height, grow) : ink);
    }

    /// <summary>Each pixel takes the most ink within <paramref name="grow"/> pixels, fading over the last one.</summary>
    private static byte[] Thicken(byte[] ink, int width, int height, float grow)
    {
        var reach = (int)MathF.Ceiling(grow);
        var thick = new byte[ink.Length];
        for (var dy = -reach; dy <= reach; dy++)
            for (var dx = -reach; dx <= reach; dx++)
            {
                var strength = Math.Clamp(grow + 1f - MathF.Sqrt(dx * dx + dy * dy), 0f, 1f);
                if (strength > 0f)
                    Spread(dx, dy, (int)(strength * 256f));
            }
        return thick;

        void Spread(int dx, int dy, int strength)
        {
            for (var y = Math.Max(0, dy); y < Math.Min(height, height + dy); y++)
                for (var x = Math.Max(0, dx); x < Math.Min(width, width + dx); x++)
                {
                    var from = (byte)(ink[(y - dy) * width + x - dx] * strength >> 8);
                    if (from > thick[y * width + x])
                        thick[y * width + x] = from;
                }
        }
    }
}

/// <summary>A letter as coverage, one byte per pixel, and where its upper left corner lies.</summary>
internal readonly record struct GlyphImage(int Left, int Top, int Width, int Height, byte[] Ink);
