using Engine;
using GameHost;
using Lua;
using SafeType;

namespace Bench;

/// <summary>What the client's framework costs.</summary>
internal static class FrameworkSuite
{
    private static int sink;

    public static void Run()
    {
        BindFirst();
        Measure.Milliseconds("safe_numbers_ms", SafeNumbers);
    }

    /// <summary>
    /// The bindings of the scripts. Only the first time counts, since a game does this once, at its start; and as there is no median
    /// of one run, it is processor time, which other programs do not lengthen.
    /// </summary>
    private static void BindFirst()
    {
        using var state = new LuaState(_ => null);
        Log.Enabled = false;
        var before = Environment.CpuUsage.TotalTime;
        LuaBinder.Bind(state);
        Measure.Print("bind_ms", (Environment.CpuUsage.TotalTime - before).TotalMilliseconds, "ms");
    }

    /// <summary>A million operations, as the skills of a battle do them: half with whole numbers, half with broken ones.</summary>
    private static void SafeNumbers()
    {
        SafeInt whole = 1;
        SafeFloat broken = 1f;
        for (var i = 0; i < 250_000; i++)
        {
            whole += i;
            whole /= 3;
            broken *= 1.5f;
            broken -= whole;
        }
        sink = whole + (int)broken.v;
    }
}
