namespace Lua;

/// <summary>
/// A script function that the host keeps. There are two ways to call it: <c>Call</c> where the host needs the result, which
/// raises <see cref="ScriptException"/> when the script fails, and <c>Notify</c> where it does not, which logs the failure and goes on.
/// Values: whole and broken numbers, texts, booleans, null, <see cref="LuaTable"/>, <see cref="LuaFunction"/> and host objects.
/// </summary>
public sealed class LuaFunction : IDisposable
{
    public bool IsAlive => throw new NotImplementedException();

    public void Call() => throw new NotImplementedException();

    public void Call<T1>(T1 first) => throw new NotImplementedException();

    public void Call<T1, T2>(T1 first, T2 second) => throw new NotImplementedException();

    public void Call<T1, T2, T3>(T1 first, T2 second, T3 third) => throw new NotImplementedException();

    /// <summary>Calls the function and gives its first result as <typeparamref name="TResult"/>, which may be nullable.</summary>
    public TResult Ask<TResult>() => throw new NotImplementedException();

    public TResult Ask<T1, TResult>(T1 first) => throw new NotImplementedException();

    public TResult Ask<T1, T2, TResult>(T1 first, T2 second) => throw new NotImplementedException();

    public TResult Ask<T1, T2, T3, TResult>(T1 first, T2 second, T3 third) => throw new NotImplementedException();

    /// <summary>Calls with any arguments and gives all results.</summary>
    public object?[] CallAny(params ReadOnlySpan<object?> arguments) => throw new NotImplementedException();

    /// <summary>Calls a function whose result nobody needs. False when it failed or is no longer alive.</summary>
    public bool Notify() => throw new NotImplementedException();

    public bool Notify<T1>(T1 first) => throw new NotImplementedException();

    public bool Notify<T1, T2>(T1 first, T2 second) => throw new NotImplementedException();

    public bool Notify<T1, T2, T3>(T1 first, T2 second, T3 third) => throw new NotImplementedException();

    public bool NotifyAny(params ReadOnlySpan<object?> arguments) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
