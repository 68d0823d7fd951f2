using Lua;

namespace GameHost;

/// <summary>An alarm of the <see cref="AlarmClockManager"/>. Created by scripts.</summary>
public sealed class AlarmClockItem(double time, LuaFunction? luaHandler = null) : IDisposable
{
    /// <summary>Server time in seconds at which the alarm goes off.</summary>
    public double m_time = time;

    /// <summary>Called without arguments.</summary>
    public LuaFunction? m_luaHandler = luaHandler;

    /// <summary>
    /// Goes off if its time is after <paramref name="oldTime"/> and not after <paramref name="newTime"/>. Returns whether it did.
    /// </summary>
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
