namespace Engine;

/// <summary>
/// A font for the interface, made of one or more font files. Each file supplies the characters that those before it lack.
/// </summary>
public sealed class Font(params FontFace[] faces) : Asset
{
    /// <summary>Height of the font above the baseline, as a fraction of the font size.</summary>
    internal float Ascent => faces[0].Ascent;

    internal float LineHeight => faces[0].LineHeight;

    internal (FontFace Face, int Glyph) Find(int codePoint)
    {
        foreach (var face in faces)
            if (face.GlyphOf(codePoint) is > 0 and var glyph)
                return (face, glyph);
        return (faces[0], 0);
    }
}
