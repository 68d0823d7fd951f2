namespace GameHost;

/// <summary>A record of a <see cref="RecordPool{T}"/>. From its acquisition until its return it has a single owner.</summary>
public abstract class PooledRecord
{
    /// <summary>True from when the record is acquired until it is returned.</summary>
    public bool iUse { get; internal set; }

    /// <summary>Restores the initial state. Only the pool calls this, when the record is returned.</summary>
    protected internal abstract void Reset();
}
