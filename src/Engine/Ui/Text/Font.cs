namespace Engine;

/// <summary>A typeface for the interface: one or more font files, where each supplies the letters that those before it lack.</summary>
public sealed class Font(params FontFace[] faces) : Asset
{
    /// <summary>Height of the letters over the line they stand on, for a size of 1.</summary>
    internal float Ascent => faces[0].Ascent;

    internal float LineHeight => faces[0].LineHeight;

    internal (FontFace Face, int Glyph) Find(int letter)
    {
        foreach (var face in faces)
            if (face.GlyphOf(letter) is > 0 and var glyph)
                return (face, glyph);
        return (faces[0], 0);
    }
}
