/*
 * Converts booleans, text, enums and nullable values, each with a small class that checks the Lua
 * type, rates the fit and pushes the value back. Enums and nullables build on other converters:
 * enums read through the one for long, and nullables delegate all but nil to the one for their
 * underlying type.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// Strict about type: other values are rejected, although Lua itself treats them as true or false.
/// </summary>
internal sealed class LuaBooleanConverter : LuaValueConverter<bool>
{
    public override string Expected => "boolean";

    public override bool TryRead(LuaState state, int index, out bool value)
    {
        // lua_toboolean gives 1 for a string or a number, so the value counts only if the type
        // check succeeds.
        value = lua_toboolean(state.Running, index) != 0;
        return state.TypeAt(index) == LuaType.Boolean;
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Boolean ? LuaConversionFit.Exact : LuaConversionFit.None;

    public override void Push(LuaState state, bool value) => lua_pushboolean(state.Running, value ? 1 : 0);
}

/// <summary>Also accepts numbers, as Lua's own string functions do.</summary>
internal sealed class LuaStringConverter : LuaValueConverter<string?>
{
    /// <summary>Format for Lua numbers that the host reads as text: 14 significant digits, as Lua itself prints them.</summary>
    private const string NumberFormat = "G14";

    public override string Expected => "text";

    public override bool TryRead(LuaState state, int index, out string? value)
    {
        // Rounding to 14 digits turns 0.30000000000000004 into "0.3". The invariant culture keeps
        // the decimal point on hosts that use a comma.
        value = state.TypeAt(index) == LuaType.Number
            ? lua_tonumber(state.Running, index).ToString(NumberFormat, CultureInfo.InvariantCulture)
            : state.ReadString(index);
        return value is not null || state.IsNil(index);
    }

    /// <summary>
    /// Numbers rate Lossy, so an overload that takes a number wins over one that takes text.
    /// </summary>
    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Number ? LuaConversionFit.Lossy : state.FitOf(index, LuaType.Text);

    public override void Push(LuaState state, string? value) => state.PushString(value);
}

/// <summary>Passes enum values as numbers.</summary>
internal sealed class LuaEnumConverter<T> : LuaValueConverter<T>
    where T : struct, Enum
{
    public override string Expected => $"number ({typeof(T).Name})";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var isNumber = LuaValueConverter<long>.Instance.TryRead(state, index, out var number);
        // Takes the low bytes of the long, as many as the enum has, which relies on little-endian
        // order. With a byte enum, 300 (0x12C) becomes 44 (0x2C). Values without a named member
        // pass as well.
        value = Unsafe.As<long, T>(ref number);
        return isNumber;
    }

    /// <summary>
    /// A fraction such as 1.5 rates Lossy, because long is a whole type.
    /// </summary>
    public override LuaConversionFit Fit(LuaState state, int index) => LuaValueConverter<long>.Instance.Fit(state, index);

    /// <summary>
    /// Four-byte enums are reinterpreted as int, which avoids boxing; other sizes go through
    /// Convert.
    /// </summary>
    public override void Push(LuaState state, T value) =>
        lua_pushnumber(state.Running, Unsafe.SizeOf<T>() == 4 ? Unsafe.As<T, int>(ref value) : Convert.ToDouble(value));
}

/// <summary>Converts nullable value types; null is nil.</summary>
internal sealed class LuaNullableConverter<T> : LuaValueConverter<T?>
    where T : struct
{
    public override string Expected => LuaValueConverter<T>.Instance.Expected;

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        value = null;
        // Without this test nil would reach the inner converter, and the ones for numbers and
        // booleans reject it.
        if (state.IsNil(index))
            return true;
        if (!LuaValueConverter<T>.Instance.TryRead(state, index, out var given))
            return false;
        value = given;
        return true;
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.IsNil(index) ? LuaConversionFit.Good : LuaValueConverter<T>.Instance.Fit(state, index);

    public override void Push(LuaState state, T? value)
    {
        if (value is null)
            lua_pushnil(state.Running);
        else
            LuaValueConverter<T>.Instance.Push(state, value.Value);
    }
}
