namespace Engine;

/// <summary>
/// Lets one thread at a time read assets. Background work yields after each asset, so that the main thread waits for at most one.
/// </summary>
internal sealed class AssetReadLock
{
    private readonly Lock readLock = new();
    private readonly Lock background = new();
    private int waiting;

    /// <summary>
    /// Waits for the lock, and holds it until the returned scope is disposed of. A thread that already holds it may enter again.
    /// </summary>
    public Lock.Scope Enter()
    {
        Interlocked.Increment(ref waiting);
        var scope = readLock.EnterScope();
        Interlocked.Decrement(ref waiting);
        return scope;
    }

    /// <summary>
    /// Runs background work, which enters the lock itself, as soon as no other thread is waiting
    /// for the lock and no other background work is running. Returns the result of the work.
    /// </summary>
    public T RunLowPriority<T>(Func<T> work)
    {
        lock (background)
        {
            SpinWait.SpinUntil(() => Volatile.Read(ref waiting) == 0);
            return work();
        }
    }
}
