using System.Numerics;
using static Lua.LuaJit;

namespace Lua;

/// <summary>Any number. A fraction given for a whole number is cut; between overloads, whole numbers prefer whole types.</summary>
internal sealed class NumberConverter<T> : Converter<T>
    where T : struct, INumber<T>
{
    private static readonly bool IsWhole = T.One / (T.One + T.One) == T.Zero;

    public override string Expected => "number";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        value = T.CreateTruncating(lua_tonumber(state.Running, index));
        return state.TypeAt(index) == LuaType.Number;
    }

    public override Fit Fit(LuaState state, int index)
    {
        if (state.TypeAt(index) != LuaType.Number)
            return Lua.Fit.None;
        if (IsWhole == double.IsInteger(lua_tonumber(state.Running, index)))
            return Lua.Fit.Exact;
        return IsWhole ? Lua.Fit.Poor : Lua.Fit.Good;
    }

    public override void Push(LuaState state, T value) => lua_pushnumber(state.Running, double.CreateTruncating(value));
}

/// <summary>A value type that stands for a plain number, such as one that hides it in memory: the scripts see the number.</summary>
internal sealed class DisguisedNumberConverter<T, TNumber> : Converter<T>
    where T : struct
    where TNumber : struct, INumber<TNumber>
{
    private static readonly Func<TNumber, T> Disguise = Conversion<TNumber, T>();
    private static readonly Func<T, TNumber> Reveal = Conversion<T, TNumber>();

    public override string Expected => "number";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var isNumber = Converter<TNumber>.Instance.TryRead(state, index, out var number);
        value = isNumber ? Disguise(number) : default;
        return isNumber;
    }

    public override Fit Fit(LuaState state, int index) => Converter<TNumber>.Instance.Fit(state, index);

    public override void Push(LuaState state, T value) => Converter<TNumber>.Instance.Push(state, Reveal(value));

    private static Func<TFrom, TTo> Conversion<TFrom, TTo>() => typeof(T)
        .GetMethods()
        .First(m => m.Name == "op_Implicit" && m.ReturnType == typeof(TTo) && m.GetParameters()[0].ParameterType == typeof(TFrom))
        .CreateDelegate<Func<TFrom, TTo>>();
}
