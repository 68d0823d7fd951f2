/*
 * Passes bool as a Lua boolean and accepts nothing else in its place.
 */
using static Lua.LuaJitApi;

namespace Lua;

internal sealed class LuaBooleanConverter : LuaValueConverter<bool>
{
    public override string Expected => "boolean";

    public override bool TryRead(LuaState state, int index, out bool value)
    {
        // Lua counts everything but nil and false as true, so the number 0 gives true here; the
        // type check below then rejects it.
        value = lua_toboolean(state.Running, index) != 0;
        return state.TypeAt(index) == LuaType.Boolean;
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Boolean ? LuaConversionFit.Exact : LuaConversionFit.None;

    public override void Push(LuaState state, bool value) => lua_pushboolean(state.Running, value ? 1 : 0);
}
