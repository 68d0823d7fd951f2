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

    public void Dispose()
    {
        if (released)
            return;
        released = true;
        GC.SuppressFinalize(this);
        State.Release(Reference);
    }
}
