using static Lua.LuaJit;

namespace Lua;

/// <summary>A script value that the host keeps by a handle of its own.</summary>
internal abstract class HandleConverter<T>(LuaType type) : Converter<T?>
    where T : LuaHandle
{
    public override string Expected => type.ToString().ToLowerInvariant();

    public override Fit Fit(LuaState state, int index)
    {
        var given = state.TypeAt(index);
        if (given == type)
            return Lua.Fit.Exact;
        return given <= LuaType.Nil ? Lua.Fit.Converted : Lua.Fit.None;
    }

    public override T? Read(LuaState state, int index)
    {
        if (state.TypeAt(index) != type)
            return null;
        lua_pushvalue(state.Running, index);
        return Hold(state, luaL_ref(state.Running, Registry));
    }

    /// <summary>A handle that is no longer alive, or that belongs to another state, is nil to the scripts.</summary>
    public override void Push(LuaState state, T? value)
    {
        if (value is { IsAlive: true } && value.State == state)
            lua_rawgeti(state.Running, Registry, value.Reference);
        else
            lua_pushnil(state.Running);
    }

    protected abstract T Hold(LuaState state, int reference);
}

internal sealed class TableConverter() : HandleConverter<LuaTable>(LuaType.Table)
{
    protected override LuaTable Hold(LuaState state, int reference) => new(state, reference);
}

internal sealed class FunctionConverter() : HandleConverter<LuaFunction>(LuaType.Function)
{
    protected override LuaFunction Hold(LuaState state, int reference) => new(state, reference);
}
