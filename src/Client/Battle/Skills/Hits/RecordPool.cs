using Engine;

namespace GameHost;

/// <summary>A pool of records, which lets hits allocate nothing. It grows when it is empty and never shrinks.</summary>
public sealed class RecordPool<T> where T : PooledRecord, new()
{
    private readonly Stack<T> free = [];

    public RecordPool(int size) => Reserve(size);

    /// <summary>Number of records that were acquired and not returned yet.</summary>
    public int InUse { get; private set; }

    /// <summary>Creates records until the pool has <paramref name="count"/> free ones.</summary>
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

    /// <summary>Returns a record to the pool. Rejects and logs a record that is not in use, which would otherwise get two owners.</summary>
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
