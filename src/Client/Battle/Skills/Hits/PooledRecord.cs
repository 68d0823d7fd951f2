namespace GameHost;

/// <summary>A record that is lent by a <see cref="RecordPool{T}"/> and has one owner until it is given back.</summary>
public abstract class PooledRecord
{
    /// <summary>Taken from its pool and not yet given back.</summary>
    public bool iUse { get; internal set; }

    /// <summary>Makes the record as good as new. Only the pool calls it, when the record comes back.</summary>
    protected internal abstract void Reset();
}
