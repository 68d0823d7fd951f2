namespace Lua;

/// <summary>
/// A script function that the host keeps. There are two ways to call it: <c>Call</c> and <c>Ask</c> where the host needs
/// the outcome, which raise <see cref="ScriptException"/> when the script fails, and <c>Notify</c> where it does not,
/// which reports the failure to <see cref="LuaState.Failed"/> and goes on.
/// Values: whole and broken numbers, texts, booleans, null, <see cref="LuaTable"/>, <see cref="LuaFunction"/> and host objects.
/// </summary>
public sealed class LuaFunction : LuaHandle
{
    internal LuaFunction(LuaState state, int reference)
        : base(state, reference)
    {
    }

    public void Call()
    {
        using var call = new ScriptCall(this);
        call.Run(0);
    }

    public void Call<T1>(T1 first)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Run(0);
    }

    public void Call<T1, T2>(T1 first, T2 second)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Push(second);
        call.Run(0);
    }

    public void Call<T1, T2, T3>(T1 first, T2 second, T3 third)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Push(second);
        call.Push(third);
        call.Run(0);
    }

    /// <summary>Calls the function and gives its first result as <typeparamref name="TResult"/>, which may be nullable.</summary>
    public TResult Invoke<TResult>()
    {
        using var call = new ScriptCall(this);
        return call.Result<TResult>();
    }

    public TResult Invoke<T1, TResult>(T1 first)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        return call.Result<TResult>();
    }

    public TResult Invoke<T1, T2, TResult>(T1 first, T2 second)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Push(second);
        return call.Result<TResult>();
    }

    public TResult Invoke<T1, T2, T3, TResult>(T1 first, T2 second, T3 third)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Push(second);
        call.Push(third);
        return call.Result<TResult>();
    }

    /// <summary>Calls with any arguments and gives all results.</summary>
    public object?[] CallAny(params ReadOnlySpan<object?> arguments)
    {
        using var call = new ScriptCall(this);
        foreach (var argument in arguments)
            call.Push(argument);
        return call.Results();
    }

    /// <summary>Calls a function whose result nobody needs. False when it failed or is no longer alive.</summary>
    public bool Notify()
    {
        using var call = new ScriptCall(this);
        return call.TryRun();
    }

    public bool Notify<T1>(T1 first)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        return call.TryRun();
    }

    public bool Notify<T1, T2>(T1 first, T2 second)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Push(second);
        return call.TryRun();
    }

    public bool Notify<T1, T2, T3>(T1 first, T2 second, T3 third)
    {
        using var call = new ScriptCall(this);
        call.Push(first);
        call.Push(second);
        call.Push(third);
        return call.TryRun();
    }

    public bool NotifyAny(params ReadOnlySpan<object?> arguments)
    {
        using var call = new ScriptCall(this);
        foreach (var argument in arguments)
            call.Push(argument);
        return call.TryRun();
    }
}
