using System.Numerics;
using static Lua.LuaJit;

namespace Lua;

/// <summary>Any number. A fraction given for a whole number is cut.</summary>
internal sealed class NumberConverter<T> : Converter<T>
    where T : struct, INumber<T>
{
    private static readonly bool IsWhole = T.One / (T.One + T.One) == T.Zero;

    public override string Expected => "number";

    public override Fit Fit(LuaState state, int index)
    {
        if (state.TypeAt(index) != LuaType.Number)
            return Lua.Fit.None;
        return !IsWhole || double.IsInteger(lua_tonumber(state.Running, index)) ? Lua.Fit.Exact : Lua.Fit.Converted;
    }

    public override T Read(LuaState state, int index) => T.CreateTruncating(lua_tonumber(state.Running, index));

    public override void Push(LuaState state, T value) => lua_pushnumber(state.Running, double.CreateTruncating(value));
}
