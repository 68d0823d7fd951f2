using System.Numerics;

namespace Engine;

/// <summary>A glyph of the atlas with everything needed to draw it later.</summary>
internal readonly record struct GlyphQuad(
    Texture Page,
    Vector2 Corner,
    Vector2 Size,
    Vector2 UvStart,
    Vector2 UvEnd,
    Color Color,
    Matrix3x2 Matrix,
    (float X, float Y, float Width, float Height)? Clip);
