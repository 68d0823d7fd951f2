/*
 * Turns JSON into Lua tables and plain values, and script values into JSON. Push redirects
 * state.Running to the scratch stack, lets PushElement build the value there recursively, and
 * moves the finished value to the script's stack. Each PushElement call leaves exactly one value
 * on top, which the table steps rely on.
 */
using System.Runtime.InteropServices;
using System.Text.Json;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Converts JSON to plain Lua values: an object or array becomes a table (arrays start at 1), null becomes nil.</summary>
internal sealed class LuaJsonElementConverter : LuaValueConverter<JsonElement>
{
    public override string Expected => "JSON value";

    public override bool TryRead(LuaState state, int index, out JsonElement value)
    {
        value = JsonSerializer.SerializeToElement(LuaToJsonBuilder.Create(state.Read<object?>(index)));
        return true;
    }

    public override LuaConversionFit Fit(LuaState state, int index) => LuaConversionFit.Good;

    /// <summary>
    /// Builds the value on a stack of its own. Nested values need stack space, of which a deeply recursive script may have little left, and
    /// a Lua stack overflow here could not be caught.
    /// </summary>
    public override void Push(LuaState state, JsonElement value)
    {
        var script = state.Running;
        // The push helpers write to state.Running, so replacing it sends the whole build to the
        // scratch stack.
        state.Running = state.ScratchStack;
        try
        {
            PushElement(state, value);
            lua_xmove(state.ScratchStack, script, 1);
        }
        finally
        {
            // Also runs when the build throws: half-built tables are dropped, and the script's
            // stack is current again.
            lua_settop(state.ScratchStack, 0);
            state.Running = script;
        }
    }

    private static void PushElement(LuaState state, JsonElement element)
    {
        switch (element.ValueKind)
        {
            case JsonValueKind.Object:
                // The table is sized in advance, so that filling it need not grow it.
                lua_createtable(state.Running, 0, element.GetPropertyCount());
                foreach (var member in element.EnumerateObject())
                {
                    PushText(state, JsonMarshal.GetRawUtf8PropertyName(member));
                    PushElement(state, member.Value);
                    // The key lies at -2 and the value at -1, so the table is at -3; the call pops
                    // both. A null member stores nil, which leaves its key absent.
                    lua_rawset(state.Running, -3);
                }
                break;
            case JsonValueKind.Array:
                lua_createtable(state.Running, element.GetArrayLength(), 0);
                var slot = 0;
                foreach (var item in element.EnumerateArray())
                {
                    PushElement(state, item);
                    // The slot advances for null items too, so [10,null,30] fills 1 and 3 and
                    // keeps 30 in its place.
                    lua_rawseti(state.Running, -2, ++slot);
                }
                break;
            case JsonValueKind.String:
                // The raw value includes its quotes, which the range cuts off; the raw property
                // name above has none.
                PushText(state, JsonMarshal.GetRawUtf8Value(element)[1..^1]);
                break;
            case JsonValueKind.Number:
                // Both branches end up as double, so whole numbers beyond 2^53 may be rounded.
                lua_pushnumber(state.Running, element.TryGetInt64(out var whole) ? whole : element.GetDouble());
                break;
            case JsonValueKind.True or JsonValueKind.False:
                lua_pushboolean(state.Running, element.ValueKind == JsonValueKind.True ? 1 : 0);
                break;
            // Takes null and also Undefined, the kind of a default JsonElement.
            default:
                lua_pushnil(state.Running);
                break;
        }
    }

    private static void PushText(LuaState state, ReadOnlySpan<byte> escaped)
    {
        // Without a backslash the raw UTF-8 already is the text and is pushed without making a
        // string. Otherwise the quotes are put back and the JSON parser resolves the escapes, so
        // the two characters \n become one line feed.
        if (escaped.Contains((byte)'\\'))
            state.PushString(JsonSerializer.Deserialize<string>([(byte)'"', .. escaped, (byte)'"']));
        else
            state.PushBytes(escaped);
    }
}
