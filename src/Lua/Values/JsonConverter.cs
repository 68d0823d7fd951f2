/*
 * Reads a script value by building a JSON tree from it, and pushes a node by turning it into a
 * JsonElement for that type's converter.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Converts mutable JSON, in the form that <see cref="JsonElementConverter"/> describes.</summary>
internal sealed class JsonConverter<T> : ValueConverter<T?>
    where T : JsonNode
{
    public override string Expected => "JSON value";

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        var tree = LuaToJsonBuilder.Create(state.Read<object?>(index));
        value = tree as T;
        // A tree of another node kind fails, such as a JsonObject where T is JsonArray; no tree at
        // all is a valid null.
        return value is not null || tree is null;
    }

    /// <summary>
    /// Runs the full conversion and drops the result.
    /// </summary>
    public override ConversionFit Fit(LuaState state, int index) =>
        TryRead(state, index, out _) ? Lua.ConversionFit.Good : Lua.ConversionFit.None;

    public override void Push(LuaState state, T? value) =>
        ValueConverter<JsonElement>.Instance.Push(state, value is null ? default : JsonSerializer.SerializeToElement<JsonNode>(value));
}
