using System.Numerics;

namespace Engine;

public enum UiAxisAlignment { Left, Centre, Right, Top = Left, Middle = Centre, Bottom = Right }

/// <summary>Displays text in one font and colour, which is <see cref="UiObject.Color"/>.</summary>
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
            text = value ?? ""; // scripts may pass nil
            if (Grows)
                UpdateLayout();
        }
    }

    /// <summary>Name of the font family.</summary>
    public string Font { get; set; } = "";

    public float FontSize { get; set; } = 28f;

    public UiAxisAlignment AlignX { get; set; }

    public UiAxisAlignment AlignY { get; set; }

    /// <summary>Additional space between lines, in interface units.</summary>
    public float LineGap { get; set; }

    /// <summary>Width of the outline around the glyphs, in interface units; 0 for none.</summary>
    public float Outline { get; set; }

    /// <summary>Colour of outline and shadow.</summary>
    public Color OutlineColor { get; set; } = Color.Black;

    /// <summary>
    /// Offset of the shadow to the right, in interface units; <see cref="ShadowY"/> is the offset down. There is no shadow if both are 0.
    /// </summary>
    public float ShadowX { get; set; }

    public float ShadowY { get; set; }

    /// <summary>Whether lines that are longer than the width of the object are wrapped.</summary>
    public bool Wraps { get; set; }

    /// <summary>
    /// Whether the font size is reduced, but not below 10, until the text fits
    /// into the object's width and, with <see cref="Wraps"/>, also its height.
    /// </summary>
    public bool Shrinks { get; set; }

    /// <summary>Whether the object is resized to fit the text; with <see cref="Wraps"/> only its height changes.</summary>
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

    /// <summary>
    /// The characters that are actually displayed. They differ from <see cref="Text"/> in a password field, and in an
    /// empty field with a placeholder.
    /// </summary>
    private protected virtual string ShownText => text;

    protected internal override void OnDraw(UiPainter painter)
    {
        if (UpdateLayout() is not { } font || layout.Glyphs.Count == 0)
            return;
        if (ShadowX != 0f || ShadowY != 0f)
            DrawGlyphs(painter, font, new Vector2(ShadowX, ShadowY), Outline, OutlineColor);
        if (Outline > 0f)
            DrawGlyphs(painter, font, Vector2.Zero, Outline, OutlineColor);
        DrawGlyphs(painter, font, Vector2.Zero, 0f, Color.White);
    }

    /// <summary>Returns the position in the object of the character at an index: its left edge and the top of its line.</summary>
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
        var top = AlignmentOffset(AlignY, Height - HeightOf(font)) + line * (font.LineHeight * shownSize + LineGap);
        return new Vector2(AlignmentOffset(AlignX, Width - layout.Lines[line].Width), top);

        static float AlignmentOffset(UiAxisAlignment alignment, float room) => room * (int)alignment / 2f;
    }

    private void DrawGlyphs(UiPainter painter, Font font, Vector2 offset, float outline, Color color)
    {
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            var start = LineStart(i, font) + offset + new Vector2(0f, font.Ascent * shownSize);
            for (var g = line.First; g < line.First + line.Count; g++)
            {
                var glyph = layout.Glyphs[g];
                painter.Glyph(glyph.Face, glyph.Glyph, start + new Vector2(glyph.X, 0f), shownSize, outline, color);
            }
        }
    }

    /// <summary>
    /// Recalculates the layout if the text, its settings or the object's size have changed, and resizes the
    /// object if it <see cref="Grows"/>. Returns the font of the text, or null if no font is registered.
    /// </summary>
    private Font? UpdateLayout()
    {
        var fonts = Game.Current.Ui.Fonts;
        var wanted = new TextLayoutKey(ShownText, Font, fonts.Version, FontSize, LineGap, Width, Height, Wraps, Shrinks, Grows);
        var font = fonts.Find(Font);
        if (layoutKey == wanted || font is null)
            return font;
        shownSize = FontSize;
        SetLayout(font);
        while (Shrinks && shownSize > MinFontSize && !Fits(font))
        {
            shownSize = Math.Max(MinFontSize, shownSize * 0.94f);
            SetLayout(font);
        }
        if (Grows)
            ResizeAnchored(Wraps ? Width : layout.Width, HeightOf(font));
        layoutKey = wanted with { Width = Width, Height = Height };
        return font;
    }

    private void SetLayout(Font font) => layout.Set(ShownText, font, shownSize, Wraps ? Width : null);

    private bool Fits(Font font) =>
        layout.Width <= Width + 0.5f && !layout.SplitsWords && (!Wraps || HeightOf(font) <= Height + 0.5f);

    private float HeightOf(Font font) => layout.Lines.Count * (font.LineHeight * shownSize + LineGap) - LineGap;

    /// <summary>Everything that affects the layout.</summary>
    private readonly record struct TextLayoutKey(
        string Text, string Font, int Fonts, float Size, float LineGap, float Width, float Height, bool Wraps, bool Shrinks, bool Grows);
}
