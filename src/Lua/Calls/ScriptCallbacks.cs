using static Lua.LuaJit;

namespace Lua;

/// <summary>Finds the delegate again that a script function has become, as long as the host holds it.</summary>
internal sealed class ScriptCallbacks(LuaState state)
{
    private readonly Dictionary<(nint Function, Type Type), WeakReference<Delegate>> known = [];
    private int cleanAt = 64;

    public T Get<T>(int index)
        where T : Delegate
    {
        // The address serves as the name of the function: while the delegate lives, it keeps the function in its place.
        var key = (lua_topointer(state.Running, index), typeof(T));
        if (known.TryGetValue(key, out var kept) && kept.TryGetTarget(out var callback) && IsAlive(callback))
            return (T)callback;
        var type = typeof(T) == typeof(Delegate) || typeof(T) == typeof(MulticastDelegate) ? typeof(Action) : typeof(T);
        callback = ScriptCallback.Create(type, state.Read<LuaFunction>(index));
        known[key] = new WeakReference<Delegate>(callback);
        if (known.Count >= cleanAt)
            Clean();
        return (T)callback;
    }

    private static bool IsAlive(Delegate callback) => ((ScriptCallback)callback.Target!).Function.IsAlive;

    /// <summary>Drops the entries of delegates that are gone.</summary>
    private void Clean()
    {
        foreach (var (key, kept) in known)
        {
            if (!kept.TryGetTarget(out _))
                known.Remove(key);
        }
        cleanAt = Math.Max(64, known.Count * 2);
    }
}
