/*
 * Tests the alarm clock, the cache of wait objects and the framework timer in a headless game. The
 * alarm tests add alarms through a Lua function that logs each ring in the table rung, and then
 * move the clock by setting its time, by running a frame or by calling UpdateByElapse. They
 * compare the log, joined into one string, with the expected order.
 */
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
        lua.Bind("AlarmClockItem", typeof(AlarmClockItem));
        lua.SetGlobal("clock", clock);
        // The key is logged before the action runs, so an alarm whose action fails still shows up,
        // and whatever an action logs follows its key.
        lua.DoString("""
            rung = {}
            function alarm(key, time, action)
              clock:AddACTime(key, AlarmClockItem.New(time, function()
                rung[#rung + 1] = key
                if action then action() end
              end))
            end
            """);
    }

    private string Rung => string.Join(' ', lua.GetTable("rung")!.ToArray());

    public override void Dispose()
    {
        base.Dispose();
        lua.Dispose();
    }

    [Fact]
    public void Alarms_fire_for_seconds_skipped_by_short_clock_corrections_but_not_by_long_ones()
    {
        clock.SetStartTime(1000.25);
        Assert.Equal((1000, 1000.25), (clock.GetTime(), clock.GetAccurateTime()));
        clock.SetStartTime(1000);
        // Alarm a is set for the current second, which counts as past, so it is absent from the
        // log below.
        lua.DoString("alarm('a', 1000) alarm('b', 1003, function() rung[#rung + 1] = clock:GetTime() end) alarm('c', 1010)");
        clock.SetStartTime(1004.5);
        // Alarm b is due at 1003, but its callback still sees 1002: the clock replays the skipped
        // seconds and rings before it moves on.
        Assert.Equal(("b 1002", 1004, 1004.5), (Rung, clock.GetTime(), clock.GetAccurateTime()));
        // From second 1004 to 1033 is 29 seconds, which is still replayed, so c rings.
        clock.SetStartTime(1033.9);
        Assert.Equal(("b 1002 c", 1033), (Rung, clock.GetTime()));
        lua.DoString("alarm('d', 1040)");
        // From second 1033 to 1063 is 30 seconds, which is not replayed, so d stays silent
        // although only 29.1 seconds really passed. The step back to 999 rings nothing either.
        clock.SetStartTime(1063);
        clock.SetStartTime(999);
        Assert.Equal(("b 1002 c", 999), (Rung, clock.GetTime()));
        clock.SetStartTime(1e18);
        Assert.Equal(0, clock.GetTime());
    }

    [Fact]
    public void Alarm_clock_runs_while_the_game_is_paused()
    {
        // Until a start time is set, frames leave the clock at 0.
        Game.Frame(1.0);
        Assert.Equal(0, clock.GetTime());
        clock.SetStartTime(100);
        Time.Scale = 0f;
        lua.DoString("alarm('a', 102)");
        // With a time scale of 0, the frame still takes the clock from 100 to 102.5, past the
        // alarm at 102.
        Game.Frame(2.5);
        Assert.Equal(("a", 102), (Rung, clock.GetTime()));
        Assert.Equal(102.5, clock.GetAccurateTime(), 1e-5);
    }

    [Fact]
    public void Alarms_can_be_added_and_removed_from_alarm_callbacks()
    {
        clock.SetStartTime(0);
        // The second alarm a replaces the first, so 'replaced' is never logged. The error in the
        // alarm before it must not keep a from ringing.
        lua.DoString("""
            alarm('broken', 1, function() error('broken alarm') end)
            alarm('a', 1, function() rung[#rung + 1] = 'replaced' end)
            alarm('a', 1, function()
              clock:RemoveACItem('a')
              clock:RemoveACItem('a')
              clock:RemoveACItem('gone')
              alarm('too late', 1)
              alarm('a', 2)
            end)
            alarm('gone', 3)
            """);
        clock.UpdateByElapse(1);
        Assert.Equal("broken a", Rung);
        // Second 2 rings the a that its own callback added. Nothing comes from 'too late', set for
        // a second already being handled, or from the removed 'gone'.
        clock.UpdateByElapse(9);
        Assert.Equal("broken a a", Rung);
    }

    [Fact]
    public void Nearly_equal_delays_share_one_wait_object()
    {
        var half = Yielders.GetWaitForSeconds(0.5f);
        // A difference of 0.000001 shares the object; 0.0001 in either direction does not.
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
        // Resuming does not revive a stopped entry: its count is still 0 below.
        timer.ResumeTimerEvent(stopped);
        Frames(160);
        Assert.Equal((4, 0), (ticking.tick, stopped.tick));
        timer.RemoveTimerEvent(ticking);
        Frames(60);
        timer.ResumeTimerEvent(ticking);
        timer.AddTimerEvent(ticking);
        // Stops the whole timer, so the entry that was just added again gains no ticks in the next
        // 60 frames.
        timer.StopTimer();
        Frames(60);
        Assert.Equal(4, ticking.tick);
    }

    private sealed class Target : ITimerBehaviour
    {
        /// <summary>
        /// Can stay empty, since the test reads the count in TimerInfo.
        /// </summary>
        public void TimerUpdate() { }
    }
}
