using System.Numerics;

namespace Engine;

/// <summary>
/// A value on its way from a start to an end; made by <see cref="Tweens.Start(float, float, float, Action{float})"/>.
/// A routine can wait for its end.
/// </summary>
public sealed class Tween : IOperation
{
    private readonly Vector4 from;
    private readonly Vector4 to;
    private readonly float seconds;
    private readonly Action<Vector4> apply;
    private Action? completed;
    private Action? ended;
    private Ease ease = Ease.QuadOut;
    private double begin = Time.PreciseNow;
    private float delay;
    private int repeats;
    private bool alternates;
    private bool inRealTime;

    internal Tween(Vector4 from, Vector4 to, float seconds, Action<Vector4> apply) =>
        (this.from, this.to, this.seconds, this.apply) = (from, to, seconds, apply);

    /// <summary>Completed, killed, or its target was destroyed.</summary>
    public bool IsDone { get; private set; }

    internal object? Target { get; private set; }

    private double Now => inRealTime ? Time.PreciseRealNow : Time.PreciseNow;

    public Tween SetEase(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>Waits so many seconds before the first value is set.</summary>
    public Tween SetDelay(float delay)
    {
        this.delay = delay;
        return this;
    }

    /// <summary>
    /// Runs <paramref name="times"/> more times, for ever when negative; every other time backwards when <paramref name="backAndForth"/>.
    /// </summary>
    public Tween SetRepeat(int times, bool backAndForth = false)
    {
        (repeats, alternates) = (times, backAndForth);
        return this;
    }

    /// <summary>
    /// Names the object whose tween this is: it can be found by it, and ends without completion when the object is destroyed.
    /// </summary>
    public Tween SetTarget(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Runs on while the game is paused, and at its own pace while it is sped up: for everything on the interface.</summary>
    public Tween InRealTime()
    {
        inRealTime = true;
        begin = Now;
        return this;
    }

    /// <summary>Called once after the last value was set. Several add up.</summary>
    public Tween OnComplete(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>Called once when it is over in whatever way, and after the completion. Several add up.</summary>
    public Tween OnEnded(Action action)
    {
        ended += action;
        return this;
    }

    /// <summary>
    /// Ends the tween. With <paramref name="complete"/> the end value is set and the completion runs, else it stays where it is.
    /// </summary>
    public void Kill(bool complete = false)
    {
        if (IsDone)
            return;
        if (complete)
            Finish();
        else
            End();
    }

    internal void Advance()
    {
        if (Target is EngineObject { IsDestroyed: true })
        {
            End();
            return;
        }
        var elapsed = Now - begin - delay;
        if (elapsed < 0)
            return;
        var runs = seconds > 0f ? elapsed / seconds : double.MaxValue;
        if (seconds <= 0f || (repeats >= 0 && runs >= repeats + 1))
        {
            Finish();
            return;
        }
        var run = Math.Floor(runs);
        var t = (float)(runs - run);
        apply(Vector4.Lerp(from, to, ease.At(alternates && run % 2 == 1 ? 1f - t : t)));
    }

    private void Finish()
    {
        IsDone = true;
        apply(alternates && repeats % 2 == 1 ? from : to);
        completed?.Invoke();
        End();
    }

    private void End()
    {
        IsDone = true;
        ended?.Invoke();
    }
}
