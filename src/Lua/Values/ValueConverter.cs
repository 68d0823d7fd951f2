using System.Diagnostics.CodeAnalysis;

namespace Lua;

/// <summary>How well a script value serves as a host value; the sum over the arguments decides between overloads.</summary>
internal enum ConversionFit
{
    None,

    /// <summary>Only by losing something, such as the fraction of a number.</summary>
    Lossy,
    Good,
    Exact,
}

/// <summary>Carries values of one host type into the scripts and back.</summary>
internal abstract class ValueConverter<T> : IValueConverter
{
    public static readonly ValueConverter<T> Instance = (ValueConverter<T>)ValueConverters.Create(typeof(T));

    /// <summary>What a script should have given, as an error message says it.</summary>
    public abstract string Expected { get; }

    public abstract bool TryRead(LuaState state, int index, [MaybeNullWhen(false)] out T value);

    public abstract ConversionFit Fit(LuaState state, int index);

    public abstract void Push(LuaState state, T value);

    void IValueConverter.PushBoxed(LuaState state, object value) => Push(state, (T)value);
}

/// <summary>A converter where the type is known only while the game runs.</summary>
internal interface IValueConverter
{
    ConversionFit Fit(LuaState state, int index);

    void PushBoxed(LuaState state, object value);
}
