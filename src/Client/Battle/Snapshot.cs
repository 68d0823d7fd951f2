using System.Buffers;

namespace GameHost;

/// <summary>
/// The values of a map as they are now, for a walk during which somebody may join or leave it:
/// <c>foreach (var unit in Snapshot.Of(units))</c>. Walks may be nested; each snapshot serves one.
/// </summary>
public static class Snapshot
{
    public static Walk<T> Of<T>(Dictionary<uint, T> map) where T : class
    {
        var values = ArrayPool<T>.Shared.Rent(map.Count);
        map.Values.CopyTo(values, 0);
        return new Walk<T>(values, map.Count);
    }

    public ref struct Walk<T>(T[] values, int count) where T : class
    {
        private int index = -1;

        public readonly T Current => values[index];

        public readonly Walk<T> GetEnumerator() => this;

        public bool MoveNext() => ++index < count;

        public readonly void Dispose()
        {
            Array.Clear(values, 0, count);
            ArrayPool<T>.Shared.Return(values);
        }
    }
}
