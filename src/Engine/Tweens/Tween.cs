using System.Numerics;

namespace Engine;

/// <summary>
/// An animation of a value from a start to an end, created by <see cref="TweenRunner.Start(float, float, float, Action{float})"/>. A
/// coroutine can wait for it.
/// </summary>
public sealed class Tween : IWaitableOperation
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

    internal Tween(Vector4 from, Vector4 to, float seconds, Action<Vector4> apply)
    {
        this.from = from;
        this.to = to;
        this.seconds = seconds;
        this.apply = apply;
    }

    /// <summary>Whether the tween has completed or was killed, or its target was destroyed.</summary>
    public bool IsDone { get; private set; }

    internal object? Target { get; private set; }

    private double Now => inRealTime ? Time.PreciseRealNow : Time.PreciseNow;

    public Tween SetEase(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>Sets a delay in seconds before the first value is applied.</summary>
    public Tween SetDelay(float delay)
    {
        this.delay = delay;
        return this;
    }

    /// <summary>
    /// Repeats the tween this many times after the first run, or forever if the number is negative. With <paramref name="backAndForth"/>
    /// every second run goes backwards.
    /// </summary>
    public Tween SetRepeat(int times, bool backAndForth = false)
    {
        (repeats, alternates) = (times, backAndForth);
        return this;
    }

    /// <summary>
    /// Sets the object that the tween belongs to. The tween can be found by it, and ends without completion when the object is destroyed.
    /// </summary>
    public Tween SetTarget(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Runs the tween in real time, whether the game is paused or sped up: for the interface.</summary>
    public Tween InRealTime()
    {
        inRealTime = true;
        begin = Now;
        return this;
    }

    /// <summary>Adds a callback that runs once, after the end value was applied.</summary>
    public Tween OnComplete(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>
    /// Adds a callback that runs once when the tween ends for any reason, after the callbacks of <see cref="OnComplete"/>.
    /// </summary>
    public Tween OnEnded(Action action)
    {
        ended += action;
        return this;
    }

    /// <summary>
    /// Ends the tween. With <paramref name="complete"/> it applies the end value and runs the completion callbacks, otherwise the value
    /// stays as it is.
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
        try
        {
            apply(alternates && repeats % 2 == 1 ? from : to);
            completed?.Invoke();
        }
        finally
        {
            End();
        }
    }

    private void End()
    {
        IsDone = true;
        ended?.Invoke();
    }
}
