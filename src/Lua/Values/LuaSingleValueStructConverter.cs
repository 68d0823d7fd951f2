/*
 * Handles wrapper structs by converting their plain value with its own converter, and applying the
 * struct's implicit operators on the way in and out.
 */
namespace Lua;

/// <summary>
/// Converts value types that wrap a number or string, for example to obfuscate it in memory. Scripts see the plain value.
/// </summary>
internal sealed class LuaSingleValueStructConverter<T, TPlain> : LuaValueConverter<T>
    where T : struct
{
    /// <summary>
    /// Looked up once per pair of types and kept as delegates, so that conversions need no
    /// reflection.
    /// </summary>
    private static readonly Func<TPlain, T> Wrap = Conversion<TPlain, T>();
    private static readonly Func<T, TPlain> Unwrap = Conversion<T, TPlain>();

    public override string Expected => LuaValueConverter<TPlain>.Instance.Expected;

    public override bool TryRead(LuaState state, int index, out T value)
    {
        var fits = LuaValueConverter<TPlain>.Instance.TryRead(state, index, out var plain);
        // Wrap runs only on a value that was really read.
        value = fits ? Wrap(plain!) : default;
        return fits;
    }

    public override LuaConversionFit Fit(LuaState state, int index) => LuaValueConverter<TPlain>.Instance.Fit(state, index);

    public override void Push(LuaState state, T value) => LuaValueConverter<TPlain>.Instance.Push(state, Unwrap(value));

    /// <summary>
    /// All implicit operators share one name, so both the parameter and the return type must match.
    /// First throws if there is none; the factory checks for both directions beforehand.
    /// </summary>
    private static Func<TFrom, TTo> Conversion<TFrom, TTo>() => typeof(T)
        .GetMethods()
        .First(m => m.Name == "op_Implicit" && m.ReturnType == typeof(TTo) && m.GetParameters()[0].ParameterType == typeof(TFrom))
        .CreateDelegate<Func<TFrom, TTo>>();
}
