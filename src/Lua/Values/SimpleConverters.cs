using System.Globalization;
using System.Runtime.CompilerServices;
using static Lua.LuaJit;

namespace Lua;

internal sealed class BooleanConverter : ValueConverter<bool>
{
    public override string Expected => "boolean";

    public override bool TryRead(LuaState state, int index, out bool value)
    {
        value = lua_toboolean(state.Running, index) != 0;
        return state.TypeAt(index) == LuaType.Boolean;
    }

    public override ConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Boolean ? Lua.ConversionFit.Exact : Lua.ConversionFit.None;

    public override void Push(LuaState state, bool value) => lua_pushboolean(state.Running, value ? 1 : 0);
}

/// <summary>A number serves as a text too, as it does everywhere in Lua.</summary>
internal sealed class StringConverter : ValueConverter<string?>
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

    public override ConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Number ? Lua.ConversionFit.Lossy : state.FitOf(index, LuaType.Text);

    public override void Push(LuaState state, string? value) => state.PushText(value);
}

/// <summary>The scripts see the number of an enum value.</summary>
internal sealed class EnumConverter<T> : ValueConverter<T>
    where T : struct, Enum
{
    public override string Expected => $"number ({typeof(T).Name})";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var isNumber = ValueConverter<long>.Instance.TryRead(state, index, out var number);
        value = Unsafe.As<long, T>(ref number);
        return isNumber;
    }

    public override ConversionFit Fit(LuaState state, int index) => ValueConverter<long>.Instance.Fit(state, index);

    public override void Push(LuaState state, T value) =>
        lua_pushnumber(state.Running, Unsafe.SizeOf<T>() == 4 ? Unsafe.As<T, int>(ref value) : Convert.ToDouble(value));
}

/// <summary>A value type that may be missing.</summary>
internal sealed class NullableConverter<T> : ValueConverter<T?>
    where T : struct
{
    public override string Expected => ValueConverter<T>.Instance.Expected;

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        value = null;
        if (state.IsNil(index))
            return true;
        if (!ValueConverter<T>.Instance.TryRead(state, index, out var given))
            return false;
        value = given;
        return true;
    }

    public override ConversionFit Fit(LuaState state, int index) =>
        state.IsNil(index) ? Lua.ConversionFit.Good : ValueConverter<T>.Instance.Fit(state, index);

    public override void Push(LuaState state, T? value)
    {
        if (value is null)
            lua_pushnil(state.Running);
        else
            ValueConverter<T>.Instance.Push(state, value.Value);
    }
}
