namespace Engine;

/// <summary>Something that takes a while; a routine can wait for it.</summary>
public interface IOperation
{
    bool IsDone { get; }
}

/// <summary>
/// What a routine yields to wait. Waits hold no progress of their own, so one object serves any number of
/// routines at once. Beside these a routine may yield null (next frame), an <see cref="IOperation"/>,
/// another <see cref="Routine"/> or the body of one.
/// </summary>
public sealed class Wait
{
    internal enum WaitKind { NextFrame, EndOfFrame, Steps, Seconds, RealSeconds }

    private static readonly Wait[] ShortSteps = [.. Enumerable.Range(0, 256).Select(n => new Wait(WaitKind.Steps, n))];

    private Wait(WaitKind waitKind, double amount = 0) => (Kind, Amount) = (waitKind, amount);

    public static Wait NextFrame { get; } = new(WaitKind.NextFrame);

    /// <summary>After this frame was drawn, also while the game is paused. Begun inside a fixed step, it ends with that step.</summary>
    public static Wait EndOfFrame { get; } = new(WaitKind.EndOfFrame);

    public static Wait NextStep => ShortSteps[1];

    internal WaitKind Kind { get; }

    internal double Amount { get; }

    /// <summary>
    /// Waits for <paramref name="count"/> fixed steps: begun in step k it acts after the hooks of step k + count. Zero
    /// or less does not wait.
    /// </summary>
    public static Wait Steps(int count) =>
        count < ShortSteps.Length ? ShortSteps[Math.Max(0, count)] : new Wait(WaitKind.Steps, count);

    /// <summary>Waits for the fixed steps that a delay takes, as <see cref="Time.StepsFor"/> counts them.</summary>
    public static Wait StepsFor(float seconds) => Steps(Time.StepsFor(seconds));

    /// <summary>Waits for a time of the game, which stands still while it is paused, and acts in a later fixed step.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);
}
