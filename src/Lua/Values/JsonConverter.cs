using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lua;

/// <summary>JSON that the host can change; the scripts see it as <see cref="JsonElementConverter"/> says.</summary>
internal sealed class JsonConverter<T> : Converter<T?>
    where T : JsonNode
{
    public override string Expected => "value that JSON can hold";

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        var tree = JsonTrees.Of(state.Read<object?>(index));
        value = tree as T;
        return value is not null || tree is null;
    }

    public override Fit Fit(LuaState state, int index) => TryRead(state, index, out _) ? Lua.Fit.Good : Lua.Fit.None;

    public override void Push(LuaState state, T? value) =>
        Converter<JsonElement>.Instance.Push(state, value is null ? default : JsonSerializer.SerializeToElement<JsonNode>(value));
}
