using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// Circles on the ground, each with the number of what it stands for. They are asked eight at a time, which for the few
/// hundred of a battle is quicker than sorting them into cells in every step.
/// </summary>
internal sealed class Circles
{
    public const int Lanes = 8;

    /// <summary>For every choice among eight, the order that brings the chosen ones to the front.</summary>
    private static readonly Vector256<int>[] Packing = [.. Enumerable.Range(0, 1 << Lanes).Select(chosen =>
        Vector256.Create([.. Enumerable.Range(0, Lanes).OrderByDescending(lane => chosen >> lane & 1)]))];

    private float[] xs = [];
    private float[] zs = [];
    private float[] radii = [];
    private int[] numbers = [];

    public int Count { get; private set; }

    public int this[int index] => numbers[index];

    public void Clear() => Count = 0;

    public void Add(int number, Vector2 centre, float radius)
    {
        MakeRoom(Count + 1);
        numbers[Count] = number;
        Move(Count++, centre, radius);
    }

    public void Move(int index, Vector2 centre, float radius) => (xs[index], zs[index], radii[index]) = (centre.X, centre.Y, radius);

    /// <summary>The last circle takes the free place.</summary>
    public void RemoveAt(int index)
    {
        Count--;
        Move(index, CentreOf(Count), radii[Count]);
        numbers[index] = numbers[Count];
    }

    /// <summary>The first circle that a way enters within a distance, and how far off; -1 and that distance for none.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public (int Number, float Distance) Cast(Vector2 from, Vector2 along, float distance)
    {
        var (nearest, alongX, alongZ) = (-1, Vector256.Create(along.X), Vector256.Create(along.Y));
        for (var first = 0; first < Count; first += Lanes)
        {
            var (x, z, radius) = Load(first, from);
            var enters = Entering(x, z, radius, alongX, alongZ);
            for (var lanes = (IsAhead(enters, Vector256.Create(distance)) & InUse(first)).ExtractMostSignificantBits(); lanes != 0;)
            {
                var lane = BitOperations.TrailingZeroCount(lanes);
                (nearest, distance) = (numbers[first + lane], enters[lane]);
                lanes &= Vector256.LessThan(enters, Vector256.Create(distance)).ExtractMostSignificantBits();
            }
        }
        return (nearest, distance);
    }

    /// <summary>The first circle, or -1, for each of eight ways from one point.</summary>
    public Vector256<int> CastFan(Vector2 from, Vector256<float> alongX, Vector256<float> alongZ, float distance)
    {
        var (nearest, distances) = (Vector256.Create(-1), Vector256.Create(distance));
        for (var i = 0; i < Count; i++)
        {
            var (x, z) = (Vector256.Create(xs[i] - from.X), Vector256.Create(zs[i] - from.Y));
            var enters = Entering(x, z, Vector256.Create(radii[i]), alongX, alongZ);
            var nearer = IsAhead(enters, distances);
            nearest = Vector256.ConditionalSelect(nearer.AsInt32(), Vector256.Create(numbers[i]), nearest);
            distances = Vector256.ConditionalSelect(nearer, enters, distances);
        }
        return nearest;
    }

    /// <summary>Adds the circles that reach into another one to <paramref name="found"/>.</summary>
    public void Gather(Vector2 centre, float range, Circles found)
    {
        found.MakeRoom(found.Count + Count);
        for (var first = 0; first < Count; first += Lanes)
        {
            var chosen = Touching(first, centre, range);
            if (chosen == 0)
                continue;
            var (order, at) = (Packing[chosen], found.Count);
            Vector256.ShuffleNative(Vector256.LoadUnsafe(ref xs[first]), order).StoreUnsafe(ref found.xs[at]);
            Vector256.ShuffleNative(Vector256.LoadUnsafe(ref zs[first]), order).StoreUnsafe(ref found.zs[at]);
            Vector256.ShuffleNative(Vector256.LoadUnsafe(ref radii[first]), order).StoreUnsafe(ref found.radii[at]);
            Vector256.ShuffleNative(Vector256.LoadUnsafe(ref numbers[first]), order).StoreUnsafe(ref found.numbers[at]);
            found.Count += BitOperations.PopCount(chosen);
        }
    }

    /// <summary>The numbers of every two circles that overlap, once. They must have been added in the order of their left edges.</summary>
    public void FindOverlaps(List<(int A, int B)> found)
    {
        found.Clear();
        for (var i = 0; i < Count; i++)
        {
            var (centre, radius) = (CentreOf(i), radii[i]);
            for (var first = i + 1; first < Count && xs[first] - radii[first] < centre.X + radius; first += Lanes)
                for (var lanes = Touching(first, centre, radius); lanes != 0; lanes &= lanes - 1)
                    found.Add((numbers[i], numbers[first + BitOperations.TrailingZeroCount(lanes)]));
        }
    }

    /// <summary>How far from the origin ways enter circles; no number where they pass by.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> Entering(
        Vector256<float> x, Vector256<float> z, Vector256<float> radius, Vector256<float> alongX, Vector256<float> alongZ)
    {
        var aside = x * alongZ - z * alongX;
        return x * alongX + z * alongZ - Vector256.Sqrt(radius * radius - aside * aside);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> IsAhead(Vector256<float> enters, Vector256<float> within) =>
        Vector256.GreaterThan(enters, Vector256<float>.Zero) & Vector256.LessThan(enters, within);

    private Vector2 CentreOf(int index) => new(xs[index], zs[index]);

    /// <summary>One bit for each of eight circles that reaches into another one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private uint Touching(int first, Vector2 centre, float range)
    {
        var (x, z, radius) = Load(first, centre);
        var reach = radius + Vector256.Create(range);
        return (Vector256.LessThan(x * x + z * z, reach * reach) & InUse(first)).ExtractMostSignificantBits();
    }

    /// <summary>Eight circles as seen from a point. The arrays always have room for eight beyond the last.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private (Vector256<float> X, Vector256<float> Z, Vector256<float> Radius) Load(int first, Vector2 from) => (
        Vector256.LoadUnsafe(ref xs[first]) - Vector256.Create(from.X),
        Vector256.LoadUnsafe(ref zs[first]) - Vector256.Create(from.Y),
        Vector256.LoadUnsafe(ref radii[first]));

    /// <summary>Which of eight places hold a circle.</summary>
    private Vector256<float> InUse(int first) => Vector256.LessThan(Vector256<int>.Indices, Vector256.Create(Count - first)).AsSingle();

    private void MakeRoom(int count)
    {
        if (count + Lanes <= numbers.Length)
            return;
        var size = 2 * (count + Lanes);
        Array.Resize(ref xs, size);
        Array.Resize(ref zs, size);
        Array.Resize(ref radii, size);
        Array.Resize(ref numbers, size);
    }
}
