using System.Globalization;
using System.Runtime.CompilerServices;
using static Lua.LuaJit;

namespace Lua;

internal sealed class BooleanConverter : Converter<bool>
{
    public override string Expected => "boolean";

    public override bool TryRead(LuaState state, int index, out bool value)
    {
        value = lua_toboolean(state.Running, index) != 0;
        return state.TypeAt(index) == LuaType.Boolean;
    }

    public override Fit Fit(LuaState state, int index) => state.TypeAt(index) == LuaType.Boolean ? Lua.Fit.Exact : Lua.Fit.None;

    public override void Push(LuaState state, bool value) => lua_pushboolean(state.Running, value ? 1 : 0);
}

/// <summary>A number serves as a text too, as it does everywhere in Lua.</summary>
internal sealed class TextConverter : Converter<string?>
{
    /// <summary>Lua writes so many digits of a number.</summary>
    private const string NumberFormat = "G14";

    public override string Expected => "text";

    public override bool TryRead(LuaState state, int index, out string? value)
    {
        value = state.TypeAt(index) == LuaType.Number
            ? lua_tonumber(state.Running, index).ToString(NumberFormat, CultureInfo.InvariantCulture)
            : state.ReadText(index);
        return value is not null || state.IsNil(index);
    }

    public override Fit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Number ? Lua.Fit.Poor : state.FitOf(index, LuaType.Text);

    public override void Push(LuaState state, string? value) => state.PushText(value);
}

/// <summary>The scripts see the number of an enum value.</summary>
internal sealed class EnumConverter<T> : Converter<T>
    where T : struct, Enum
{
    public override string Expected => $"number ({typeof(T).Name})";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var isNumber = Converter<long>.Instance.TryRead(state, index, out var number);
        value = Unsafe.As<long, T>(ref number);
        return isNumber;
    }

    public override Fit Fit(LuaState state, int index) => Converter<long>.Instance.Fit(state, index);

    public override void Push(LuaState state, T value) =>
        lua_pushnumber(state.Running, Unsafe.SizeOf<T>() == 4 ? Unsafe.As<T, int>(ref value) : Convert.ToDouble(value));
}

/// <summary>A value type that may be missing.</summary>
internal sealed class NullableConverter<T> : Converter<T?>
    where T : struct
{
    public override string Expected => Converter<T>.Instance.Expected;

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        value = null;
        if (state.IsNil(index))
            return true;
        if (!Converter<T>.Instance.TryRead(state, index, out var given))
            return false;
        value = given;
        return true;
    }

    public override Fit Fit(LuaState state, int index) =>
        state.IsNil(index) ? Lua.Fit.Good : Converter<T>.Instance.Fit(state, index);

    public override void Push(LuaState state, T? value)
    {
        if (value is null)
            lua_pushnil(state.Running);
        else
            Converter<T>.Instance.Push(state, value.Value);
    }
}
