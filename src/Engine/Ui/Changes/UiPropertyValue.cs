using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Value of a property in a package: up to four numbers, a colour, "true" or "false", or any text.</summary>
internal readonly record struct UiPropertyValue(Vector4 Numbers, string Text)
{
    public UiPropertyValue(float number) : this(new Vector4(number), "") { }

    public float Number => Numbers.X;

    /// <summary>
    /// Whether the value was written as one or more numbers. False for colours and flags, although they are stored as numbers.
    /// </summary>
    public bool IsNumeric => Text is not ("true" or ['#', ..])
        && (Numbers != default || (Text.Length > 0 && Text.AsSpan().Trim("+-.0 ").IsEmpty));

    public bool Flag => Numbers.X != 0f;

    /// <summary>Whether the value is the address of an item in an interface package, "ui://package/item".</summary>
    public bool IsItemAddress => Text.StartsWith(UiPackage.Scheme, StringComparison.Ordinal);

    public Color Color => new(Numbers.X, Numbers.Y, Numbers.Z, Numbers.W);

    public static UiPropertyValue From(bool flag) => new(flag ? 1f : 0f);

    public static UiPropertyValue From(string text) => new(default, text);

    public static UiPropertyValue From(Color color) => new(new Vector4(color.R, color.G, color.B, color.A), "");

    public static UiPropertyValue Interpolate(UiPropertyValue from, UiPropertyValue to, float t) =>
        to with { Numbers = Vector4.Lerp(from.Numbers, to.Numbers, t) };

    /// <summary>
    /// Parses the value of an attribute in a package: up to four numbers separated by spaces, a colour, "true", "false" or any other text.
    /// A single number is stored in all four components.
    /// </summary>
    public static UiPropertyValue Parse(string text)
    {
        if (text is "true" or "false")
            return From(text == "true") with { Text = text };
        if (text.StartsWith('#') && text.Length is 7 or 9 && text.AsSpan(1).ContainsAnyExcept("0123456789abcdefABCDEF") is false)
            return From(Color.Parse(text)) with { Text = text };
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Span<float> numbers = stackalloc float[4];
        if (parts.Length is 0 or > 4)
            return From(text);
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return From(text);
        return new UiPropertyValue(parts.Length == 1 ? new Vector4(numbers[0]) : new Vector4(numbers), text);
    }
}
