using System.Numerics;

namespace Engine;

/// <summary>
/// Circles sorted into strips that cut across the longer side of their crowd, so that a question about a few paces of ground costs
/// as much in a large army as in a small one.
/// </summary>
internal sealed class Strips
{
    private const int Count = 64;

    private readonly Circles sorted = new();

    /// <summary>Where each strip begins among the sorted circles, and where the last one ends.</summary>
    private readonly int[] starts = new int[Count + 1];

    private Vector2 axis;
    private float origin, stripsPerUnit, widest;

    public void Fill(Circles circles)
    {
        LayOver(circles);
        Array.Clear(starts);
        for (var i = 0; i < circles.Count; i++)
            starts[StripAt(Along(circles.CentreOf(i)))]++;
        for (var strip = 1; strip <= Count; strip++)
            starts[strip] += starts[strip - 1];

        // Each entry is now the end of its strip, and comes down to the start as the strip is filled from behind.
        sorted.Resize(circles.Count);
        for (var i = circles.Count - 1; i >= 0; i--)
            sorted.Put(--starts[StripAt(Along(circles.CentreOf(i)))], circles[i], circles.CentreOf(i), circles.RadiusOf(i));
    }

    /// <summary>All circles that come within <paramref name="range"/> of the line between two points, and some more.</summary>
    public Circles.Run Near(Vector2 from, Vector2 to, float range = 0f)
    {
        var (a, b, margin) = (Along(from), Along(to), range + widest);
        return new(sorted, starts[StripAt(float.MinNative(a, b) - margin)], starts[StripAt(float.MaxNative(a, b) + margin) + 1]);
    }

    private void LayOver(Circles circles)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        widest = 0f;
        for (var i = 0; i < circles.Count; i++)
        {
            (min, max) = (Vector2.MinNative(min, circles.CentreOf(i)), Vector2.MaxNative(max, circles.CentreOf(i)));
            widest = float.MaxNative(widest, circles.RadiusOf(i));
        }
        axis = max.X - min.X > max.Y - min.Y ? Vector2.UnitX : Vector2.UnitY;
        (origin, stripsPerUnit) = (Along(min), Count / MathF.Max(Along(max) - Along(min), 1f));
    }

    private float Along(Vector2 point) => point.X * axis.X + point.Y * axis.Y;

    private int StripAt(float place) => Math.Clamp((int)((place - origin) * stripsPerUnit), 0, Count - 1);
}
