namespace Lua;

/// <summary>How well a script value serves as a host value; the best fit decides between overloads.</summary>
internal enum Fit
{
    None,
    Converted,
    Exact,
}

/// <summary>Carries values of one host type into the scripts and back.</summary>
internal abstract class Converter<T>
{
    public static readonly Converter<T> Instance = (Converter<T>)Converters.Create(typeof(T));

    /// <summary>What a script should have given, as an error message says it.</summary>
    public abstract string Expected { get; }

    public abstract Fit Fit(LuaState state, int index);

    /// <summary>Reads a value that fits.</summary>
    public abstract T Read(LuaState state, int index);

    public abstract void Push(LuaState state, T value);
}
