namespace Engine;

/// <summary>
/// Iterates over a copy of a collection, so that the loop body may change the collection: <c>foreach (var u in
/// CollectionSnapshot.Create(units))</c>.
/// </summary>
public static class CollectionSnapshot
{
    public static CollectionSnapshot<T> Create<T>(ICollection<T> items) => new(items);
}

/// <summary>The copy is held in a pooled array, so the iteration allocates nothing. Iterations may be nested. Main thread only.</summary>
public readonly ref struct CollectionSnapshot<T>(ICollection<T> items)
{
    private static readonly Stack<T[]> FreeArrays = new();

    public Enumerator GetEnumerator()
    {
        if (!FreeArrays.TryPop(out var copy) || copy.Length < items.Count)
            copy = new T[Math.Max(16, items.Count * 2)];
        items.CopyTo(copy, 0);
        return new Enumerator(copy, items.Count);
    }

    public ref struct Enumerator(T[] copy, int count)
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
