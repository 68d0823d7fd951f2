namespace Lua;

/// <summary>A value type that stands for a number or a text, such as one that hides it in memory: the scripts see the plain value.</summary>
internal sealed class DisguiseConverter<T, TPlain> : Converter<T>
    where T : struct
{
    private static readonly Func<TPlain, T> Disguise = Conversion<TPlain, T>();
    private static readonly Func<T, TPlain> Reveal = Conversion<T, TPlain>();

    public override string Expected => Converter<TPlain>.Instance.Expected;

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var fits = Converter<TPlain>.Instance.TryRead(state, index, out var plain);
        value = fits ? Disguise(plain!) : default;
        return fits;
    }

    public override Fit Fit(LuaState state, int index) => Converter<TPlain>.Instance.Fit(state, index);

    public override void Push(LuaState state, T value) => Converter<TPlain>.Instance.Push(state, Reveal(value));

    private static Func<TFrom, TTo> Conversion<TFrom, TTo>() => typeof(T)
        .GetMethods()
        .First(m => m.Name == "op_Implicit" && m.ReturnType == typeof(TTo) && m.GetParameters()[0].ParameterType == typeof(TFrom))
        .CreateDelegate<Func<TFrom, TTo>>();
}
