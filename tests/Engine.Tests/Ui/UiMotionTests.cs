/*
 * Checks motion in the interface: transitions declared in markup, animated progress bars, and
 * timers. Each test sets up a start state, steps frames of known length and compares positions,
 * values or call counts with the time passed. Setting Time.Scale to 0 shows that transitions and
 * timers follow real time.
 */
using Xunit;

namespace Engine.Tests;

public class UiMotionTests
{
    [Fact]
    public void Transitions_run_in_real_time_and_end_exactly()
    {
        using var screen = new UiScreen("""
            <component name="Number" size="100 100">
              <shape name="slot" size="10 10" visible="false"/>
              <shape name="late" size="10 10"/>
              <transition name="damage">
                <step child="slot" visible="true"/>
                <step child="slot" for="0.5" ease="linear" y="100 to 0" alpha="0 to 1"/>
                <mark at="0.25" name="half"/>
                <step child="late" at="0.4" for="0.2" alpha="0 to 1"/>
                <step child="slot" at="0.6" visible="false"/>
              </transition>
            </component>
            """);
        var shown = screen.Show<UiComponent>("Number");
        var slot = shown.Child("slot")!;
        var late = shown.Child("late")!;
        var transition = shown.Transition("damage")!;
        var reported = "";
        transition.MarkPassed = name => reported += name;
        Time.Scale = 0f;
        transition.Play(() => reported += " done");
        // Play applies start values at once, even the alpha of late, whose step begins only at 0.4
        // s.
        Assert.Equal((true, 100f, 0f, 0f), (slot.Visible, slot.Y, slot.Alpha, late.Alpha));
        // 13 frames are 0.26 s of 0.5 s, so y is 100 × (1 − 0.52) = 48, and the mark at 0.25 s has
        // passed.
        for (var i = 0; i < 13; i++)
            screen.Frame();
        Assert.Equal(48f, slot.Y, 0.01f);
        transition.Play(() => reported += " done");
        Assert.Equal(100f, slot.Y);
        // Replaying drops the first completion, hence one "done" after two "half"; 0.62 s is past
        // the last step at 0.6 s.
        for (var i = 0; i < 31; i++)
            screen.Frame();
        Assert.Equal((false, 0f, 1f, 1f, "halfhalf done"), (slot.Visible, slot.Y, slot.Alpha, late.Alpha, reported));
    }

    [Fact]
    public void Progress_bars_scale_with_their_value_and_animate()
    {
        using var screen = new UiScreen("""
            <bar name="Hp" size="220 20"><shape fill="0"/><shape name="bar" fill="10 "/></bar>
            """);
        var bar = screen.Show<UiProgressBar>("Hp");
        bar.Value = 50;
        // The full bar is 220 less 10 on both sides, and a value of 50 fills half of it.
        Assert.Equal(100f, bar.Child("bar")!.Width);
        bar.Width = 420;
        Assert.Equal(200f, bar.Child("bar")!.Width);
        bar.AnimateTo(100, 0.5f);
        for (var i = 0; i < 30; i++)
            screen.Frame();
        Assert.Equal((100d, 400f), (bar.Value, bar.Child("bar")!.Width));
    }

    [Fact]
    public void Timers_use_real_time_fire_once_per_frame_and_restart_when_re_added()
    {
        using var game = new Game();
        Time.Scale = 0f;
        var (quick, slow) = (0, 0);
        game.Timers.Add(0.01f, 3, Quick);
        game.Timers.Add(0.1f, 0, Slow);
        game.Frame(0.05);
        // Five intervals of 0.01 s fit into this frame, yet Quick is called once.
        Assert.Equal((1, 0), (quick, slow));
        // Adding Slow again restarts its 0.1 s, so it stays silent after the next frame, although
        // 0.11 s have passed since it was first added.
        game.Timers.Add(0.1f, 0, Slow);
        game.Frame(0.06);
        Assert.Equal((2, 0), (quick, slow));
        for (var i = 0; i < 10; i++)
            game.Frame(0.06);
        Assert.Equal((3, 2), (quick, slow));

        void Quick() => quick++;
        void Slow()
        {
            if (++slow == 2)
                game.Timers.Remove(Slow);
        }
    }
}
