using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>A list of number pairs, to which up to eight can be added at once.</summary>
internal sealed class OverlapPairBuffer
{
    private int[] firsts = [];
    private int[] seconds = [];

    public int Count { get; private set; }

    public (int A, int B) this[int index] => (firsts[index], seconds[index]);

    public void Clear() => Count = 0;

    /// <summary>Pairs a number with the first <paramref name="count"/> of eight others. The count may be 0.</summary>
    public void Add(int number, Vector256<int> others, int count)
    {
        if (Count + CollisionCircles.Lanes > firsts.Length)
        {
            Array.Resize(ref firsts, 2 * (Count + CollisionCircles.Lanes));
            Array.Resize(ref seconds, firsts.Length);
        }
        Vector256.Create(number).StoreUnsafe(ref firsts[Count]);
        others.StoreUnsafe(ref seconds[Count]);
        Count += count;
    }
}
