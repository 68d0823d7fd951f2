using System.Numerics;

namespace Engine;

public enum UiAlign { Left, Centre, Right, Top = Left, Middle = Centre, Bottom = Right }

/// <summary>Text in one font and colour. Its colour is <see cref="UiObject.Color"/>.</summary>
public class UiText : UiObject
{
    private const float MinFontSize = 10f;

    private readonly TextLayout layout = new();
    private string text = "";
    private TextLayoutKey layoutKey;
    private float shownSize;

    public UiText() => Touchable = false;

    public override string Text
    {
        get => text;
        set
        {
            text = value ?? ""; // scripts may have none
            if (Grows)
                UpdateLayout();
        }
    }

    /// <summary>The family, as the package names it.</summary>
    public string Font { get; set; } = "";

    public float FontSize { get; set; } = 28f;

    public UiAlign AlignX { get; set; }

    public UiAlign AlignY { get; set; }

    /// <summary>Added between two lines.</summary>
    public float LineGap { get; set; }

    /// <summary>Width of the line around the letters; 0 for none.</summary>
    public float Outline { get; set; }

    /// <summary>The colour of the outline and of the shadow.</summary>
    public Color OutlineColor { get; set; } = Color.Black;

    /// <summary>How far a shadow lies to the right of the letters and below them; none when both are 0.</summary>
    public float ShadowX { get; set; }

    public float ShadowY { get; set; }

    /// <summary>Breaks lines that are longer than the object is wide.</summary>
    public bool Wraps { get; set; }

    /// <summary>Makes the letters smaller until the text fits.</summary>
    public bool Shrinks { get; set; }

    /// <summary>Gives the object the size of its text; one that wraps keeps its width.</summary>
    public bool Grows { get; set; }

    public float TextWidth
    {
        get
        {
            UpdateLayout();
            return layout.Width;
        }
    }

    public float TextHeight
    {
        get
        {
            var font = UpdateLayout();
            return font is null ? 0f : HeightOf(font);
        }
    }

    /// <summary>What is drawn; a password field says something else than its text.</summary>
    private protected virtual string ShownText => text;

    protected internal override void OnDraw(UiDrawContext context)
    {
        if (UpdateLayout() is not { } font || layout.Glyphs.Count == 0)
            return;
        if (ShadowX != 0f || ShadowY != 0f)
            DrawGlyphs(context, font, new Vector2(ShadowX, ShadowY), Outline, OutlineColor);
        if (Outline > 0f)
            DrawGlyphs(context, font, Vector2.Zero, Outline, OutlineColor);
        DrawGlyphs(context, font, Vector2.Zero, 0f, Color.White);
    }

    /// <summary>Where a letter stands: its left edge and the top of its line.</summary>
    private protected Vector2 PositionOf(int index)
    {
        if (UpdateLayout() is not { } font)
            return Vector2.Zero;
        var line = Math.Max(0, layout.Lines.Count - 1);
        while (line > 0 && layout.Lines[line].First > index)
            line--;
        var x = index < layout.Glyphs.Count ? layout.Glyphs[index].X : layout.Lines[line].Width;
        return LineStart(line, font) + new Vector2(x, 0f);
    }

    private Vector2 LineStart(int line, Font font)
    {
        var top = Share(AlignY, Height - HeightOf(font)) + line * (font.LineHeight * shownSize + LineGap);
        return new Vector2(Share(AlignX, Width - layout.Lines[line].Width), top);

        static float Share(UiAlign align, float room) => room * (int)align / 2f;
    }

    private void DrawGlyphs(UiDrawContext context, Font font, Vector2 offset, float outline, Color color)
    {
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            var start = LineStart(i, font) + offset + new Vector2(0f, font.Ascent * shownSize);
            for (var g = line.First; g < line.First + line.Count; g++)
            {
                var glyph = layout.Glyphs[g];
                context.Glyph(glyph.Face, glyph.Glyph, start + new Vector2(glyph.X, 0f), shownSize, outline, color);
            }
        }
    }

    /// <summary>Places the letters if anything that decides on them has changed. Answers the font, or null when there is none.</summary>
    private Font? UpdateLayout()
    {
        var fonts = Game.Current.Ui.Fonts;
        var wanted = new TextLayoutKey(ShownText, Font, fonts.Version, FontSize, LineGap, Width, Height, Wraps, Shrinks, Grows);
        var font = fonts.Find(Font);
        if (layoutKey == wanted || font is null)
            return font;
        shownSize = FontSize;
        Place(font);
        while (Shrinks && shownSize > MinFontSize && !Fits(font))
        {
            shownSize = Math.Max(MinFontSize, shownSize * 0.94f);
            Place(font);
        }
        if (Grows)
            ResizeAnchored(Wraps ? Width : layout.Width, HeightOf(font));
        layoutKey = wanted with { Width = Width, Height = Height };
        return font;
    }

    private void Place(Font font) => layout.Set(ShownText, font, shownSize, Wraps ? Width : null);

    private bool Fits(Font font) =>
        layout.Width <= Width + 0.5f && !layout.SplitsWords && (!Wraps || HeightOf(font) <= Height + 0.5f);

    private float HeightOf(Font font) => layout.Lines.Count * (font.LineHeight * shownSize + LineGap) - LineGap;

    /// <summary>All that decides on where the letters stand.</summary>
    private readonly record struct TextLayoutKey(
        string Text, string Font, int Fonts, float Size, float LineGap, float Width, float Height, bool Wraps, bool Shrinks, bool Grows);
}
