using System.Globalization;
using SafeType;

namespace GameHost;

/// <summary>Parses values from the text of messages and script tables, using the invariant culture.</summary>
public static class FieldValueParser
{
    public static int Int(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static long Long(string text) => long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static float Float(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Parses a truth value: "true" or "false" in upper or lower case, or a number, of which only 0 is false.</summary>
    public static bool Bool(string text) => bool.TryParse(text, out var flag) ? flag : Float(text) != 0f;

    /// <summary>
    /// Returns the function that parses text for fields of this type. Only numbers, truth values and texts are supported; any other type
    /// throws.
    /// </summary>
    public static Func<string, object> ParserFor(Type type) =>
        type == typeof(int) ? text => Int(text)
        : type == typeof(long) ? text => Long(text)
        : type == typeof(float) ? text => Float(text)
        : type == typeof(bool) ? text => Bool(text)
        : type == typeof(SafeInt) ? text => (SafeInt)Int(text)
        : type == typeof(SafeFloat) ? text => (SafeFloat)Float(text)
        : type == typeof(string) ? text => text
        : throw new NotSupportedException($"Fields of type {type.Name} cannot be parsed from text.");
}
