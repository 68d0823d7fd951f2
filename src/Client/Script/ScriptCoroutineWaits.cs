using System.Collections;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Wakes script coroutines: each wait is a routine of the script host, so a script can wait for all that a routine can.
/// </summary>
public sealed class ScriptCoroutineWaits(LuaManager host)
{
    /// <summary>Calls <paramref name="wake"/> when the wait is over; a failure of the script is logged.</summary>
    public Routine Start(object wait, LuaFunction wake) => host.StartRoutine(Run(wait, wake));

    public void Stop(Routine wait) => host.StopRoutine(wait);

    private static IEnumerator Run(object wait, LuaFunction wake)
    {
        yield return wait;
        wake.Notify();
        wake.Dispose();
    }
}
