/*
 * Converts between Lua's doubles and any numeric host type, and rates the match by whether both
 * the type and the value are whole.
 */
using System.Numerics;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Converts numbers. A fraction is truncated for an integer type. In overload resolution, integers prefer integer types.</summary>
internal sealed class NumberConverter<T> : ValueConverter<T>
    where T : struct, INumber<T>
{
    /// <summary>
    /// Integer division makes 1 / 2 zero, whereas a floating-point type gives 0.5.
    /// </summary>
    private static readonly bool IsWhole = T.One / (T.One + T.One) == T.Zero;

    public override string Expected => "number";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        // The number is fetched before the type is known; a numeric string may convert too, but
        // the result of the type check rejects it.
        value = T.CreateTruncating(lua_tonumber(state.Running, index));
        return state.TypeAt(index) == LuaType.Number;
    }

    public override ConversionFit Fit(LuaState state, int index)
    {
        if (state.TypeAt(index) != LuaType.Number)
            return Lua.ConversionFit.None;
        // For 7, int is Exact and float is Good. For 0.5, float is Exact and int is Lossy.
        if (IsWhole == double.IsInteger(lua_tonumber(state.Running, index)))
            return Lua.ConversionFit.Exact;
        return IsWhole ? Lua.ConversionFit.Lossy : Lua.ConversionFit.Good;
    }

    public override void Push(LuaState state, T value) => lua_pushnumber(state.Running, double.CreateTruncating(value));
}
