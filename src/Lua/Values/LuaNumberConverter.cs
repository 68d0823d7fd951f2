/*
 * Carries every numeric host type through Lua's double, with generic math in place of one
 * converter per type.
 */
using System.Numerics;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Converts numbers. A fraction is truncated for an integer type. In overload resolution, integers prefer integer types.</summary>
internal sealed class LuaNumberConverter<T> : LuaValueConverter<T>
    where T : struct, INumber<T>
{
    /// <summary>
    /// One divided by two is 0 in integer arithmetic but 0.5 in floating point.
    /// </summary>
    private static readonly bool IsWhole = T.One / (T.One + T.One) == T.Zero;

    public override string Expected => "number";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        // lua_tonumber also parses numeric strings, so the type check below decides: the string
        // "12" gives 12 but returns false.
        value = T.CreateTruncating(lua_tonumber(state.Running, index));
        return state.TypeAt(index) == LuaType.Number;
    }

    public override LuaConversionFit Fit(LuaState state, int index)
    {
        if (state.TypeAt(index) != LuaType.Number)
            return LuaConversionFit.None;
        // 3 is Exact for int and Good for double; 2.5 is Exact for double and Lossy for int.
        if (IsWhole == double.IsInteger(lua_tonumber(state.Running, index)))
            return LuaConversionFit.Exact;
        return IsWhole ? LuaConversionFit.Lossy : LuaConversionFit.Good;
    }

    public override void Push(LuaState state, T value) => lua_pushnumber(state.Running, double.CreateTruncating(value));
}
