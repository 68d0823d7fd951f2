using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Makes JSON of what scripts hand over.</summary>
internal static class JsonTreeBuilder
{
    /// <summary>Deeper than any parser reads it again; only a table that contains itself gets here.</summary>
    private const int MaxDepth = 64;

    public static JsonNode? Create(object? value, int level = 0) => value switch
    {
        null => null,
        bool flag => JsonValue.Create(flag),
        double number => JsonValue.Create(number),
        string text => JsonValue.Create(text),
        LuaTable when level == MaxDepth => throw new ScriptException("The table is nested too deeply for JSON."),
        LuaTable table => FromTable(table, level + 1),
        _ => throw new ScriptException($"JSON cannot hold a {value.GetType().Name}."),
    };

    /// <summary>A table with an array part is an array, any other an object.</summary>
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
