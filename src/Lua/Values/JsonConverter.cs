using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using static Lua.LuaJit;

namespace Lua;

/// <summary>JSON values are plain script values: an object is a table by name, an array a table from 1 on, null is nil.</summary>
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

    /// <summary>
    /// A nested value needs room on the stack, and a script that calls itself too often may have used up its own. Running out of
    /// it here could not be caught, so the value is made on a stack of its own.
    /// </summary>
    public override void Push(LuaState state, T? value)
    {
        var script = state.Running;
        state.Running = state.Workbench;
        try
        {
            PushNode(state, value);
            lua_xmove(state.Workbench, script, 1);
        }
        finally
        {
            lua_settop(state.Workbench, 0);
            state.Running = script;
        }
    }

    private static void PushNode(LuaState state, JsonNode? node)
    {
        switch (node)
        {
            case JsonObject entries:
                lua_createtable(state.Running, 0, entries.Count);
                foreach (var (name, value) in entries)
                {
                    state.PushText(name);
                    PushNode(state, value);
                    lua_rawset(state.Running, -3);
                }
                break;
            case JsonArray items:
                lua_createtable(state.Running, items.Count, 0);
                for (var i = 0; i < items.Count; i++)
                {
                    PushNode(state, items[i]);
                    lua_rawseti(state.Running, -2, i + 1);
                }
                break;
            default:
                PushPlain(state, node);
                break;
        }
    }

    private static void PushPlain(LuaState state, JsonNode? value)
    {
        switch (value?.GetValueKind())
        {
            case JsonValueKind.String:
                state.PushText(value.GetValue<string>());
                break;
            case JsonValueKind.Number:
                lua_pushnumber(state.Running, NumberOf(value.GetValue<object>()));
                break;
            case JsonValueKind.True or JsonValueKind.False:
                lua_pushboolean(state.Running, value.GetValue<bool>() ? 1 : 0);
                break;
            default:
                lua_pushnil(state.Running);
                break;
        }
    }

    /// <summary>A parsed number is kept as its text; one that the host has put in is of its own type.</summary>
    private static double NumberOf(object value) =>
        value is JsonElement parsed ? parsed.GetDouble() : Convert.ToDouble(value, CultureInfo.InvariantCulture);
}
