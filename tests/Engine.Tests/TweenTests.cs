/*
 * Checks that tweens started on a game feed values to their setter and end as they should. xUnit
 * builds a new instance for each test case, so the game, the recorded values and the completion
 * count start fresh. A test starts tweens, advances the game through RunFrames in steps of 0.02 s,
 * then inspects what the callbacks recorded.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class TweenTests : IDisposable
{
    private readonly Game game = new();
    private readonly List<float> values = [];
    private int completions;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Tweens_delay_run_reach_their_end_value_and_complete_once()
    {
        game.Tweens.Start(0f, 10f, 0.1f, values.Add).SetDelay(0.05f).SetEase(Ease.Linear).OnComplete(() => completions++);
        // Two frames make 0.04 s, short of the delay of 0.05 s, so not even the start value may be
        // reported yet.
        RunFrames(2);
        Assert.Empty(values);
        RunFrames(20);
        Assert.Equal(values.Order(), values);
        Assert.Equal(10f, values[^1]);
        Assert.InRange(values.Count, 4, 6);
        Assert.Equal(1, completions);
    }

    [Theory]
    [InlineData(1, false, 10f), InlineData(1, true, 0f), InlineData(2, true, 10f)]
    public void Repeated_tweens_end_at_the_last_runs_end(int times, bool backAndForth, float end)
    {
        var tween = game.Tweens.Start(0f, 10f, 0.1f, values.Add).SetRepeat(times, backAndForth);
        // The first run does not count as a repeat: with times = 1 the tween lasts 0.2 s, so it
        // still runs after 9 frames (0.18 s) and is done after 11 (0.22 s).
        RunFrames(4 + 5 * times);
        Assert.False(tween.IsDone);
        RunFrames(2);
        Assert.True(tween.IsDone);
        Assert.Equal(end, values[^1]);
    }

    [Fact]
    public void Killed_tweens_stop_or_complete_and_end_with_their_target()
    {
        var (left, finished) = (new SceneObject("left"), new SceneObject("finished"));
        Move(left);
        Move(finished);
        RunFrames(1);
        game.Tweens.Kill(finished, complete: true);
        Assert.Equal(Vector3.UnitX, finished.LocalPosition);
        Assert.Equal(1, completions);
        Assert.False(game.Tweens.IsTweened(finished));
        Assert.True(game.Tweens.IsTweened(left));

        // Destroying the target must end the tween without completing it: 60 frames cover 1.2 s,
        // more than its duration of 1 s, yet the count stays at 1.
        game.Objects.Destroy(left);
        RunFrames(60);
        Assert.NotEqual(Vector3.UnitX, left.LocalPosition);
        Assert.Equal(1, completions);

        void Move(SceneObject target) => game.Tweens.Start(Vector3.Zero, Vector3.UnitX, 1f, v => target.LocalPosition = v)
            .SetTarget(target).OnComplete(() => completions++);
    }

    /// <summary>
    /// The cases make the setter fail midway, only at the end value, or not at all, while the
    /// completion would throw in each of them. No exception may escape from the frame.
    /// </summary>
    [Theory]
    [InlineData(0.5f), InlineData(1f), InlineData(float.MaxValue)]
    public void Tweens_end_once_even_if_a_value_or_the_completion_throws(float firstFailingValue)
    {
        var ended = 0;
        game.Tweens.Start(0f, 1f, 0.05f, value => ThrowIf(value >= firstFailingValue))
            .OnComplete(() => ThrowIf(true)).OnEnded(() => ended++);
        RunFrames(10);
        Assert.Equal(1, ended);

        static void ThrowIf(bool fails)
        {
            if (fails)
                throw new InvalidOperationException();
        }
    }

    [Fact]
    public void Interface_tweens_continue_while_paused()
    {
        Time.Scale = 0f;
        var ofGame = game.Tweens.Start(0f, 1f, 0.1f, values.Add);
        var ofInterface = game.Tweens.Start(0f, 1f, 0.1f, _ => { }).InRealTime();
        RunFrames(10);
        Assert.Equal((false, true), (ofGame.IsDone, ofInterface.IsDone));
    }

    [Fact]
    public void Every_ease_maps_0_to_0_and_1_to_1()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0f, ease.At(0f), 0.002f);
            Assert.Equal(1f, ease.At(1f), 0.002f);
        }
        Assert.True(Ease.QuadIn.At(0.5f) < 0.5f && Ease.QuadOut.At(0.5f) > 0.5f);
    }

    private void RunFrames(int count)
    {
        for (var i = 0; i < count; i++)
            game.Frame(0.02);
    }
}
