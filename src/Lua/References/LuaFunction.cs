namespace Lua;

/// <summary>
/// A reference to a script function. <c>Call</c> and <c>Invoke</c> throw a <see cref="ScriptException"/> if the script fails; <c>Notify</c>
/// reports the error to <see cref="LuaState.Failed"/> and returns. Arguments and results can be numbers, strings, booleans, null,
/// <see cref="LuaTable"/>, <see cref="LuaFunction"/> and host objects.
/// </summary>
public sealed class LuaFunction : LuaReference
{
    internal LuaFunction(LuaState state, int registryIndex)
        : base(state, registryIndex)
    {
    }

    public void Call()
    {
        using var call = new LuaFunctionCall(this);
        call.Run(0);
    }

    public void Call<T1>(T1 first)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Run(0);
    }

    public void Call<T1, T2>(T1 first, T2 second)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Push(second);
        call.Run(0);
    }

    public void Call<T1, T2, T3>(T1 first, T2 second, T3 third)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Push(second);
        call.Push(third);
        call.Run(0);
    }

    /// <summary>
    /// Calls the function and returns its first result as <typeparamref name="TResult"/>, which may be nullable. Returns the default value
    /// if this reference was disposed of.
    /// </summary>
    public TResult Invoke<TResult>()
    {
        using var call = new LuaFunctionCall(this);
        return call.Result<TResult>();
    }

    public TResult Invoke<T1, TResult>(T1 first)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        return call.Result<TResult>();
    }

    public TResult Invoke<T1, T2, TResult>(T1 first, T2 second)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Push(second);
        return call.Result<TResult>();
    }

    public TResult Invoke<T1, T2, T3, TResult>(T1 first, T2 second, T3 third)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Push(second);
        call.Push(third);
        return call.Result<TResult>();
    }

    /// <summary>Calls the function with any number of arguments of any type, and returns all its results.</summary>
    public object?[] CallAny(params ReadOnlySpan<object?> arguments)
    {
        using var call = new LuaFunctionCall(this);
        foreach (var argument in arguments)
            call.Push(argument);
        return call.Results();
    }

    /// <summary>
    /// Calls the function and ignores its results. Returns false if it fails or this reference was disposed of. Errors are reported
    /// to <see cref="LuaState.Failed"/> and not thrown.
    /// </summary>
    public bool Notify()
    {
        using var call = new LuaFunctionCall(this);
        return call.TryRun();
    }

    public bool Notify<T1>(T1 first)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        return call.TryRun();
    }

    public bool Notify<T1, T2>(T1 first, T2 second)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Push(second);
        return call.TryRun();
    }

    public bool Notify<T1, T2, T3>(T1 first, T2 second, T3 third)
    {
        using var call = new LuaFunctionCall(this);
        call.Push(first);
        call.Push(second);
        call.Push(third);
        return call.TryRun();
    }

    public bool NotifyAny(params ReadOnlySpan<object?> arguments)
    {
        using var call = new LuaFunctionCall(this);
        foreach (var argument in arguments)
            call.Push(argument);
        return call.TryRun();
    }
}
