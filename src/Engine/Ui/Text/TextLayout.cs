using System.Text;

namespace Engine;

/// <summary>A glyph of a text; X is its distance from the start of the line.</summary>
internal readonly record struct PlacedGlyph(FontFace Face, int Glyph, float X, float Advance);

internal readonly record struct TextLine(int First, int Count, float Width);

/// <summary>
/// Breaks a text into lines and positions its glyphs. Uses interface units, so that lines break at the same points in windows of any size.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>Characters before which a line must not break, so that none of them begins a line.</summary>
    private const string NonStartingCharacters = "，。、；：！？）】》”’…,.;:!?)]}%";

    private readonly List<PlacedGlyph> glyphs = [];
    private readonly List<TextLine> lines = [];
    private int lineStart;
    private int breakAt;

    public IReadOnlyList<PlacedGlyph> Glyphs => glyphs;

    public IReadOnlyList<TextLine> Lines => lines;

    public float Width { get; private set; }

    /// <summary>Whether a word was longer than a line and had to be split.</summary>
    public bool SplitsWords { get; private set; }

    /// <summary>Lays out a text with lines of at most <paramref name="width"/>. If it is null, lines are not wrapped.</summary>
    public void Set(string text, Font font, float size, float? width)
    {
        glyphs.Clear();
        lines.Clear();
        lineStart = 0;
        breakAt = 0;
        Width = 0f;
        SplitsWords = false;
        var x = 0f;
        var before = ' ';
        var runes = text.EnumerateRunes().ToArray();
        for (var i = 0; i < runes.Length; i++)
        {
            var character = runes[i];
            if (character.Value == '\n')
            {
                EndLine(glyphs.Count);
                (x, before) = (0f, ' ');
                continue;
            }
            var (face, glyph) = font.Find(character.Value);
            var next = i + 1 < runes.Length ? face.GlyphOf(runes[i + 1].Value) : 0;
            var advance = face.Advance(glyph, next) * size;
            if (CanBreak(before, character))
                breakAt = glyphs.Count;
            if (x + advance > width && glyphs.Count > lineStart && character.Value != ' ')
                x = WrapLine();
            glyphs.Add(new PlacedGlyph(face, glyph, x, advance));
            x += advance;
            before = character.IsBmp ? (char)character.Value : '一';
        }
        EndLine(glyphs.Count);
    }

    /// <summary>
    /// Whether a line may break between two characters: after spaces and hyphens, and before and after any Chinese character, but never
    /// before a space or one of the <see cref="NonStartingCharacters"/>.
    /// </summary>
    private static bool CanBreak(char before, Rune next)
    {
        if (next.IsBmp && (next.Value == ' ' || NonStartingCharacters.Contains((char)next.Value)))
            return false;
        return before is ' ' or '-' || before >= 0x2e80 || next.Value >= 0x2e80;
    }

    /// <summary>
    /// Ends the current line at the last possible break, and moves the glyphs behind it to a new line. Returns the x position at which the
    /// new line continues.
    /// </summary>
    private float WrapLine()
    {
        var end = breakAt > lineStart ? breakAt : glyphs.Count;
        SplitsWords |= breakAt <= lineStart;
        EndLine(end);
        if (end == glyphs.Count)
            return 0f;
        var shift = glyphs[end].X;
        for (var i = end; i < glyphs.Count; i++)
            glyphs[i] = glyphs[i] with { X = glyphs[i].X - shift };
        return glyphs[^1].X + glyphs[^1].Advance;
    }

    private void EndLine(int end)
    {
        var width = end > lineStart ? glyphs[end - 1].X + glyphs[end - 1].Advance : 0f;
        lines.Add(new TextLine(lineStart, end - lineStart, width));
        Width = Math.Max(Width, width);
        (lineStart, breakAt) = (end, end);
    }
}
