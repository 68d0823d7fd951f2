using Engine;
using Lua;

namespace GameHost;

/// <summary>Reads script tables whose rows each have a number. A faulty row is left out, and the log names it.</summary>
internal static class NumberedTableReader
{
    /// <summary>
    /// Hands every row of a global table on with its number, which stands under <paramref name="idKey"/>; false without such a table.
    /// </summary>
    public static bool ReadRows(string table, string idKey, Action<int, LuaTable> read)
    {
        using var rows = Facade.GetManager<LuaManager>(ManagerName.Lua)?.GetLuaTable(table);
        foreach (var (_, row) in rows?.Entries() ?? [])
            ReadRows(table, idKey, row, read);
        return rows is not null;
    }

    /// <summary>The same for one row, which is released.</summary>
    public static void ReadRows(string table, string idKey, object? value, Action<int, LuaTable> read)
    {
        using var row = value as LuaTable;
        try
        {
            read(Util.GetLuaTableValue<int>(row ?? throw new FormatException($"\"{value}\" is no row"), idKey), row);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException or ScriptException)
        {
            Log.Error($"{table}: the row with {idKey} {row?[idKey] ?? "?"} is left out: {exception.Message}");
        }
    }
}
