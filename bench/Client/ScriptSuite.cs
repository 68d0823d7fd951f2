/*
 * Measures calls from Lua to the host, property reads from Lua, and calls from the host to Lua.
 * For the first two the loop runs inside the script, so the host enters Lua only once for a
 * million calls; for the third the loop is in C#. The cost of the loop itself is part of each
 * figure.
 */
using Lua;

namespace Bench;

/// <summary>Cost of a call between host and scripts.</summary>
internal static class ScriptSuite
{
    // Enough for the host's code to reach its final, optimised version.
    private const int Calls = 1_000_000;

    public static void Run()
    {
        using var state = new LuaState(_ => null);
        state.Bind("Scales", typeof(TestTarget));
        state.DoString($$"""
            local scales = Scales.New()
            function fromScript()
              for i = 1, {{Calls}} do scales:Weigh(i, 2.5) end
            end
            function readName()
              local sum = 0
              for i = 1, {{Calls}} do sum = sum + scales.Heaviest end
            end
            function weigh(left, right) return left - right end
            """);
        // Locals are disposed in reverse order, so the functions are released before the state
        // they belong to.
        using var fromScript = state.GetFunction("fromScript")!;
        using var readName = state.GetFunction("readName")!;
        using var weigh = state.GetFunction("weigh")!;
        Measure.Nanoseconds("script_to_host_ns", Calls, fromScript.Call);
        Measure.Nanoseconds("script_reads_host_ns", Calls, readName.Call);
        Measure.Nanoseconds("host_to_script_ns", Calls, () =>
        {
            for (var i = 0; i < Calls; i++)
                weigh.Invoke<double, double, double>(i, 2.5);
        });
    }

    public sealed class TestTarget
    {
        /// <summary>
        /// An instance property, so that the script has to go through its scales object for each
        /// read.
        /// </summary>
        public int Heaviest => 5;

        public double Weigh(double left, double right) => left - right;
    }
}
