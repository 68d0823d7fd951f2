using Engine;

namespace GameHost;

/// <summary>Lends records, so that a hit allocates nothing. It grows when all are in use and never shrinks.</summary>
public sealed class RecordPool<T> where T : PooledRecord, new()
{
    private readonly Stack<T> free = [];

    public RecordPool(int size) => Reserve(size);

    /// <summary>Records that were taken and have not come back.</summary>
    public int InUse { get; private set; }

    /// <summary>Makes records ahead until so many are free.</summary>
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

    /// <summary>A record that is not in use is refused with an error: the pool would lend it to two owners.</summary>
    public bool Return(T record)
    {
        if (!record.iUse)
        {
            Log.Error($"A {typeof(T).Name} was given back twice.\n{Environment.StackTrace}");
            return false;
        }
        record.Reset();
        record.iUse = false;
        InUse--;
        free.Push(record);
        return true;
    }
}
