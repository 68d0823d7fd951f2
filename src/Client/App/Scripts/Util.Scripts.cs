using System.Globalization;
using System.Runtime.CompilerServices;
using Lua;

namespace GameHost;

/// <summary>What concerns the scripts themselves.</summary>
public static partial class Util
{
    /// <summary>
    /// An entry of a script table, parsed from its text as <see cref="JsonReads.Read{T}"/> does with server messages; the type's
    /// default when there is none. An object array takes the array part of a table.
    /// </summary>
    /// <exception cref="FormatException">The entry's text does not parse as the type.</exception>
    public static T? GetLuaTableValue<T>(LuaTable table, string key) => table[key] switch
    {
        null => default,
        LuaTable array when typeof(T) == typeof(object[]) => (T)(object)array.ToArray(),
        var value => (T)Convert.ChangeType(Convert.ToString(value, CultureInfo.InvariantCulture)!, typeof(T), CultureInfo.InvariantCulture),
    };

    /// <summary>Counts the rounds of a loop that might never end; true, with a line in the log, once there were more than <paramref name="max"/>.</summary>
    public static bool DeadLoopBreak(
        ref int count, int max, [CallerFilePath] string file = "", [CallerMemberName] string method = "", [CallerLineNumber] int line = 0)
    {
        if (++count <= max)
            return false;
        LogError($"DeadLoopBreak!!! File:{file},Method:{method},Line:{line}");
        return true;
    }
}
