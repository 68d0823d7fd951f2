/*
 * Turns script table entries into culture-independent text for RecordReader, with null for a
 * missing entry.
 */
using System.Globalization;
using Lua;

namespace GameHost;

/// <summary>Reads record values from a script table.</summary>
public sealed class LuaTableRecordFieldSource(LuaTable table) : IRecordFieldSource
{
    public string? Text(string key, int element = -1)
    {
        if (element < 0)
            return TextOf(table[key]);
        // Script arrays count from 1, so element 0 is read at index 1.
        using var list = table[key] as LuaTable;
        return list is null ? null : TextOf(list[element + 1]);
    }

    private static string? TextOf(object? value) => value is null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);
}
