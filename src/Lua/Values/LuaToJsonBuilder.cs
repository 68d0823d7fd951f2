using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Creates JSON from script values.</summary>
internal static class LuaToJsonBuilder
{
    /// <summary>
    /// Maximum depth of nested tables that are converted to JSON, as in JSON parsers. Deeper ones are rejected, in particular tables that
    /// contain themselves.
    /// </summary>
    private const int MaxDepth = 64;

    public static JsonNode? Create(object? value, int level = 0) => value switch
    {
        null => null,
        bool flag => JsonValue.Create(flag),
        double number => JsonValue.Create(number),
        string text => JsonValue.Create(text),
        LuaTable when level == MaxDepth => throw new ScriptException("The table is nested too deeply for JSON."),
        LuaTable table => FromTable(table, level + 1),
        _ => throw new ScriptException($"A {value.GetType().Name} cannot be converted to JSON."),
    };

    /// <summary>Converts a Lua table to JSON: to an array if the table has an array part, and to an object otherwise.</summary>
    private static JsonNode FromTable(LuaTable table, int level)
    {
        using var held = table;
        if (table.Length > 0)
            return new JsonArray([.. table.ToArray().Select(item => Create(item, level))]);
        var entries = new JsonObject();
        foreach (var (key, value) in table.Entries())
            entries[Convert.ToString(key, System.Globalization.CultureInfo.InvariantCulture)!] = Create(value, level);
        return entries;
    }
}
