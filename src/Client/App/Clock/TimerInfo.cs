namespace GameHost;

/// <summary>What the <see cref="TimerManager"/> calls.</summary>
public interface ITimerBehaviour
{
    void TimerUpdate();
}

/// <summary>One entry of the <see cref="TimerManager"/>.</summary>
public sealed class TimerInfo(string className, ITimerBehaviour target)
{
    public string className = className;
    public ITimerBehaviour target = target;

    /// <summary>Number of calls made.</summary>
    public long tick;

    /// <summary>The entry stays, but is not called.</summary>
    public bool stop;

    /// <summary>The entry leaves the list after the next run.</summary>
    public bool delete;
}
