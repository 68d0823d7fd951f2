using Lua;

namespace GameHost;

/// <summary>Asking the scripts' configuration modules.</summary>
internal static class ScriptTableReader
{
    /// <summary>The table that "module.function" answers with, which the caller releases; null when there is none.</summary>
    public static LuaTable? CallForTable(string module, string function, params object?[] args) =>
        Util.CallMethod(module, function, args)?.FirstOrDefault() as LuaTable;

    /// <summary>The tables in this one, whatever their keys.</summary>
    public static IEnumerable<LuaTable> Rows(LuaTable table) => table.Entries().Select(entry => entry.Value).OfType<LuaTable>();

    /// <summary>The tables in the array that stands in <paramref name="table"/> under this key.</summary>
    public static IEnumerable<LuaTable> Rows(LuaTable? table, string key) =>
        table is null ? [] : (Util.GetLuaTableValue<object[]>(table, key) ?? []).OfType<LuaTable>();
}
