using System.Numerics;

namespace ContentBuilder;

/// <summary>
/// A smooth curve through given keys, with times from 0 to 1. It never overshoots the value of a key. Without a key at 1 it returns to its
/// first value, so that a clip can loop.
/// </summary>
internal sealed class AnimationTrackCurve
{
    private readonly (float Time, Vector3 Value)[] keys;
    private readonly Vector3[] slopes;

    public AnimationTrackCurve(IEnumerable<(float Time, Vector3 Value)> source)
    {
        var given = source.OrderBy(k => k.Time).ToList();
        if (given[0].Time > 0f)
            given.Insert(0, (0f, given[0].Value));
        var closes = given[^1].Time < 1f;
        if (closes)
            given.Add((1f, given[0].Value));
        keys = [.. given];
        slopes = [.. keys.Select((_, i) => SlopeAt(i, closes))];
    }

    /// <summary>Returns a copy of the curve, delayed by a fraction of the clip. What passes the clip's end moves to its start.</summary>
    public AnimationTrackCurve Delay(float fraction)
    {
        const int Samples = 24;
        return new AnimationTrackCurve(Enumerable.Range(0, Samples)
            .Select(i => (i / (float)Samples, At((i / (float)Samples + 1f - fraction) % 1f))));
    }

    public AnimationTrackCurve Select(Func<Vector3, Vector3> change) => new(keys.Select(k => (k.Time, change(k.Value))));

    public Vector3 At(float time)
    {
        var next = Math.Clamp(keys.Count(k => k.Time <= time), 1, keys.Length - 1);
        var (from, to) = (keys[next - 1], keys[next]);
        var span = to.Time - from.Time;
        var t = Math.Clamp((time - from.Time) / span, 0f, 1f);
        var (t2, t3) = (t * t, t * t * t);
        return from.Value * (2f * t3 - 3f * t2 + 1f) + slopes[next - 1] * (span * (t3 - 2f * t2 + t))
            + to.Value * (3f * t2 - 2f * t3) + slopes[next] * (span * (t3 - t2));
    }

    private Vector3 SlopeAt(int i, bool closes)
    {
        var isEnd = i == 0 || i == keys.Length - 1;
        if (isEnd && !closes)
            return Vector3.Zero;
        var before = Secant(isEnd ? keys.Length - 2 : i - 1);
        var after = Secant(isEnd ? 0 : i);
        return new Vector3(LimitSlope(before.X, after.X), LimitSlope(before.Y, after.Y), LimitSlope(before.Z, after.Z));
    }

    private Vector3 Secant(int i) => (keys[i + 1].Value - keys[i].Value) / (keys[i + 1].Time - keys[i].Time);

    /// <summary>
    /// Returns the curve's slope at a key, given the slopes of the straight lines before and after it: 0 at an extremum, otherwise their
    /// harmonic mean, which prevents overshooting.
    /// </summary>
    private static float LimitSlope(float before, float after) => before * after <= 0f ? 0f : 2f * before * after / (before + after);
}
