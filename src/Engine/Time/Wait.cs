namespace Engine;

/// <summary>An operation that takes some time; a coroutine can wait for it.</summary>
public interface IWaitableOperation
{
    bool IsDone { get; }
}

/// <summary>
/// What a coroutine yields in order to wait. A wait has no state of its own, so one object can serve any number of coroutines. A coroutine
/// may also yield null (next frame), an <see cref="IWaitableOperation"/>, another <see cref="Routine"/> or the body of one.
/// </summary>
public sealed class Wait
{
    internal enum WaitKind { NextFrame, EndOfFrame, Steps, Seconds, RealSeconds }

    private static readonly Wait[] ShortSteps = [.. Enumerable.Range(0, 256).Select(n => new Wait(WaitKind.Steps, n))];

    private Wait(WaitKind waitKind, double amount = 0) => (Kind, Amount) = (waitKind, amount);

    public static Wait NextFrame { get; } = new(WaitKind.NextFrame);

    /// <summary>Until the current frame is drawn, also while the game is paused; inside a fixed step, until the end of that step.</summary>
    public static Wait EndOfFrame { get; } = new(WaitKind.EndOfFrame);

    public static Wait NextStep => ShortSteps[1];

    internal WaitKind Kind { get; }

    internal double Amount { get; }

    /// <summary>
    /// Waits for <paramref name="count"/> fixed steps: in step k it resumes after the step hooks of step k + count.
    /// Zero or less does not wait.
    /// </summary>
    public static Wait Steps(int count) =>
        count < ShortSteps.Length ? ShortSteps[Math.Max(0, count)] : new Wait(WaitKind.Steps, count);

    /// <summary>Waits for a delay in fixed steps, converted by <see cref="Time.StepsFor"/>.</summary>
    public static Wait StepsFor(float seconds) => Steps(Time.StepsFor(seconds));

    /// <summary>Waits for seconds of game time, which stops while the game is paused, and resumes in a later fixed step.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);
}
