/*
 * Feeds key, mouse and wheel events to the input system and checks what the next frames report.
 * Events sent between two frames take effect when Frame runs. Presses and releases then show for
 * one frame, while the mouse button and the wheel also appear as touches.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class InputTests : IDisposable
{
    private readonly Game game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Keys_pressed_between_two_frames_are_seen_once()
    {
        Input.Press(Key.F4);
        Input.Release(Key.F4);
        game.Frame(0.02);
        Assert.True(Input.WasPressed(Key.F4) && Input.WasReleased(Key.F4) && !Input.IsHeld(Key.F4));
        game.Frame(0.02);
        Assert.False(Input.WasPressed(Key.F4) || Input.WasReleased(Key.F4));
    }

    [Fact]
    public void Mouse_acts_as_a_touch_with_one_phase_per_frame()
    {
        Input.MovePointer(new Vector2(10, 10));
        Input.Press(MouseButton.Left);
        Input.MovePointer(new Vector2(20, 10));
        Input.MovePointer(new Vector2(30, 10));
        Input.Release(MouseButton.Left);
        Input.Press(MouseButton.Left);
        var seen = new List<(TouchPhase, float)>();
        for (var i = 0; i < 5; i++)
        {
            game.Frame(0.02);
            seen.AddRange(Input.Touches.Select(t => (t.Phase, t.Position.X)));
        }
        // The two moves merge into one at 30, and the second press waits a frame so that Ended is
        // seen before the new Began.
        Assert.Equal(
            [(TouchPhase.Began, 10f), (TouchPhase.Moved, 30f), (TouchPhase.Ended, 30f),
                (TouchPhase.Began, 30f), (TouchPhase.Held, 30f)], seen);
    }

    [Theory]
    [InlineData(1f), InlineData(-2f)]
    public void Mouse_wheel_emulates_a_pinch_around_the_pointer(float notches)
    {
        Input.MovePointer(new Vector2(400, 300));
        Input.TurnWheel(notches);
        game.Frame(0.02);
        var began = Gap();
        game.Frame(0.02);
        // One notch widens the gap by 100, and two notches back narrow it by 200, within one
        // frame.
        Assert.Equal(100f * notches, Gap() - began);
        Assert.All(Input.Touches, t => Assert.True(t.IsWheel));
        game.Frame(0.02);
        game.Frame(0.02);
        Assert.Empty(Input.Touches);

        float Gap() => Vector2.Distance(Input.Touches[0].Position, Input.Touches[1].Position);
    }
}
