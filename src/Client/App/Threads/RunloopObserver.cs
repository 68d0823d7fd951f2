namespace GameHost;

/// <summary>A piece of work that any thread hands to the main thread through the <see cref="Runloop"/>.</summary>
public class RunloopObserver
{
    /// <summary>The observer goes back into its pool after it ran.</summary>
    internal bool recycle;

    /// <summary>The work; on the main thread.</summary>
    public virtual void Operate() { }

    /// <summary>Makes the observer as good as new before it is used again.</summary>
    public virtual void Reset() { }
}
