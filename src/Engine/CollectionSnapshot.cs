namespace Engine;

/// <summary>
/// Walks over what a collection holds now, while the walk itself may change it: <c>foreach (var u in Snapshot.Of(units))</c>.
/// </summary>
public static class CollectionSnapshot
{
    public static CollectionSnapshot<T> Create<T>(ICollection<T> items) => new(items);
}

/// <summary>The copy lies in an array that is lent for one walk, so nothing is allocated; walks may be nested. Main thread only.</summary>
public readonly ref struct CollectionSnapshot<T>(ICollection<T> items)
{
    private static readonly Stack<T[]> FreeArrays = new();

    public Walk GetEnumerator()
    {
        if (!FreeArrays.TryPop(out var copy) || copy.Length < items.Count)
            copy = new T[Math.Max(16, items.Count * 2)];
        items.CopyTo(copy, 0);
        return new Walk(copy, items.Count);
    }

    public ref struct Walk(T[] copy, int count)
    {
        private int at = -1;

        public readonly T Current => copy[at];

        public bool MoveNext() => ++at < count;

        public readonly void Dispose()
        {
            Array.Clear(copy, 0, count);
            FreeArrays.Push(copy);
        }
    }
}
