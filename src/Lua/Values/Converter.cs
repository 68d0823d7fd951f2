using System.Diagnostics.CodeAnalysis;

namespace Lua;

/// <summary>How well a script value serves as a host value; the sum over the arguments decides between overloads.</summary>
internal enum Fit
{
    None,

    /// <summary>Only by losing something, such as the fraction of a number.</summary>
    Poor,
    Good,
    Exact,
}

/// <summary>Carries values of one host type into the scripts and back.</summary>
internal abstract class Converter<T> : IConverter
{
    public static readonly Converter<T> Instance = (Converter<T>)Converters.Create(typeof(T));

    /// <summary>What a script should have given, as an error message says it.</summary>
    public abstract string Expected { get; }

    public abstract bool TryRead(LuaState state, int index, [MaybeNullWhen(false)] out T value);

    public abstract Fit Fit(LuaState state, int index);

    public abstract void Push(LuaState state, T value);

    void IConverter.PushBoxed(LuaState state, object value) => Push(state, (T)value);
}

/// <summary>A converter where the type is known only while the game runs.</summary>
internal interface IConverter
{
    Fit Fit(LuaState state, int index);

    void PushBoxed(LuaState state, object value);
}
