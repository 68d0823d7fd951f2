using Engine;
using Lua;

namespace GameHost;

/// <summary>Passes the rows of script tables to a callback, with their ids. Invalid rows are skipped and logged.</summary>
internal static class ScriptTableRowIterator
{
    /// <summary>
    /// Passes each row of a global script table to the callback, with the id that the row holds under <paramref name="idKey"/>. Returns
    /// false if the table does not exist.
    /// </summary>
    public static bool ReadRows(string table, string idKey, Action<int, LuaTable> read)
    {
        using var rows = Facade.GetManager<LuaManager>(ManagerName.Lua)?.GetLuaTable(table);
        foreach (var (_, row) in rows?.Entries() ?? [])
            ReadRow(table, idKey, row, read);
        return rows is not null;
    }

    /// <summary>
    /// Passes one row of a script table to the callback, with the id that the row holds under <paramref name="idKey"/>, and disposes of the
    /// row. An invalid row is logged and skipped.
    /// </summary>
    public static void ReadRow(string table, string idKey, object? value, Action<int, LuaTable> read)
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
