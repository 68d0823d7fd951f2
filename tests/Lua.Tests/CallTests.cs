using System.Text.Json.Nodes;
using Xunit;

namespace Lua.Tests;

public sealed class CallTests : IDisposable
{
    private readonly Dictionary<string, string> files = [];
    private readonly LuaState state;

    public CallTests() =>
        state = new LuaState(name => files.TryGetValue(name, out var text) ? System.Text.Encoding.UTF8.GetBytes(text) : null);

    public void Dispose() => state.Dispose();

    [Fact]
    public void Values_go_both_ways()
    {
        state.DoString("Game = { echo = function(...) return ... end }");
        using var echo = state.GetFunction("Game.echo")!;
        using var table = state.NewTable();
        var self = new object();
        object?[] values = [1.5, "你好\0!", true, null, self, new string('x', 5000), 7.0];
        Assert.Equal(values, echo.CallAny(values));
        Assert.Equal(-3, echo.Ask<float, int>(-3.9f));
        Assert.Null(echo.Ask<int?, int?>(null));
        Assert.Same(self, echo.Ask<object, object>(self));
        Assert.Throws<ScriptException>(() => echo.Ask<string, int>("5"));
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
        Assert.Equal(0, rows.Get<int>("name"));
        Assert.Null(rows["nothing"]);
        Assert.Equal(5, rows.Entries().Count);
        using var derived = state.GetTable("Derived")!;
        Assert.Equal("Ann", derived.Get<string>("name"));
        rows["level"] = null;
        rows[4] = 44;
        Assert.Equal(4, rows.Length);
        Assert.Equal(5, rows.Entries().Count);
        state.SetGlobal("Deep.er.value", 5);
        Assert.Equal(5, state.GetTable("Deep.er")!.Get<int>("value"));
    }

    [Fact]
    public void A_failing_script_raises_its_message_or_is_reported()
    {
        files["Fight/Broken"] = "local function hit() error('no target') end\nfunction Strike() hit() end";
        var reported = new List<ScriptException>();
        state.Failed += reported.Add;
        state.DoString("require 'Fight.Broken'");
        using var strike = state.GetFunction("Strike")!;
        var failure = Assert.Throws<ScriptException>(strike.Call);
        Assert.Equal("Fight/Broken:1: no target", failure.Message);
        Assert.Contains("Fight/Broken:2", failure.Traceback);
        Assert.False(strike.Notify());
        Assert.Equal("Fight/Broken:1: no target", Assert.Single(reported).Message);
        Assert.Contains("Missing", Assert.Throws<ScriptException>(() => state.DoFile("Missing")).Message);
        Assert.Throws<ScriptException>(() => state.DoString("this is no Lua"));
    }

    [Fact]
    public void Handles_outlive_their_state()
    {
        state.DoString("function Count() count = (count or 0) + 1 return count end Rows = { 1 }");
        var count = state.GetFunction("Count")!;
        var rows = state.GetTable("Rows")!;
        Assert.Equal(1, count.Ask<int>());
        state.Dispose();
        Assert.False(count.IsAlive || rows.IsAlive);
        Assert.False(count.Notify());
        Assert.Equal(0, count.Ask<int>());
        Assert.Empty(count.CallAny());
        Assert.Null(rows[1]);
        count.Dispose();
    }

    [Fact]
    public void A_script_may_end_its_own_state()
    {
        state.SetGlobal("restart", new Action(state.Dispose));
        state.DoString("restart() local still = { 'running' }");
        Assert.False(state.IsAlive);
        Assert.Throws<ObjectDisposedException>(() => state.DoString("return"));
    }

    /// <summary>They would use up the process's stack, which nothing survives.</summary>
    [Theory]
    [InlineData("host()")]
    [InlineData("function again() coroutine.wrap(again)() end again()")]
    [InlineData("function again() assert(coroutine.resume(coroutine.create(again))) end again()")]
    public void Endless_calls_back_and_forth_fail(string chunk)
    {
        state.SetGlobal("host", new Action(() => state.DoString("host()")));
        for (var i = 0; i < 2; i++)
            Assert.Contains("without end", Assert.Throws<ScriptException>(() => state.DoString(chunk)).Message);
    }

    /// <summary>A full stack must not surprise the host while it hands over a deep value.</summary>
    [Fact]
    public void A_script_that_calls_itself_without_end_fails()
    {
        var deep = JsonNode.Parse(new string('[', 60) + new string(']', 60))!;
        state.SetGlobal("deep", new Func<JsonNode>(() => deep));
        state.DoString("""
            local function dig() local value = deep() return dig() + 1 end
            local ok, problem = pcall(dig)
            assert(not ok and problem:find("overflow"), problem)
            """);
    }

    [Fact]
    public void Forgotten_handles_are_released_by_collect()
    {
        state.DoString("""
            weak = setmetatable({}, { __mode = 'v' })
            function make() weak[1] = {} return weak[1] end
            """);
        Forget(state);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        state.Collect();
        state.CollectGarbage();
        Assert.Null(state.GetTable("weak")![1]);

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static void Forget(LuaState state) => Assert.True(state.GetFunction("make")!.Ask<LuaTable>().IsAlive);
    }

    [Fact]
    public void Native_modules_are_there_without_files()
    {
        foreach (var module in new[] { "lpeg", "bit", "socket.core", "cjson", "cjson.safe" })
            state.OpenModule(module);
        state.OpenMissingModule("pb");
        state.DoString("""
            assert(require("lpeg").match(require("lpeg").P("ab") * -1, "ab") == 3)
            assert(require("bit").bxor(5, 1) == 4)
            assert(require("socket.core").tcp)
            assert(require("cjson").encode({ 1, 2 }) == "[1,2]")
            assert(require("cjson.safe").decode("{") == nil)
            """);
        var failure = Assert.Throws<ScriptException>(() => state.DoString("require('pb').encode('x')"));
        Assert.Contains("'pb' is missing", failure.Message);
    }
}
