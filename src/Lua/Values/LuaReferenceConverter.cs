/*
 * Keeps Lua tables and functions reachable from the host by storing them in the Lua registry.
 * Reading stores the value and hands its registry index to the subclass, which wraps it; pushing
 * fetches the value back by that index.
 */
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Converts a table or function into a new reference.</summary>
internal abstract class LuaReferenceConverter<T>(LuaType type) : LuaValueConverter<T?>
    where T : LuaReference
{
    public override string Expected => type.ToString().ToLowerInvariant();

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        value = null;
        // Nil succeeds with a null reference; another wrong type fails.
        if (state.TypeAt(index) != type)
            return state.IsNil(index);
        // luaL_ref pops the value it stores, so it gets a copy and the stack ends as it began. Two
        // reads of the same table take two registry slots.
        lua_pushvalue(state.Running, index);
        value = CreateReference(state, luaL_ref(state.Running, Registry));
        return true;
    }

    public override LuaConversionFit Fit(LuaState state, int index) => state.FitOf(index, type);

    /// <summary>A reference that is not alive, or belongs to another Lua state, becomes nil.</summary>
    public override void Push(LuaState state, T? value)
    {
        if (value is { IsAlive: true } && value.State == state)
            lua_rawgeti(state.Running, Registry, value.RegistryIndex);
        else
            lua_pushnil(state.Running);
    }

    /// <summary>
    /// Wraps a slot that was just reserved for this one reference.
    /// </summary>
    protected abstract T CreateReference(LuaState state, int registryIndex);
}

internal sealed class LuaTableReferenceConverter() : LuaReferenceConverter<LuaTable>(LuaType.Table)
{
    protected override LuaTable CreateReference(LuaState state, int registryIndex) => new(state, registryIndex);
}

internal sealed class LuaFunctionReferenceConverter() : LuaReferenceConverter<LuaFunction>(LuaType.Function)
{
    protected override LuaFunction CreateReference(LuaState state, int registryIndex) => new(state, registryIndex);
}
