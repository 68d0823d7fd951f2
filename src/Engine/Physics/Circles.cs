using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// Circles on the ground, each of some <typeparamref name="T"/>. They are asked eight at a time, which for the few hundred of a battle
/// is quicker than sorting them into cells in every step.
/// </summary>
internal sealed class Circles<T>
{
    private const int Lanes = 8;

    private float[] xs = [];
    private float[] zs = [];
    private float[] radii = [];
    private T[] items = [];

    public int Count { get; private set; }

    public T this[int index] => items[index];

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
    }

    public void Add(T item, Vector2 centre, float radius)
    {
        if (Count + Lanes >= items.Length)
            Grow();
        items[Count] = item;
        Move(Count++, centre, radius);
    }

    public void Move(int index, Vector2 centre, float radius) => (xs[index], zs[index], radii[index]) = (centre.X, centre.Y, radius);

    /// <summary>The last circle takes the free place.</summary>
    public void RemoveAt(int index)
    {
        Count--;
        Move(index, CentreOf(Count), radii[Count]);
        items[index] = items[Count];
        items[Count] = default!;
    }

    /// <summary>
    /// The first circle that a way enters within <paramref name="distance"/>, which becomes the distance to it; -1 for none.
    /// </summary>
    public int Cast(Vector2 from, Vector2 along, ref float distance)
    {
        var nearest = -1;
        for (var first = 0; first < Count; first += Lanes)
        {
            var (x, z, radius) = Load(first, from);
            var aside = Vector256.Abs(x * along.Y - z * along.X);
            var ahead = x * along.X + z * along.Y;
            var onTheWay = Vector256.LessThanOrEqual(aside, radius) & Vector256.GreaterThan(ahead, Vector256<float>.Zero);
            for (var lanes = LanesOf(onTheWay, first); lanes != 0; lanes &= lanes - 1)
            {
                var i = first + BitOperations.TrailingZeroCount(lanes);
                var start = from - CentreOf(i);
                if (Ray.Enters(1f, Vector2.Dot(start, along), start.LengthSquared() - radii[i] * radii[i], out var t) && t < distance)
                    (nearest, distance) = (i, t);
            }
        }
        return nearest;
    }

    /// <summary>Adds the circles that reach into another one to <paramref name="found"/>.</summary>
    public void Gather(Vector2 centre, float range, Circles<T> found)
    {
        for (var first = 0; first < Count; first += Lanes)
        {
            for (var lanes = Touching(first, centre, range); lanes != 0; lanes &= lanes - 1)
            {
                var i = first + BitOperations.TrailingZeroCount(lanes);
                found.Add(items[i], CentreOf(i), radii[i]);
            }
        }
    }

    /// <summary>Lists every two circles that overlap, once. They must have been added in the order of their left edges.</summary>
    public void FindOverlaps(List<(int A, int B)> found)
    {
        found.Clear();
        for (var i = 0; i < Count; i++)
        {
            var (centre, radius) = (CentreOf(i), radii[i]);
            for (var first = i + 1; first < Count && xs[first] - radii[first] < centre.X + radius; first += Lanes)
                for (var lanes = Touching(first, centre, radius); lanes != 0; lanes &= lanes - 1)
                    found.Add((i, first + BitOperations.TrailingZeroCount(lanes)));
        }
    }

    private Vector2 CentreOf(int index) => new(xs[index], zs[index]);

    private uint Touching(int first, Vector2 centre, float range)
    {
        var (x, z, radius) = Load(first, centre);
        var reach = radius + Vector256.Create(range);
        return LanesOf(Vector256.LessThan(x * x + z * z, reach * reach), first);
    }

    /// <summary>Eight circles as seen from a point.</summary>
    private (Vector256<float> X, Vector256<float> Z, Vector256<float> Radius) Load(int first, Vector2 from) => (
        Vector256.Create(xs, first) - Vector256.Create(from.X),
        Vector256.Create(zs, first) - Vector256.Create(from.Y),
        Vector256.Create(radii, first));

    /// <summary>One bit for each of eight circles that passed a test, without those beyond the last.</summary>
    private uint LanesOf(Vector256<float> passed, int first) =>
        passed.ExtractMostSignificantBits() & (1u << Math.Min(Count - first, Lanes)) - 1;

    private void Grow()
    {
        var size = items.Length * 2 + 2 * Lanes;
        Array.Resize(ref xs, size);
        Array.Resize(ref zs, size);
        Array.Resize(ref radii, size);
        Array.Resize(ref items, size);
    }
}
