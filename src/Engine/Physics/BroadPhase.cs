using System.Numerics;

namespace Engine;

/// <summary>
/// Broad phase of collision queries: circles sorted into strips across the longer axis of their bounds, each into the first strip that it
/// touches. A query of a small area then need not test a whole army.
/// </summary>
internal sealed class BroadPhase
{
    private const int Count = 128;

    private readonly CollisionCircles sorted = new();

    /// <summary>
    /// For each strip, the index in <see cref="sorted"/> at which its circles begin.
    /// The additional last entry is the number of all circles.
    /// </summary>
    private readonly int[] stripStarts = new int[Count + 1];

    private Vector2 axis;
    private float origin, stripsPerUnit, maxRadius;

    /// <summary>Replaces all stored circles by the given ones. Within a strip they keep their order.</summary>
    public void Fill(CollisionCircles groundCircles)
    {
        ChooseAxis(groundCircles);
        Array.Clear(stripStarts);
        for (var i = 0; i < groundCircles.Count; i++)
            stripStarts[StripOf(groundCircles, i)]++;
        for (var strip = 1; strip <= Count; strip++)
            stripStarts[strip] += stripStarts[strip - 1];

        // Each entry is now the end of its strip. Filling the strip from the back moves it down to the start.
        sorted.Resize(groundCircles.Count);
        for (var i = groundCircles.Count - 1; i >= 0; i--)
            sorted.Set(--stripStarts[StripOf(groundCircles, i)], groundCircles[i], groundCircles.CentreOf(i), groundCircles.RadiusOf(i));
    }

    /// <summary>
    /// Returns candidates for an exact test: all circles within a range of the line between two points, and possibly others that are
    /// farther away.
    /// </summary>
    public CollisionCircles.Run FindNear(Vector2 from, Vector2 to, float range = 0f)
    {
        var (low, high) = (float.MinNative(Along(from), Along(to)), float.MaxNative(Along(from), Along(to)));
        return new(sorted, stripStarts[StripAt(low - range - 2f * maxRadius)], EndOfStripAt(high + range));
    }

    /// <summary>
    /// Finds all pairs of stored circles that overlap. Replaces the contents of <paramref name="found"/> by the numbers of their owners,
    /// each pair once.
    /// </summary>
    public void FindOverlaps(OverlapPairBuffer found)
    {
        found.Clear();
        for (var i = 0; i < sorted.Count; i++)
            new CollisionCircles.Run(sorted, i + 1, EndOfStripAt(Along(sorted.CentreOf(i)) + sorted.RadiusOf(i))).CollectOverlaps(i, found);
    }

    private void ChooseAxis(CollisionCircles groundCircles)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        var radius = 0f;
        for (var i = 0; i < groundCircles.Count; i++)
        {
            (min, max) = (Vector2.MinNative(min, groundCircles.CentreOf(i)), Vector2.MaxNative(max, groundCircles.CentreOf(i)));
            radius = float.MaxNative(radius, groundCircles.RadiusOf(i));
        }
        axis = max.X - min.X > max.Y - min.Y ? Vector2.UnitX : Vector2.UnitY;
        origin = Along(min);
        stripsPerUnit = Count / MathF.Max(Along(max) - Along(min), 1f);
        maxRadius = radius;
    }

    private float Along(Vector2 point) => point.X * axis.X + point.Y * axis.Y;

    private int StripOf(CollisionCircles groundCircles, int index) =>
        StripAt(Along(groundCircles.CentreOf(index)) - groundCircles.RadiusOf(index));

    private int EndOfStripAt(float position) => stripStarts[StripAt(position) + 1];

    private int StripAt(float position) =>
        Math.Clamp(float.ConvertToIntegerNative<int>(float.MinNative((position - origin) * stripsPerUnit, Count)), 0, Count - 1);
}
