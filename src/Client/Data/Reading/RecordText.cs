using System.Globalization;
using System.Reflection;
using SafeType;

namespace GameHost;

/// <summary>How the texts of messages and script tables become values; the same in every country.</summary>
public static class RecordText
{
    public static int Int(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static long Long(string text) => long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static float Float(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>"true" and "false" in any case, or a number that counts as true when it is not 0.</summary>
    public static bool Bool(string text) => bool.TryParse(text, out var flag) ? flag : Float(text) != 0f;

    public static SafeInt HiddenInt(string text) => Int(text);

    public static SafeFloat HiddenFloat(string text) => Float(text);

    public static string Same(string text) => text;

    /// <summary>The method above that reads a field of this type.</summary>
    public static MethodInfo ParserOf(Type type)
    {
        var name = type == typeof(int) ? nameof(Int)
            : type == typeof(long) ? nameof(Long)
            : type == typeof(float) ? nameof(Float)
            : type == typeof(bool) ? nameof(Bool)
            : type == typeof(SafeInt) ? nameof(HiddenInt)
            : type == typeof(SafeFloat) ? nameof(HiddenFloat)
            : type == typeof(string) ? nameof(Same)
            : throw new NotSupportedException($"A field of type {type.Name} cannot be read from a text.");
        return typeof(RecordText).GetMethod(name)!;
    }
}
