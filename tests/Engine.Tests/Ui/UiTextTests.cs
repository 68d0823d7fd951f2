/*
 * Checks line breaking, shrinking and font fallback by looking at the glyph quads that a frame
 * draws and at the measured text width. Each test puts texts on an otherwise empty screen, so the
 * vertices in the draw list belong to them alone. The font files are read from fixed system paths
 * and must be installed.
 */
using Xunit;

namespace Engine.Tests;

public class UiTextTests
{
    /// <summary>
    /// A width of 112 holds four Chinese characters of size 28. In the third case a comma would
    /// start the second line, so the character before it moves down as well.
    /// </summary>
    [Theory]
    [InlineData("The keep stands, and the king waits for you", 300f, "Thekeepstands,and|thekingwaitsforyou")]
    [InlineData("勇士们，攻打铁城堡！", 112f, "勇士们，|攻打铁城|堡！")]
    [InlineData("勇士们来，攻打", 112f, "勇士们|来，攻打")]
    [InlineData("one\ntwo", 300f, "one|two")]
    [InlineData("Moonwood Archers", 100f, "Moonwood|Archers")]
    public void Lines_wrap_between_words_and_never_before_closing_punctuation(string text, float width, string lines)
    {
        using var screen = new UiScreen("");
        screen.Root.Add(new UiText { Text = text, FontSize = 28, Wraps = true, Shrinks = true, Width = width, Height = 200f });
        screen.Frame();
        Assert.Equal(lines, LinesDrawn(screen.Drawn, text));
    }

    [Fact]
    public void Shrinking_text_fits_and_is_pixel_aligned()
    {
        using var screen = new UiScreen("");
        var text = new UiText { Text = "-250 攻打铁城堡", FontSize = 60, Shrinks = true, AlignX = UiAxisAlignment.Right };
        text.SetSize(200, 60);
        text.SetPosition(10.3f, 20.7f);
        screen.Root.Add(text);
        screen.Frame();
        // Five Chinese characters of size 60 alone need about 300, so the text has to shrink to
        // fit into 200.
        Assert.InRange(text.TextWidth, 150f, 200.5f);
        Assert.All(screen.Drawn.Vertices,
            v => Assert.Equal((MathF.Round(v.Position.X), MathF.Round(v.Position.Y)), (v.Position.X, v.Position.Y)));
        // The right edge of the box is at 10.3 + 200 = 210.3, which right-aligned glyphs must come
        // close to.
        Assert.InRange(screen.Drawn.Vertices.Max(v => v.Position.X), 195f, 213f);
    }

    [Fact]
    public void Fonts_can_exclude_glyphs_in_favor_of_the_next()
    {
        using var screen = new UiScreen("");
        var wide = new FontFace(File.ReadAllBytes("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"));
        var narrow = new FontFace(File.ReadAllBytes("/usr/share/fonts/opentype/linux-libertine/LinBiolinum_R.otf"));
        screen.Root.Fonts.Register(new Font(wide.Without("’"), narrow), "Mixed");
        Assert.True(WidthOf("’", "Mixed") < WidthOf("’", "Body") / 2f);
        // Only the excluded glyph may come from the second face; other letters still use the
        // first.
        Assert.Equal(WidthOf("a", "Body"), WidthOf("a", "Mixed"));

        float WidthOf(string letter, string family)
        {
            var text = new UiText { Text = letter, Font = family, FontSize = 40 };
            screen.Root.Add(text);
            screen.Frame();
            return text.TextWidth;
        }
    }

    /// <summary>The visible characters in drawing order, with "|" at the start of each new line.</summary>
    private static string LinesDrawn(UiDrawList drawn, string text)
    {
        // Pairs each visible character with its quad and takes a step back in x as a new line.
        // This needs one quad per character, in text order, and at least two visible characters on
        // each line but the last.
        var (lines, before) = ("", float.MinValue);
        foreach (var (character, x) in text.Where(c => !char.IsWhiteSpace(c))
            .Zip(drawn.Vertices.Chunk(4).Select(quad => quad[0].Position.X)))
        {
            lines += x < before ? $"|{character}" : character;
            before = x;
        }
        return lines;
    }
}
