using System.Diagnostics.CodeAnalysis;

namespace Lua;

/// <summary>How well a Lua value fits a host type. Overloads are chosen by the sum over their arguments.</summary>
internal enum LuaConversionFit
{
    None,

    /// <summary>Convertible with a loss, such as the fraction of a number.</summary>
    Lossy,
    Good,
    Exact,
}

/// <summary>Converts values of a host type to Lua and back.</summary>
internal abstract class LuaValueConverter<T> : ILuaValueConverter
{
    public static readonly LuaValueConverter<T> Instance = (LuaValueConverter<T>)LuaValueConverterFactory.Create(typeof(T));

    /// <summary>Name of the Lua values that can be converted, such as "boolean". Used in error messages about other values.</summary>
    public abstract string Expected { get; }

    /// <summary>
    /// Converts the Lua value at a stack index. Returns false if the value is of a type that cannot be
    /// converted to <typeparamref name="T"/>.
    /// </summary>
    public abstract bool TryRead(LuaState state, int index, [MaybeNullWhen(false)] out T value);

    public abstract LuaConversionFit Fit(LuaState state, int index);

    public abstract void Push(LuaState state, T value);

    void ILuaValueConverter.PushBoxed(LuaState state, object value) => Push(state, (T)value);
}

/// <summary>Non-generic access to a converter, for types known only at run time.</summary>
internal interface ILuaValueConverter
{
    string Expected { get; }

    LuaConversionFit Fit(LuaState state, int index);

    void PushBoxed(LuaState state, object value);
}
