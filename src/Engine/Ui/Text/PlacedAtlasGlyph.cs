using System.Numerics;

namespace Engine;

/// <summary>A letter of the atlas with all that it takes to draw it, now or later.</summary>
internal readonly record struct PlacedAtlasGlyph(
    Texture Page,
    Vector2 Corner,
    Vector2 Size,
    Vector2 UvStart,
    Vector2 UvEnd,
    Color Color,
    Matrix3x2 Matrix,
    (float X, float Y, float Width, float Height)? Clip);
