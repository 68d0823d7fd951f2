using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Red, green, blue and opacity, each from 0 to 1. Colours above 1 glow.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static Color White => new(1f, 1f, 1f);

    public static Color Black => new(0f, 0f, 0f);

    public static Color Clear => new(0f, 0f, 0f, 0f);

    public Vector3 Rgb => new(R, G, B);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Parses "#rrggbb" or "#rrggbbaa".</summary>
    /// <exception cref="FormatException">The text has neither format.</exception>
    public static Color Parse(string text)
    {
        var digits = text.TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out var value))
            throw new FormatException($"\"{text}\" is not a colour; write \"#rrggbb\" or \"#rrggbbaa\"");
        if (digits.Length == 6)
            value = (value << 8) | 0xff;
        return new Color((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>Unpacks a colour from 32 bits, as the inverse of <see cref="ToRgba"/>.</summary>
    public static Color FromRgba(uint rgba) =>
        new((rgba & 255) / 255f, ((rgba >> 8) & 255) / 255f, ((rgba >> 16) & 255) / 255f, (rgba >> 24) / 255f);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>
    /// Packs the colour into four bytes, with red first in memory, as vertices and pixels store it. Components outside 0 to 1 are clamped.
    /// </summary>
    public uint ToRgba()
    {
        return Byte(R) | (Byte(G) << 8) | (Byte(B) << 16) | (Byte(A) << 24);

        static uint Byte(float value) => (uint)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);
    }
}
