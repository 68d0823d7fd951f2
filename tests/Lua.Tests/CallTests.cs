/*
 * Exercises a `LuaState` from the host side: calls in both directions, table access, error
 * reporting, handle lifetime and built-in modules. xUnit builds a new instance for each test case,
 * so each one starts with a fresh state and an empty set of scripts, and `Dispose` closes that
 * state afterwards. Tests usually define Lua globals with `DoString`, fetch them as function or
 * table handles, and compare what crosses the boundary. Failures are expected as
 * `ScriptException`, or through the `Failed` event when a call only notifies.
 */
using System.Text.Json.Nodes;
using Xunit;

namespace Lua.Tests;

public sealed class CallTests : IDisposable
{
    private readonly Dictionary<string, string> files = [];
    private readonly LuaState state;

    /// <summary>
    /// The lambda looks in `files` on each request, so a test may add scripts after construction.
    /// An unknown name yields null, which `DoFile("Missing")` relies on to fail.
    /// </summary>
    public CallTests() =>
        state = new LuaState(name => files.TryGetValue(name, out var text) ? System.Text.Encoding.UTF8.GetBytes(text) : null);

    /// <summary>
    /// Some tests have closed the state already, so a second `Dispose` must be harmless.
    /// </summary>
    public void Dispose() => state.Dispose();

    [Fact]
    public void Values_round_trip_between_host_and_Lua()
    {
        state.DoString("Game = { echo = function(...) return ... end }");
        using var echo = state.GetFunction("Game.echo")!;
        using var table = state.NewTable();
        var self = new object();
        // The null sits mid-list so that a nil cannot cut the results short, and the embedded `\0`
        // shows that strings do not end at a zero byte.
        object?[] values = [1.5, "你好\0!", true, null, self, new string('x', 5000), 7.0];
        Assert.Equal(values, echo.CallAny(values));
        // Conversion to an integer truncates toward zero: -3.9 gives -3, not -4.
        Assert.Equal(-3, echo.Invoke<float, int>(-3.9f));
        Assert.Null(echo.Invoke<int?, int?>(null));
        Assert.Same(self, echo.Invoke<object, object>(self));
        Assert.Throws<ScriptException>(() => echo.Invoke<string, int>("5"));
        Assert.Null(state.GetFunction("Game.missing"));
        Assert.Null(state.GetFunction("Nothing.here.at.all"));
    }

    [Fact]
    public void Tables_are_read_and_written()
    {
        state.DoString("Rows = { 10, 20.5, 'c', name = 'Ann', level = 7 } Derived = setmetatable({}, { __index = Rows })");
        using var rows = state.GetTable("Rows")!;
        Assert.Equal([10.0, 20.5, "c"], rows.ToArray());
        Assert.Equal(7, rows.Get<int>("level"));
        // A value of the wrong type reads as the default here, whereas `Invoke` throws for a
        // mismatched result.
        Assert.Equal(0, rows.Get<int>("name"));
        Assert.Null(rows["nothing"]);
        Assert.Equal(5, rows.Entries().Count);
        using var derived = state.GetTable("Derived")!;
        Assert.Equal("Ann", derived.Get<string>("name"));
        rows["level"] = null;
        // Index 4 extends the sequence 1 to 3, so the length becomes 4. Entries stay at 5, because
        // `level` was removed just before.
        rows[4] = 44;
        Assert.Equal(4, rows.Length);
        Assert.Equal(5, rows.Entries().Count);
        // Neither `Deep` nor `er` exists yet, so the tables along the path have to be created.
        state.SetGlobal("Deep.er.value", 5);
        Assert.Equal(5, state.GetTable("Deep.er")!.Get<int>("value"));
    }

    [Fact]
    public void Script_errors_are_thrown_or_reported()
    {
        files["Fight/Broken"] = "local function hit() error('no target') end\nfunction Strike() hit() end";
        var reported = new List<ScriptException>();
        state.Failed += reported.Add;
        state.DoString("require 'Fight.Broken'");
        using var strike = state.GetFunction("Strike")!;
        var exception = Assert.Throws<ScriptException>(strike.Call);
        Assert.Equal("Fight/Broken:1: no target", exception.Message);
        Assert.Contains("Fight/Broken:2", exception.Traceback);
        Assert.False(strike.Notify());
        // A single entry proves that `Notify` reported its failure while the earlier throwing
        // `Call` did not.
        Assert.Equal("Fight/Broken:1: no target", Assert.Single(reported).Message);
        Assert.Contains("Missing", Assert.Throws<ScriptException>(() => state.DoFile("Missing")).Message);
        Assert.Throws<ScriptException>(() => state.DoString("this is no Lua"));
    }

