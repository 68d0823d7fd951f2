using Engine;
using Lua;

namespace GameHost;

/// <summary>Reads script tables whose rows have an id. Invalid rows are skipped and logged.</summary>
internal static class ScriptTableRowReader
{
    /// <summary>
    /// Passes each row of a global table, with the id stored under <paramref name="idKey"/>, to a callback. Returns false if the table does
    /// not exist.
    /// </summary>
    public static bool ReadRows(string table, string idKey, Action<int, LuaTable> read)
    {
        using var rows = Facade.GetManager<LuaManager>(ManagerName.Lua)?.GetLuaTable(table);
        foreach (var (_, row) in rows?.Entries() ?? [])
            ReadRows(table, idKey, row, read);
        return rows is not null;
    }

    /// <summary>Passes one row of a table to the callback, and disposes the row.</summary>
    public static void ReadRows(string table, string idKey, object? value, Action<int, LuaTable> read)
    {
        using var row = value as LuaTable;
        try
        {
            read(Util.GetLuaTableValue<int>(row ?? throw new FormatException($"\"{value}\" is not a table"), idKey), row);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException or ScriptException)
        {
            Log.Error($"{table}: skipped the row with {idKey} {row?[idKey] ?? "?"}: {exception.Message}");
        }
    }
}
