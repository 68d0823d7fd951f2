using static StbTrueTypeSharp.StbTrueType;

namespace Engine;

/// <summary>A TrueType or OpenType font file; of a collection, its first font.</summary>
public sealed unsafe class FontFace : Asset
{
    private readonly stbtt_fontinfo info;
    private readonly float unit;
    private readonly Dictionary<int, int> glyphs = [];

    public FontFace(byte[] file)
    {
        int offset;
        fixed (byte* start = file)
            offset = stbtt_GetFontOffsetForIndex(start, 0);
        info = offset < 0 ? throw new InvalidDataException("The file is not a TrueType or OpenType font.") : CreateFont(file, offset);
        unit = stbtt_ScaleForMappingEmToPixels(info, 1f);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        (Ascent, LineHeight) = (ascent * unit, (ascent - descent + gap) * unit);
    }

    private FontFace(FontFace other, Dictionary<int, int> glyphs)
    {
        info = other.info;
        unit = other.unit;
        this.glyphs = glyphs;
        Weight = other.Weight;
        Ascent = other.Ascent;
        LineHeight = other.LineHeight;
    }

    /// <summary>Extra stroke width, as a fraction of the font size.</summary>
    public float Weight { get; private init; }

    /// <summary>Height of the font above the baseline, as a fraction of the font size.</summary>
    internal float Ascent { get; }

    internal float LineHeight { get; }

    /// <summary>The same font with thicker strokes, for languages without a bold font file.</summary>
    public FontFace WithWeight(float weight) => new(this, glyphs) { Weight = weight };

    /// <summary>Returns this font without certain characters, so that the next font file of a <see cref="Font"/> supplies them.</summary>
    public FontFace Without(string characters) => new(this, characters.ToDictionary(character => (int)character, _ => 0));

    /// <summary>Glyph index of a character; 0 if the font does not have it.</summary>
    internal int GlyphOf(int codePoint)
    {
        if (!glyphs.TryGetValue(codePoint, out var glyph))
            glyphs[codePoint] = glyph = stbtt_FindGlyphIndex(info, codePoint);
        return glyph;
    }

    /// <summary>
    /// Returns the horizontal distance from a glyph to the one that follows it, with kerning, as a fraction of the font size.
    /// </summary>
    internal float Advance(int glyph, int next)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return (advance + (next > 0 ? stbtt_GetGlyphKernAdvance(info, glyph, next) : 0)) * unit + Weight / 2f;
    }

    /// <summary>
    /// Draws a glyph into a new image. Font size and outline width are in pixels; the glyph is shifted right by a fraction of a pixel. The
    /// position of the image is relative to the glyph's origin on the baseline.
    /// </summary>
    internal GlyphImage Rasterize(int glyph, float size, float shift, float outline)
    {
        var scale = unit * size;
        var extraStroke = Weight * size / 2f;
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, scale, scale, shift, 0f, &left, &top, &right, &bottom);
        if (right <= left || bottom <= top)
            return default;
        var edge = (int)MathF.Ceiling(outline + extraStroke) + 1;
        var (width, height) = (right - left + 2 * edge, bottom - top + 2 * edge);
        var coverage = new byte[width * height];
        AddCoverage(coverage, width, glyph, scale, left - edge, top - edge, shift, 0f);
        for (var i = 0; i < 8 && extraStroke > 0f; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4f);
            AddCoverage(coverage, width, glyph, scale, left - edge, top - edge, shift + cos * extraStroke, sin * extraStroke);
        }
        return new GlyphImage(left - edge, top - edge, width, height, outline > 0f ? Thicken(coverage, width, height, outline) : coverage);
    }

    /// <summary>
    /// Draws a glyph into a coverage image, shifted by fractions of a pixel. Each pixel keeps the higher of its old and new values.
    /// </summary>
    private void AddCoverage(byte[] coverage, int width, int glyph, float scale, int originX, int originY, float shiftX, float shiftY)
    {
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, scale, scale, shiftX, shiftY, &left, &top, &right, &bottom);
        var (wide, high) = (right - left, bottom - top);
        var print = new byte[wide * high];
        fixed (byte* start = print)
            stbtt_MakeGlyphBitmapSubpixel(info, start, wide, high, wide, scale, scale, shiftX, shiftY, glyph);
        for (var y = 0; y < high; y++)
            for (var x = 0; x < wide; x++)
            {
                ref var pixel = ref coverage[(top - originY + y) * width + left - originX + x];
                pixel = Math.Max(pixel, print[y * wide + x]);
            }
    }

    /// <summary>
    /// Returns the image of a glyph with all shapes expanded by a distance in pixels, for outlines. Each pixel gets the highest value
    /// within this distance, fading out over the last pixel.
    /// </summary>
    private static byte[] Thicken(byte[] coverage, int width, int height, float distance)
    {
        var reach = (int)MathF.Ceiling(distance);
        var thick = new byte[coverage.Length];
        for (var dy = -reach; dy <= reach; dy++)
            for (var dx = -reach; dx <= reach; dx++)
            {
                var strength = Math.Clamp(distance + 1f - MathF.Sqrt(dx * dx + dy * dy), 0f, 1f);
                if (strength > 0f)
                    Spread(dx, dy, (int)(strength * 256f));
            }
        return thick;

        void Spread(int dx, int dy, int strength)
        {
            for (var y = Math.Max(0, dy); y < Math.Min(height, height + dy); y++)
                for (var x = Math.Max(0, dx); x < Math.Min(width, width + dx); x++)
                {
                    var from = (byte)(coverage[(y - dy) * width + x - dx] * strength >> 8);
                    if (from > thick[y * width + x])
                        thick[y * width + x] = from;
                }
        }
    }
}

/// <summary>Image of a glyph: coverage, one byte per pixel, and the position of its upper left corner.</summary>
internal readonly record struct GlyphImage(int Left, int Top, int Width, int Height, byte[] Coverage);
