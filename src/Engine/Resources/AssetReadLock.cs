namespace Engine;

/// <summary>
/// Lets one thread at a time read assets. Background work yields after each asset, so that the main thread waits for at most one.
/// </summary>
internal sealed class AssetReadLock
{
    private readonly Lock readLock = new();
    private readonly Lock background = new();
    private int waiting;

    /// <summary>Enters the lock. The same thread may enter again.</summary>
    public Lock.Scope Enter()
    {
        Interlocked.Increment(ref waiting);
        var scope = readLock.EnterScope();
        Interlocked.Decrement(ref waiting);
        return scope;
    }

    /// <summary>Runs background work that enters the lock, once no other thread waits for it.</summary>
    public T RunLowPriority<T>(Func<T> work)
    {
        lock (background)
        {
            SpinWait.SpinUntil(() => Volatile.Read(ref waiting) == 0);
            return work();
        }
    }
}
