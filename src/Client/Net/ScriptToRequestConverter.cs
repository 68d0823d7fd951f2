using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Engine;
using Lua;

namespace Zaro;

/// <summary>Converts script values to request parameters. The server supports only integers, so numbers are rounded.</summary>
internal static class ScriptToRequestConverter
{
    /// <summary>
    /// Converts the arguments of a script's request, which are alternating keys and values, to a JSON object for the server. Returns null
    /// and logs an error if a value is nil or of an unsupported type.
    /// </summary>
    public static JsonObject? From(int requestEvent, object?[] arguments)
    {
        var parameters = new JsonObject();
        for (var i = 0; i < arguments.Length; i += 2)
        {
            var value = arguments[i + 1];
            if (value is null)
            {
                Log.Error($"{requestEvent} param is null : {i}");
                return null;
            }
            var converted = value is LuaTable table ? ArrayOf(table) : PlainOf(value);
            if (converted is null)
            {
                Log.Error($"不支持的数据对象类型 {value.GetType().Name}");
                return null;
            }
            parameters[(string)arguments[i]!] = converted;
        }
        return parameters;
    }

    /// <summary>
    /// Converts a Lua table to a JSON object, whose member names are the keys as text. Numbers are rounded to integers, and
    /// values of unsupported types are left out.
    /// </summary>
    /// <exception cref="InsufficientExecutionStackException">The table contains itself.</exception>
    public static JsonObject ObjectOf(LuaTable table)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        var result = new JsonObject();
        foreach (var (key, value) in table.Entries())
        {
            if (NestedOf(value) is { } converted)
                result[Convert.ToString(key, CultureInfo.InvariantCulture)!] = converted;
        }
        return result;
    }

    private static JsonArray ArrayOf(LuaTable table) => new([.. table.ToArray().Select(NestedOf).OfType<JsonNode>()]);

    private static JsonNode? NestedOf(object? value) => value is LuaTable table ? ObjectOf(table) : PlainOf(value);

    private static JsonNode? PlainOf(object? value) => value switch
    {
        string text => text,
        double or int or long => Convert.ToInt32(value, CultureInfo.InvariantCulture),
        _ => null,
    };
}