    [Fact]
    public void Handles_stay_harmless_after_their_state_is_closed()
    {
        state.DoString("function Count() count = (count or 0) + 1 return count end Rows = { 1 }");
        var count = state.GetFunction("Count")!;
        var rows = state.GetTable("Rows")!;
        Assert.Equal(1, count.Invoke<int>());
        state.Dispose();
        Assert.False(count.IsAlive || rows.IsAlive);
        Assert.False(count.Notify());
        // A live state would have returned 2 here; the closed one gives the default.
        Assert.Equal(0, count.Invoke<int>());
        Assert.Empty(count.CallAny());
        Assert.Null(rows[1]);
        count.Dispose();
    }

    [Fact]
    public void Scripts_can_close_their_own_state()
    {
        state.SetGlobal("restart", new Action(state.Dispose));
        // The script still allocates a table after `restart()`, so closing from inside a call must
        // not pull the running Lua state away.
        state.DoString("restart() local still = { 'running' }");
        Assert.False(state.IsAlive);
        Assert.Throws<ObjectDisposedException>(() => state.DoString("return"));
    }

    /// <summary>These would overflow the native stack, which ends the process.</summary>
    [Theory]
    [InlineData("host()")]
    [InlineData("function again() coroutine.wrap(again)() end again()")]
    [InlineData("function again() assert(coroutine.resume(coroutine.create(again))) end again()")]
    public void Endless_host_script_recursion_fails(string chunk)
    {
        state.SetGlobal("host", new Action(() => state.DoString("host()")));
        // The second pass shows that the state recovers and the nesting limit works again after a
        // failure.
        for (var i = 0; i < 2; i++)
        {
            var exception = Assert.Throws<ScriptException>(() => state.DoString(chunk));
            Assert.Contains("too many nested", exception.Message, StringComparison.OrdinalIgnoreCase);
        }
    }

    /// <summary>A full Lua stack must not break the conversion of a deeply nested value.</summary>
    [Fact]
    public void Endless_script_recursion_fails()
    {
        var deep = JsonNode.Parse(new string('[', 60) + new string(']', 60))!;
        state.SetGlobal("deep", new Func<JsonNode>(() => deep));
        // The `+ 1` prevents a tail call, so each `dig` keeps its frame and `deep()` is converted
        // with ever less stack left.
        state.DoString("""
            local function dig() local value = deep() return dig() + 1 end
            local ok, problem = pcall(dig)
            assert(not ok and problem:find("overflow"), problem)
            """);
    }

    [Fact]
    public void Unreferenced_handles_are_released_on_collect()
    {
        state.DoString("""
            weak = setmetatable({}, { __mode = 'v' })
            function make() weak[1] = {} return weak[1] end
            """);
        // Creating the handle in a non-inlined method keeps this frame from holding a reference to
        // it. Finalizers must finish before `Collect`, and Lua's collector comes last, since only
        // then can the weak entry vanish.
        Forget(state);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        state.Collect();
        state.CollectGarbage();
        Assert.Null(state.GetTable("weak")![1]);

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static void Forget(LuaState state) => Assert.True(state.GetFunction("make")!.Invoke<LuaTable>().IsAlive);
    }

    [Fact]
    public void Native_modules_load_without_files()
    {
        foreach (var module in new[] { "lpeg", "bit", "socket.core", "cjson", "cjson.safe" })
            state.OpenModule(module);
        state.RegisterUnavailableModule("pb");
        // `match` returns the position after the match, so "ab" gives 3, and `-1` demands the end
        // of the subject. 5 xor 1 is 4.
        state.DoString("""
            assert(require("lpeg").match(require("lpeg").P("ab") * -1, "ab") == 3)
            assert(require("bit").bxor(5, 1) == 4)
            assert(require("socket.core").tcp)
            assert(require("cjson").encode({ 1, 2 }) == "[1,2]")
            assert(require("cjson.safe").decode("{") == nil)
            """);
        var exception = Assert.Throws<ScriptException>(() => state.DoString("require('pb').encode('x')"));
        Assert.Contains("'pb' is missing", exception.Message);
    }
}
