using System.Globalization;
using Lua;

namespace GameHost;

public static partial class Util
{
    /// <summary>
    /// An entry of a script table as int, float, string or array of objects. A missing one gives the type's default;
    /// one whose text is no such value is an error of the caller's data.
    /// </summary>
    public static T? GetLuaTableValue<T>(LuaTable table, string key) => FromScript<T>(table[key]);

    /// <summary>As <see cref="GetLuaTableValue{T}"/>, for a value that was already read.</summary>
    internal static T? FromScript<T>(object? value)
    {
        if (value is null)
            return default;
        object? read = default(T) switch
        {
            int => int.Parse(TextOf(value), CultureInfo.InvariantCulture),
            float => float.Parse(TextOf(value), CultureInfo.InvariantCulture),
            _ when typeof(T) == typeof(string) => TextOf(value),
            _ when typeof(T) == typeof(object[]) => ((LuaTable)value).ToArray(),
            _ => null,
        };
        return (T?)read;
    }

    private static string TextOf(object value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;
}
