/*
 * Moves JSON trees across by way of two other paths: reading builds a tree with LuaToJsonBuilder,
 * and writing serializes to a JsonElement and leaves the push to the converter for that type.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Converts mutable JSON, in the form that <see cref="LuaJsonElementConverter"/> describes.</summary>
internal sealed class LuaJsonNodeConverter<T> : LuaValueConverter<T?>
    where T : JsonNode
{
    public override string Expected => "JSON value";

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        var tree = LuaToJsonBuilder.Create(state.Read<object?>(index));
        value = tree as T;
        // A null tree stands for nil and succeeds; a tree of another node class fails, such as an
        // array when T is JsonObject.
        return value is not null || tree is null;
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        TryRead(state, index, out _) ? LuaConversionFit.Good : LuaConversionFit.None;

    public override void Push(LuaState state, T? value) =>
        LuaValueConverter<JsonElement>.Instance.Push(state, value is null ? default : JsonSerializer.SerializeToElement<JsonNode>(value));
}
