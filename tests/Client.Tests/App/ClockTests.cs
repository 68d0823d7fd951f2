using Engine;
using GameHost;
using Lua;
using Xunit;

public sealed class ClockTests : HeadlessGame
{
    private readonly AlarmClockManager clock;
    private readonly LuaState lua = new(_ => null);

    public ClockTests()
    {
        clock = Facade.AddManager<AlarmClockManager>(ManagerName.AlarmClock);
        lua.SetGlobal("clock", clock);
        lua.DoString("rung = ''");
    }

    private string Rung
    {
        get
        {
            lua.DoString("result = { rung }");
            return (string)lua.GetTable("result")![1]!;
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        lua.Dispose();
    }

    [Fact]
    public void The_clock_walks_over_short_corrections_and_jumps_over_long_ones()
    {
        clock.SetStartTime(1000.25);
        Assert.Equal((1000, 1000.25), (clock.GetTime(), clock.GetAccurateTime()));
        clock.SetStartTime(1000);
        SetAlarm("a", 1000);
        SetAlarm("b", 1003);
        SetAlarm("c", 1010);
        clock.SetStartTime(1004.5);
        Assert.Equal(("b", 1004, 1004.5), (Rung, clock.GetTime(), clock.GetAccurateTime()));
        clock.SetStartTime(1033.9);
        Assert.Equal(("b c", 1033), (Rung, clock.GetTime()));
        SetAlarm("d", 1040);
        clock.SetStartTime(1063);
        clock.SetStartTime(999);
        Assert.Equal(("b c", 999), (Rung, clock.GetTime()));
    }

    [Fact]
    public void The_clock_goes_on_while_the_game_is_paused()
    {
        Game.Frame(1.0);
        Assert.Equal(0, clock.GetTime());
        clock.SetStartTime(100);
        Time.Scale = 0f;
        SetAlarm("a", 102);
        Game.Frame(2.5);
        Assert.Equal(("a", 102), (Rung, clock.GetTime()));
        Assert.Equal(102.5, clock.GetAccurateTime(), 1e-5);
    }

    [Fact]
    public void A_failing_alarm_stops_no_other_and_a_replaced_one_is_silent()
    {
        clock.SetStartTime(0);
        SetAlarm("broken", 1, "error('broken alarm')");
        SetAlarm("a", 1, "rung = 'never'");
        SetAlarm("a", 2, "rung = rung .. 'A'");
        SetAlarm("gone", 3);
        clock.RemoveACItem("gone");
        clock.RemoveACItem("gone");
        clock.UpdateByElapse(10);
        Assert.Equal("A", Rung);
    }

    [Fact]
    public void Delays_that_hardly_differ_share_a_wait()
    {
        var half = Yielders.GetWaitForSeconds(0.5f);
        Assert.Same(half, Yielders.GetWaitForSeconds(0.500001f));
        Assert.NotSame(half, Yielders.GetWaitForSeconds(0.5001f));
        Assert.NotSame(half, Yielders.GetWaitForSeconds(0.4999f));
        Assert.Same(half, Yielders.GetWaitForSeconds(0.5f));
    }

    [Fact]
    public void The_framework_timer_calls_its_entries_each_second()
    {
        var timer = Facade.AddManager<TimerManager>(ManagerName.Timer);
        var ticking = new TimerInfo("ticking", new Target());
        var stopped = new TimerInfo("stopped", new Target());
        foreach (var info in new[] { ticking, ticking, stopped })
            timer.AddTimerEvent(info);
        timer.StopTimerEvent(stopped);
        timer.ResumeTimerEvent(stopped);
        Frames(160);
        Assert.Equal((4, 0), (ticking.tick, stopped.tick));
        timer.RemoveTimerEvent(ticking);
        Frames(60);
        timer.ResumeTimerEvent(ticking);
        timer.AddTimerEvent(ticking);
        timer.StopTimer();
        Frames(60);
        Assert.Equal(4, ticking.tick);
    }

    private void SetAlarm(string key, double time, string? script = null)
    {
        lua.DoString($"function alarm() {script ?? $"rung = (rung .. ' {key}'):gsub('^ ', '')"} end");
        clock.AddACTime(key, new AlarmClockItem(time, lua.GetFunction("alarm")));
    }

    private sealed class Target : ITimerBehaviour
    {
        public void TimerUpdate() { }
    }
}
