namespace GameHost;

/// <summary>Receives the calls of the <see cref="TimerManager"/>.</summary>
public interface ITimerBehaviour
{
    void TimerUpdate();
}

/// <summary>An entry of the <see cref="TimerManager"/>.</summary>
public sealed class TimerInfo(string className, ITimerBehaviour target)
{
    public string className = className;
    public ITimerBehaviour target = target;

    /// <summary>Number of calls made.</summary>
    public long tick;

    /// <summary>Suspends the calls; the entry stays in the list.</summary>
    public bool stop;

    /// <summary>Removes the entry after the next run.</summary>
    public bool delete;
}
