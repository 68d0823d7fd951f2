using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// Circles on the ground, each with the number of its owner. Stored as separate arrays of coordinates, for queries of eight circles at a
/// time with SIMD instructions.
/// </summary>
internal sealed partial class CollisionCircles
{
    public const int Lanes = 8;

    /// <summary>
    /// For each 8-bit mask of selected SIMD lanes, the permutation that moves these lanes to the front,
    /// so that they can be stored without gaps.
    /// </summary>
    private static readonly Vector256<int>[] CompactingPermutations = [.. Enumerable.Range(0, 1 << Lanes).Select(chosen =>
        Vector256.Create([.. Enumerable.Range(0, Lanes).OrderByDescending(lane => chosen >> lane & 1)]))];

    private float[] xs = [];
    private float[] zs = [];
    private float[] radii = [];
    private int[] numbers = [];

    public int Count { get; private set; }

    public int this[int index] => numbers[index];

    public Run All => new(this, 0, Count);

    public Vector2 CentreOf(int index) => new(xs[index], zs[index]);

    public float RadiusOf(int index) => radii[index];

    public void Clear() => Count = 0;

    /// <summary>Sets the number of circles. The contents of added ones are undefined until <see cref="Set"/> is called for them.</summary>
    public void Resize(int count)
    {
        EnsureCapacity(count);
        Count = count;
    }

    public void Add(int number, Vector2 centre, float radius)
    {
        Resize(Count + 1);
        Set(Count - 1, number, centre, radius);
    }

    public void Set(int index, int number, Vector2 centre, float radius)
    {
        numbers[index] = number;
        Move(index, centre, radius);
    }

    public void Move(int index, Vector2 centre, float radius)
    {
        xs[index] = centre.X;
        zs[index] = centre.Y;
        radii[index] = radius;
    }

    /// <summary>Removes a circle by moving the last one to its index.</summary>
    public void RemoveAt(int index)
    {
        Count--;
        Set(index, numbers[Count], CentreOf(Count), radii[Count]);
    }

    /// <summary>
    /// Casts eight rays from one point. Returns for each ray the owner number of the first circle that it enters
    /// within the distance, or −1.
    /// </summary>
    public Vector256<int> CastFan(Vector2 from, Vector256<float> alongX, Vector256<float> alongZ, float distance)
    {
        var (nearest, distances) = (Vector256.Create(-1), Vector256.Create(distance));
        for (var i = 0; i < Count; i++)
        {
            var (x, z) = (Vector256.Create(xs[i] - from.X), Vector256.Create(zs[i] - from.Y));
            var enters = EntryDistances(x, z, Vector256.Create(radii[i]), alongX, alongZ);
            var nearer = IsWithinRange(enters, distances);
            nearest = Vector256.ConditionalSelect(nearer.AsInt32(), Vector256.Create(numbers[i]), nearest);
            distances = Vector256.ConditionalSelect(nearer, enters, distances);
        }
        return nearest;
    }

    /// <summary>Returns how far from the origin eight rays enter eight circles, one circle per ray; NaN for a ray that misses.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> EntryDistances(
        Vector256<float> x, Vector256<float> z, Vector256<float> radius, Vector256<float> alongX, Vector256<float> alongZ)
    {
        var aside = x * alongZ - z * alongX;
        return x * alongX + z * alongZ - Vector256.Sqrt(radius * radius - aside * aside);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> IsWithinRange(Vector256<float> entryDistance, Vector256<float> maxDistance) =>
        Vector256.GreaterThan(entryDistance, Vector256<float>.Zero) & Vector256.LessThan(entryDistance, maxDistance);

    /// <summary>
    /// Tests eight circles, beginning at an index, for overlap with the circle of the given centre and radius. Returns a mask with one bit
    /// for each.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private uint FindTouching(int first, Vector2 centre, float radius)
    {
        var (x, z, radii) = Load(first, centre);
        var reach = radii + Vector256.Create(radius);
        return (Vector256.LessThan(x * x + z * z, reach * reach) & OccupiedLanes(first)).ExtractMostSignificantBits();
    }

    /// <summary>Loads eight circles relative to a point. The arrays always have room for eight more after the last circle.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private (Vector256<float> X, Vector256<float> Z, Vector256<float> Radius) Load(int first, Vector2 from) => (
        Vector256.LoadUnsafe(ref xs[first]) - Vector256.Create(from.X),
        Vector256.LoadUnsafe(ref zs[first]) - Vector256.Create(from.Y),
        Vector256.LoadUnsafe(ref radii[first]));

    /// <summary>
    /// Returns a SIMD mask for the eight array entries from an index on: set where there is a circle, and not set after the last circle.
    /// </summary>
    private Vector256<float> OccupiedLanes(int first) =>
        Vector256.LessThan(Vector256<int>.Indices, Vector256.Create(Count - first)).AsSingle();

    private void EnsureCapacity(int count)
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
