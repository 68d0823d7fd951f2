using System.Globalization;
using Lua;

namespace GameHost;

/// <summary>Typed reads of script tables, as <see cref="JsonReadExtensions"/> has them for server messages.</summary>
public static partial class Util
{
    /// <summary>
    /// An entry of a script table, parsed from its text; the type's default when there is none. An object array takes the
    /// array part of a table.
    /// </summary>
    /// <exception cref="FormatException">The entry's text does not parse as the type.</exception>
    public static T? GetLuaTableValue<T>(LuaTable table, string key) => ConvertScriptValue<T>(table[key]);

    /// <summary>As <see cref="GetLuaTableValue{T}"/>, for a value that was already read.</summary>
    internal static T? ConvertScriptValue<T>(object? value) => value switch
    {
        null => default,
        LuaTable array when typeof(T) == typeof(object[]) => (T)(object)array.ToArray(),
        _ => (T)Convert.ChangeType(Convert.ToString(value, CultureInfo.InvariantCulture)!, typeof(T), CultureInfo.InvariantCulture),
    };
}
