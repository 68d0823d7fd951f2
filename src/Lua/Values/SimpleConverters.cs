using static Lua.LuaJit;

namespace Lua;

internal sealed class BooleanConverter : Converter<bool>
{
    public override string Expected => "boolean";

    public override Fit Fit(LuaState state, int index) => state.TypeAt(index) == LuaType.Boolean ? Lua.Fit.Exact : Lua.Fit.None;

    public override bool Read(LuaState state, int index) => lua_toboolean(state.Running, index) != 0;

    public override void Push(LuaState state, bool value) => lua_pushboolean(state.Running, value ? 1 : 0);
}

internal sealed class TextConverter : Converter<string?>
{
    public override string Expected => "text";

    public override Fit Fit(LuaState state, int index) => state.TypeAt(index) switch
    {
        LuaType.Text => Lua.Fit.Exact,
        LuaType.Nil or LuaType.None => Lua.Fit.Converted,
        _ => Lua.Fit.None,
    };

    public override string? Read(LuaState state, int index) => state.ReadText(index);

    public override void Push(LuaState state, string? value) => state.PushText(value);
}

/// <summary>A value type that may be missing.</summary>
internal sealed class NullableConverter<T> : Converter<T?>
    where T : struct
{
    public override string Expected => Converter<T>.Instance.Expected;

    public override Fit Fit(LuaState state, int index) =>
        state.TypeAt(index) <= LuaType.Nil ? Lua.Fit.Converted : Converter<T>.Instance.Fit(state, index);

    public override T? Read(LuaState state, int index) =>
        state.TypeAt(index) <= LuaType.Nil ? null : Converter<T>.Instance.Read(state, index);

    public override void Push(LuaState state, T? value)
    {
        if (value is null)
            lua_pushnil(state.Running);
        else
            Converter<T>.Instance.Push(state, value.Value);
    }
}
