using static Lua.LuaJitApi;

namespace Lua;

/// <summary>A reference to a Lua value. It keeps the value alive until it is disposed of or garbage collected.</summary>
public abstract class LuaReference : IDisposable
{
    private bool released;

    internal LuaReference(LuaState state, int registryIndex) => (State, RegistryIndex) = (state, registryIndex);

    ~LuaReference() => State.Release(RegistryIndex);

    /// <summary>
    /// Whether the Lua value can still be used: false once this reference or the Lua state was disposed of. All operations then do
    /// nothing.
    /// </summary>
    public bool IsAlive => !released && State.IsAlive;

    internal LuaState State { get; }

    internal int RegistryIndex { get; }

    /// <summary>
    /// Whether both references are alive and refer to the same Lua value. They cannot be compared directly, because a value gets a new
    /// reference each time it is passed to the host.
    /// </summary>
    public bool IsSameAs(LuaReference other)
    {
        if (!IsAlive || !other.IsAlive || State != other.State)
            return false;
        lua_rawgeti(State.Running, Registry, RegistryIndex);
        lua_rawgeti(State.Running, Registry, other.RegistryIndex);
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
        State.Release(RegistryIndex);
    }
}
