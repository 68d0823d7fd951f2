namespace GameHost;

/// <summary>
/// The effects of one kind on a unit, in the order in which they were added. Applying or undoing an effect can end others, or kill the
/// unit, during an iteration. Effects are therefore only marked as ended, and return to the pool when no
/// <see cref="EffectRemovalDeferral"/> is open: each exactly once, and never while still in use.
/// </summary>
internal sealed class ActiveStatusEffectList<T>(Action<T> release) where T : StatusEffect
{
    private const int DefaultCapacity = 8;

    private readonly List<T> records = new(DefaultCapacity);
    private int removalLocks;
    private bool anyEnded;

    public bool IsEmpty => records.Count == 0;

    /// <summary>
    /// Whether the list contains effects that have expired but have not been ended. Lets callers skip the search for them in most steps.
    /// </summary>
    public bool HasExpired { get; private set; }

    public void Add(T record) => records.Add(record);

    /// <summary>
    /// Keeps ended effects in the list until the returned object is disposed, so that iterations over the list remain valid. Required
    /// around all code that ends effects.
    /// </summary>
    public EffectRemovalDeferral DeferRemoval()
    {
        removalLocks++;
        return new EffectRemovalDeferral(this);
    }

    /// <summary>
    /// Marks the effect as ended: it no longer counts as active, and returns to the pool later.
    /// The caller must undo what the effect has changed.
    /// </summary>
    public void End(T record) => record.HasEnded = anyEnded = true;

    /// <summary>Marks the effect as expired. It stays active until the caller ends all expired effects together.</summary>
    public void Expire(T record)
    {
        record.Expire();
        HasExpired = true;
    }

    /// <summary>Ends all effects and returns them to the pool, without undoing what they have changed.</summary>
    public void Clear()
    {
        using var removalDeferral = DeferRemoval();
        foreach (var record in this)
            End(record);
    }

    /// <summary>
    /// Returns the first lasting effect with this key or, if there is none, the first one that gives the unit this
    /// marker. Null if there is neither.
    /// </summary>
    public T? FindLasting(in StatusEffectKey key, int marker) => FirstLasting(key, 0) ?? FirstLasting(default, marker);

    public int CountLasting(in StatusEffectKey key, int marker)
    {
        var count = 0;
        foreach (var record in this)
            count += record.IsLasting && record.Matches(key, marker) ? 1 : 0;
        return count;
    }

    /// <summary>
    /// Returns the active effect that a new effect must refresh or replace, because the unit already has the maximum number of stacks. Null
    /// if the new effect can be added as another stack.
    /// </summary>
    public T? FindStacked(T newcomer) =>
        newcomer._additive_s_num > 0 && CountLasting(newcomer._key, newcomer._identifiers) >= newcomer._additive_s_num
            ? FindLasting(newcomer._key, newcomer._identifiers)
            : null;

    /// <summary>
    /// Returns the first active effect for which the test returns true, or null. The test gets <paramref name="wanted"/> as its second
    /// argument, so that it can be a static function.
    /// </summary>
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

    /// <summary>Iterates over the active effects, including those that are added during the iteration. Skips ended effects.</summary>
    public Enumerator GetEnumerator() => new(records);

    private T? FirstLasting(in StatusEffectKey key, int marker) =>
        Find((key, marker), static (record, wanted) => record.IsLasting && record.Matches(wanted.key, wanted.marker));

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
                release(records[i]);
                continue;
            }
            HasExpired |= records[i]._timeOver;
            records[kept++] = records[i];
        }
        records.RemoveRange(kept, records.Count - kept);
    }

    /// <summary>Ended effects stay in the list while one of these is open.</summary>
    public readonly struct EffectRemovalDeferral(ActiveStatusEffectList<T> list) : IDisposable
    {
        public void Dispose() => list.Release();
    }

    public struct Enumerator(List<T> records)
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
