using static StbTrueTypeSharp.StbTrueType;

namespace Engine;

/// <summary>One font file, TrueType or OpenType; of a collection its first font.</summary>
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
        info = offset < 0 ? throw new InvalidDataException("This is no font file.") : CreateFont(file, offset);
        unit = stbtt_ScaleForMappingEmToPixels(info, 1f);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        (Ascent, LineHeight) = (ascent * unit, (ascent - descent + gap) * unit);
    }

    private FontFace(FontFace other, Dictionary<int, int> glyphs) =>
        (info, unit, this.glyphs, Weight, Ascent, LineHeight) = (other.info, other.unit, glyphs, other.Weight, other.Ascent, other.LineHeight);

    /// <summary>How much thicker the strokes are drawn than in the file, as a part of the size.</summary>
    public float Weight { get; private init; }

    internal float Ascent { get; }

    internal float LineHeight { get; }

    /// <summary>The same letters with thicker strokes, for scripts that have no bold file.</summary>
    public FontFace WithWeight(float weight) => new(this, glyphs) { Weight = weight };

    /// <summary>The same font as if it lacked these letters.</summary>
    public FontFace Without(string characters) => new(this, characters.ToDictionary(character => (int)character, _ => 0));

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
    /// Draws a letter <paramref name="size"/> pixels high, moved right by a part of a pixel, with an edge of
    /// <paramref name="outline"/> pixels around it. Its corner is counted from the point where it stands on its line.
    /// </summary>
    internal GlyphImage Rasterize(int glyph, float size, float shift, float outline)
    {
        var scale = unit * size;
        var bolder = Weight * size / 2f;
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, scale, scale, shift, 0f, &left, &top, &right, &bottom);
        if (right <= left || bottom <= top)
            return default;
        var edge = (int)MathF.Ceiling(outline + bolder) + 1;
        var (width, height) = (right - left + 2 * edge, bottom - top + 2 * edge);
        var ink = new byte[width * height];
        AddCoverage(ink, width, glyph, scale, left - edge, top - edge, shift, 0f);
        for (var i = 0; i < 8 && bolder > 0f; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4f);
            AddCoverage(ink, width, glyph, scale, left - edge, top - edge, shift + cos * bolder, sin * bolder);
        }
        return new GlyphImage(left - edge, top - edge, width, height, outline > 0f ? Thicken(ink, width, height, outline) : ink);
    }

    /// <summary>Adds the letter, moved by parts of a pixel, to what is drawn already.</summary>
    private void AddCoverage(byte[] ink, int width, int glyph, float scale, int originX, int originY, float shiftX, float shiftY)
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
                ref var pixel = ref ink[(top - originY + y) * width + left - originX + x];
                pixel = Math.Max(pixel, print[y * wide + x]);
            }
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
