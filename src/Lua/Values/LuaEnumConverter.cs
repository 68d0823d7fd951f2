/*
 * Passes an enum as its underlying number, borrowing the long converter for reading and rating.
 */
using System.Runtime.CompilerServices;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Passes enum values as numbers.</summary>
internal sealed class LuaEnumConverter<T> : LuaValueConverter<T>
    where T : struct, Enum
{
    public override string Expected => $"number ({typeof(T).Name})";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var isNumber = LuaValueConverter<long>.Instance.TryRead(state, index, out var number);
        // No enum is wider than a long, so the reinterpretation stays within the variable. It runs
        // even when the read failed.
        value = Unsafe.As<long, T>(ref number);
        return isNumber;
    }

    public override LuaConversionFit Fit(LuaState state, int index) => LuaValueConverter<long>.Instance.Fit(state, index);

    /// <summary>
    /// Four-byte enums, the default size, skip the boxing that Convert needs.
    /// </summary>
    public override void Push(LuaState state, T value) =>
        lua_pushnumber(state.Running, Unsafe.SizeOf<T>() == 4 ? Unsafe.As<T, int>(ref value) : Convert.ToDouble(value));
}
