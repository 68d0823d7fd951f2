using Engine;
using GameHost;
using Lua;
using SafeType;

namespace Bench;

/// <summary>Cost of the client's framework.</summary>
internal static class FrameworkSuite
{
    private static int sink;

    public static void Run()
    {
        BindFirst();
        Measure.Milliseconds("safe_numbers_ms", SafeNumbers);
    }

    /// <summary>
    /// Cost of binding the classes for scripts. Only the first time counts, since a game does this once, at its start. A single run has no
    /// median, so this measures processor time, which other programs do not affect.
    /// </summary>
    private static void BindFirst()
    {
        using var state = new LuaState(_ => null);
        Log.Enabled = false;
        var before = Environment.CpuUsage.TotalTime;
        LuaBinder.Bind(state);
        Measure.Print("bind_ms", (Environment.CpuUsage.TotalTime - before).TotalMilliseconds, "ms");
    }

    /// <summary>A million operations, as the skills of a battle do them: half with integers, half with fractions.</summary>
    private static void SafeNumbers()
    {
        SafeInt whole = 1;
        SafeFloat fraction = 1f;
        for (var i = 0; i < 250_000; i++)
        {
            whole += i;
            whole /= 3;
            fraction *= 1.5f;
            fraction -= whole;
        }
        sink = whole + (int)fraction.v;
    }
}
