namespace GameHost;

/// <summary>The observers that wait for the main thread, and those that wait to be used again. Any thread may call it.</summary>
internal sealed class MainThreadQueue
{
    /// <summary>Most observers kept of each type.</summary>
    private const int MaxRecycle = 64;

    private readonly Lock guard = new();
    private readonly Queue<RunloopObserver> waiting = [];
    private readonly Dictionary<Type, Queue<RunloopObserver>> recycled = [];
    private bool closed;

    public void Add(RunloopObserver observer)
    {
        lock (guard)
            if (!closed)
                waiting.Enqueue(observer);
    }

    public RunloopObserver? Pop()
    {
        lock (guard)
            return waiting.TryDequeue(out var observer) ? observer : null;
    }

    /// <summary>A used observer of exactly this type or a new one; null when the queue is closed.</summary>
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

    /// <summary>From now on nothing is taken in.</summary>
    public void Close()
    {
        lock (guard)
        {
            closed = true;
            waiting.Clear();
        }
    }
}
