using Engine;

namespace GameHost;

/// <summary>A pool of records, which lets hits allocate nothing. It grows when it is empty and never shrinks.</summary>
public sealed class RecordPool<T> where T : PooledRecord, new()
{
    private readonly Stack<T> free = [];

    public RecordPool(int size) => Reserve(size);

    /// <summary>Number of records that were acquired from the pool and have not been returned.</summary>
    public int InUse { get; private set; }

    /// <summary>Creates records until at least <paramref name="count"/> are free.</summary>
    public void Reserve(int count)
    {
        while (free.Count < count)
            free.Push(new T());
    }

    public T Acquire()
    {
        var record = free.Count > 0 ? free.Pop() : new T();
        record.iUse = true;
        InUse++;
        return record;
    }

    /// <summary>
    /// Resets a record and returns it to the pool. If it has already been returned, logs an
    /// error and returns false: the pool would otherwise give the same record to two owners.
    /// </summary>
    public bool Return(T record)
    {
        if (!record.iUse)
        {
            Log.Error($"A {typeof(T).Name} was returned to its pool twice.\n{Environment.StackTrace}");
            return false;
        }
        record.Reset();
        record.iUse = false;
        InUse--;
        free.Push(record);
        return true;
    }
}
