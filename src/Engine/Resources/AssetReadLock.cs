namespace Engine;

/// <summary>
/// Lets one reader of assets in at a time. Work in the background gives way after each asset, so that a frame never waits for more
/// than one.
/// </summary>
internal sealed class AssetReadLock
{
    private readonly Lock inside = new();
    private readonly Lock background = new();
    private int waiting;

    /// <summary>Whoever is inside may enter again.</summary>
    public Lock.Scope Enter()
    {
        Interlocked.Increment(ref waiting);
        var scope = inside.EnterScope();
        Interlocked.Decrement(ref waiting);
        return scope;
    }

    /// <summary>Runs work that will enter, once nobody else waits to.</summary>
    public T Behind<T>(Func<T> work)
    {
        lock (background)
        {
            SpinWait.SpinUntil(() => Volatile.Read(ref waiting) == 0);
            return work();
        }
    }
}
