using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// Caches the delegates created from script functions, so that a function keeps its delegate as long as the host uses it.
/// </summary>
internal sealed class ScriptDelegateCache(LuaState state)
{
    private readonly Dictionary<(nint Function, Type Type), WeakReference<Delegate>> delegates = [];
    private int cleanupThreshold = 64;

    public T Get<T>(int index)
        where T : Delegate
    {
        // The address identifies the function: the delegate keeps it alive, and Lua does not move objects.
        var key = (lua_topointer(state.Running, index), typeof(T));
        if (delegates.TryGetValue(key, out var kept) && kept.TryGetTarget(out var callback) && IsAlive(callback))
            return (T)callback;
        var type = typeof(T) == typeof(Delegate) || typeof(T) == typeof(MulticastDelegate) ? typeof(Action) : typeof(T);
        callback = ScriptDelegateTarget.Create(type, state.Read<LuaFunction>(index));
        delegates[key] = new WeakReference<Delegate>(callback);
        if (delegates.Count >= cleanupThreshold)
            Clean();
        return (T)callback;
    }

    private static bool IsAlive(Delegate callback) => ((ScriptDelegateTarget)callback.Target!).Function.IsAlive;

    /// <summary>Removes the entries of collected delegates.</summary>
    private void Clean()
    {
        foreach (var (key, kept) in delegates)
        {
            if (!kept.TryGetTarget(out _))
                delegates.Remove(key);
        }
        cleanupThreshold = Math.Max(64, delegates.Count * 2);
    }
}
