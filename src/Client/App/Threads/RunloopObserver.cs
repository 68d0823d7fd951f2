namespace GameHost;

/// <summary>A piece of work that any thread can queue for the main thread; see <see cref="Runloop"/>.</summary>
public class RunloopObserver
{
    /// <summary>Whether the observer returns to its pool after it has run.</summary>
    internal bool recycle;

    /// <summary>Does the work, on the main thread.</summary>
    public virtual void Operate() { }

    /// <summary>Restores the initial state before the observer is used again.</summary>
    public virtual void Reset() { }
}
