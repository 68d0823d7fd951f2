using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// A call to a script function: push the arguments, run it, read the results. Disposing of it restores the Lua stack. Does nothing if the
/// function is no longer alive.
/// </summary>
internal readonly ref struct LuaFunctionCall
{
    private readonly LuaState? state;
    private readonly int top;

    public LuaFunctionCall(LuaReference function)
    {
        if (!function.IsAlive)
            return;
        state = function.State;
        state.Enter();
        top = lua_gettop(state.Running);
        lua_rawgeti(state.Running, Registry, state.Runtime.Describe.RegistryIndex);
        lua_rawgeti(state.Running, Registry, function.RegistryIndex);
    }

    private int First => top + 2;

    public void Push<T>(T value)
    {
        if (state is not null)
            LuaValueConverter<T>.Instance.Push(state, value);
    }

    public void Run(int results)
    {
        if (state is not null && !TryCall(state, results))
            throw state.PopError();
    }

    /// <summary>
    /// Calls the script function and ignores its results. Returns false if the function is no longer alive, or if it fails; its error is
    /// then reported to <see cref="LuaState.Failed"/> and not thrown.
    /// </summary>
    public bool TryRun()
    {
        if (state is null)
            return false;
        if (TryCall(state, 0))
            return true;
        state.Report(state.PopError());
        return false;
    }

    public T Result<T>()
    {
        if (state is null)
            return default!;
        Run(1);
        return state.Read<T>(First);
    }

    /// <summary>
    /// Calls the script function and returns its first result, or the default value of <typeparamref name="T"/> if the result has another
    /// type or the function is no longer alive. Throws the errors of the script.
    /// </summary>
    public T? ResultOrDefault<T>()
    {
        if (state is null)
            return default;
        Run(1);
        return state.ReadOrDefault<T>(First);
    }

    public object?[] Results()
    {
        if (state is null)
            return [];
        Run(MultipleResults);
        var results = new object?[lua_gettop(state.Running) - top - 1];
        for (var i = 0; i < results.Length; i++)
            results[i] = state.Read<object?>(First + i);
        return results;
    }

    public void Dispose()
    {
        if (state is null)
            return;
        lua_settop(state.Running, top);
        state.Leave();
    }

    private bool TryCall(LuaState state, int results) =>
        lua_pcall(state.Running, lua_gettop(state.Running) - First, results, top + 1) == 0;
}
