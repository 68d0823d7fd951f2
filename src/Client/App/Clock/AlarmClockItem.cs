using Lua;

namespace GameHost;

/// <summary>An alarm of the <see cref="AlarmClockManager"/>; scripts make them.</summary>
public sealed class AlarmClockItem(double time, LuaFunction? luaHandler = null) : IDisposable
{
    /// <summary>The clock time in seconds at which it rings.</summary>
    public double m_time = time;

    /// <summary>Called without arguments.</summary>
    public LuaFunction? m_luaHandler = luaHandler;

    /// <summary>Rings when its time lies after <paramref name="oldTime"/> and not after <paramref name="newTime"/>.</summary>
    public bool CheckIsDone(double oldTime, double newTime)
    {
        if (m_time <= oldTime || m_time > newTime)
            return false;
        DoRinging();
        return true;
    }

    public void DoRinging() => m_luaHandler?.Notify();

    public void Dispose()
    {
        m_luaHandler?.Dispose();
        m_luaHandler = null;
    }
}
