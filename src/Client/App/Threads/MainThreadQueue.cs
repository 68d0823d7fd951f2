namespace GameHost;

/// <summary>Observers that wait for the main thread, and a pool of those that have run. Can be used from any thread.</summary>
internal sealed class MainThreadQueue
{
    /// <summary>Maximum number of pooled observers of each type.</summary>
    private const int MaxRecycle = 64;

    private readonly Lock guard = new();
    private readonly Queue<RunloopObserver> pending = [];
    private readonly Dictionary<Type, Queue<RunloopObserver>> recycled = [];
    private bool closed;

    public void Add(RunloopObserver observer)
    {
        lock (guard)
            if (!closed)
                pending.Enqueue(observer);
    }

    public RunloopObserver? Pop()
    {
        lock (guard)
            return pending.TryDequeue(out var observer) ? observer : null;
    }

    /// <summary>A pooled or new observer of exactly this type; null if the queue is closed.</summary>
    public T? Create<T>() where T : RunloopObserver, new()
    {
        lock (guard)
        {
            if (closed)
                return null;
            if (recycled.TryGetValue(typeof(T), out var pool) && pool.TryDequeue(out var used))
                return (T)used;
        }
        return new T { recycle = true };
    }

    public void Recycle(RunloopObserver observer)
    {
        lock (guard)
        {
            if (!recycled.TryGetValue(observer.GetType(), out var pool))
                recycled[observer.GetType()] = pool = [];
            if (pool.Count >= MaxRecycle)
                return;
            observer.Reset();
            pool.Enqueue(observer);
        }
    }

    /// <summary>Discards the waiting observers, and accepts no others from now on.</summary>
    public void Close()
    {
        lock (guard)
        {
            closed = true;
            pending.Clear();
        }
    }
}
