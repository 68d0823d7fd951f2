using System.Globalization;
using Lua;

namespace GameHost;

/// <summary>Typed reads of script tables. <see cref="JsonReadExtensions"/> has the same for server messages.</summary>
public static partial class Util
{
    /// <summary>
    /// An entry of a script table, converted from its text to the type; the type's default if there is no entry. An object array receives
    /// the array part of a table.
    /// </summary>
    /// <exception cref="FormatException">The entry's text cannot be converted to the type.</exception>
    public static T? GetLuaTableValue<T>(LuaTable table, string key) => ConvertScriptValue<T>(table[key]);

    /// <summary>
    /// Converts a value from a script table to <typeparamref name="T"/>, through its text if necessary. Nil becomes the default value.
    /// </summary>
    internal static T? ConvertScriptValue<T>(object? value) => value switch
    {
        null => default,
        LuaTable array when typeof(T) == typeof(object[]) => (T)(object)array.ToArray(),
        _ => (T)Convert.ChangeType(Convert.ToString(value, CultureInfo.InvariantCulture)!, typeof(T), CultureInfo.InvariantCulture),
    };
}
