using System.Collections;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Resumes script coroutines. Each wait runs as a routine of the script host and can wait for anything that a routine can.
/// </summary>
public sealed class ScriptCoroutineResumer(LuaManager host)
{
    /// <summary>Calls <paramref name="wake"/> when the wait is over. Script errors are logged.</summary>
    public Routine Start(object wait, LuaFunction wake) => host.StartRoutine(Run(wait, wake));

    public void Stop(Routine wait) => host.StopRoutine(wait);

    private static IEnumerator Run(object wait, LuaFunction wake)
    {
        yield return wait;
        wake.Notify();
        wake.Dispose();
    }
}
