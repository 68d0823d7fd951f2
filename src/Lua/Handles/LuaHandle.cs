using static Lua.LuaJit;

namespace Lua;

/// <summary>A script value that the host keeps alive until it disposes of the handle or forgets it.</summary>
public abstract class LuaHandle : IDisposable
{
    private bool released;

    internal LuaHandle(LuaState state, int reference) => (State, Reference) = (state, reference);

    ~LuaHandle() => State.Release(Reference);

    /// <summary>False after <see cref="Dispose"/> and after the end of the script state; the handle then does nothing.</summary>
    public bool IsAlive => !released && State.IsAlive;

    internal LuaState State { get; }

    internal int Reference { get; }

    /// <summary>Both are alive and stand for one script value: each time a value comes to the host, it gets a handle of its own.</summary>
    public bool IsSameAs(LuaHandle other)
    {
        if (!IsAlive || !other.IsAlive || State != other.State)
            return false;
        lua_rawgeti(State.Running, Registry, Reference);
        lua_rawgeti(State.Running, Registry, other.Reference);
        var isSame = lua_topointer(State.Running, -1) == lua_topointer(State.Running, -2);
        lua_settop(State.Running, -3);
        return isSame;
    }

    public void Dispose()
    {
        if (released)
            return;
        released = true;
        GC.SuppressFinalize(this);
        State.Release(Reference);
    }
}
