namespace GameHost;

/// <summary>
/// The effects of one kind that a soldier carries, in the order in which they came. Applying or undoing one can end any of them,
/// or kill the soldier, in the middle of a walk. So an effect is only marked as ended, and goes back to its pool when nobody
/// holds the list any more: each exactly once, and never while somebody still reads it.
/// </summary>
internal sealed class ActiveEffectList<T>(Action<T> giveBack) where T : EffectRecord
{
    private const int DefaultCapacity = 8;

    private readonly List<T> records = new(DefaultCapacity);
    private int removalLocks;
    private bool anyEnded;

    public bool IsEmpty => records.Count == 0;

    /// <summary>One may have run out, and waits for the sweep that ends it. Usually none has, and they need not be looked at.</summary>
    public bool HasExpired { get; private set; }

    public void Add(T record) => records.Add(record);

    /// <summary>Keeps every record in its place until the answer is disposed. Whoever ends effects holds the list meanwhile.</summary>
    public RemovalDeferral DeferRemoval()
    {
        removalLocks++;
        return new RemovalDeferral(this);
    }

    public void End(T record) => record.HasEnded = anyEnded = true;

    /// <summary>Has the next sweep end it.</summary>
    public void Expire(T record)
    {
        record.Expire();
        HasExpired = true;
    }

    /// <summary>Gives all back, and undoes none.</summary>
    public void Clear()
    {
        using var removalDeferral = DeferRemoval();
        foreach (var record in this)
            End(record);
    }

    /// <summary>The first lasting effect with this key, or else the first with this marker.</summary>
    public T? FindLasting(in EffectKey key, int identifiers) => FirstLasting(key, 0) ?? FirstLasting(default, identifiers);

    public int CountLasting(in EffectKey key, int identifiers)
    {
        var count = 0;
        foreach (var record in this)
            count += record.IsLasting && record.Matches(key, identifiers) ? 1 : 0;
        return count;
    }

    /// <summary>The effect that <paramref name="newcomer"/> refreshes or replaces, when its stack is full.</summary>
    public T? FindStacked(T newcomer) =>
        newcomer._additive_s_num > 0 && CountLasting(newcomer._key, newcomer._identifiers) >= newcomer._additive_s_num
            ? FindLasting(newcomer._key, newcomer._identifiers)
            : null;

    /// <summary>The test gets <paramref name="wanted"/> handed in, so that it needs no closure.</summary>
    public T? Find<TWanted>(TWanted wanted, Func<T, TWanted, bool> test)
    {
        foreach (var record in this)
        {
            if (test(record, wanted))
                return record;
        }
        return null;
    }

    public int Count<TWanted>(TWanted wanted, Func<T, TWanted, bool> test)
    {
        var count = 0;
        foreach (var record in this)
            count += test(record, wanted) ? 1 : 0;
        return count;
    }

    /// <summary>Passes over ended effects, and reaches those that are added on the way.</summary>
    public Walk GetEnumerator() => new(records);

    private T? FirstLasting(in EffectKey key, int identifiers) =>
        Find((key, identifiers), static (record, wanted) => record.IsLasting && record.Matches(wanted.key, wanted.identifiers));

    private void Release()
    {
        if (--removalLocks > 0 || !anyEnded)
            return;
        anyEnded = HasExpired = false;
        var kept = 0;
        for (var i = 0; i < records.Count; i++)
        {
            if (records[i].HasEnded)
            {
                giveBack(records[i]);
                continue;
            }
            HasExpired |= records[i]._timeOver;
            records[kept++] = records[i];
        }
        records.RemoveRange(kept, records.Count - kept);
    }

    public readonly struct RemovalDeferral(ActiveEffectList<T> list) : IDisposable
    {
        public void Dispose() => list.Release();
    }

    public struct Walk(List<T> records)
    {
        private int index = -1;

        public readonly T Current => records[index];

        public bool MoveNext()
        {
            do
                index++;
            while (index < records.Count && records[index].HasEnded);
            return index < records.Count;
        }
    }
}
