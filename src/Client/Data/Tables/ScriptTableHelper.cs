using Lua;

namespace GameHost;

/// <summary>Calls script functions that return tables, and enumerates tables.</summary>
internal static class ScriptTableHelper
{
    /// <summary>
    /// Calls the script function "module.function" and returns the table that it returns; null if it returns no table. The caller must
    /// dispose of the table.
    /// </summary>
    public static LuaTable? CallForTable(string module, string function, params object?[] args) =>
        Util.CallMethod(module, function, args)?.FirstOrDefault() as LuaTable;

    /// <summary>Returns those values in a Lua table that are tables themselves.</summary>
    public static IEnumerable<LuaTable> Rows(LuaTable table) => table.Entries().Select(entry => entry.Value).OfType<LuaTable>();

    /// <summary>Returns the tables in the array that a Lua table holds under this key. Empty if there is no such array.</summary>
    public static IEnumerable<LuaTable> Rows(LuaTable? table, string key) =>
        table is null ? [] : (Util.GetLuaTableValue<object[]>(table, key) ?? []).OfType<LuaTable>();
}
