using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Creates JSON from script values.</summary>
internal static class LuaToJsonBuilder
{
    /// <summary>Maximum nesting of converted tables, as in JSON parsers. Catches tables that contain themselves.</summary>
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

    /// <summary>Converts a table with an array part to an array, and any other to an object.</summary>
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
