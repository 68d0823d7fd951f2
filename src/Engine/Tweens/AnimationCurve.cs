using System.Numerics;

namespace Engine;

/// <summary>
/// A value over time, given by keys. It is interpolated linearly between keys, and constant before the first and after the last.
/// </summary>
public sealed class AnimationCurve
{
    /// <summary>
    /// The points that define the curve, each with a time (x) and a value (y), in order of time. There must be at least one.
    /// </summary>
    public Vector2[] Keys { get; set; } = [Vector2.UnitY];

    /// <summary>Whether the curve repeats from time 0 after its last key. If false, it keeps the last value.</summary>
    public bool Loops { get; set; }

    public float At(float time)
    {
        if (Loops && Keys[^1].X > 0f)
            time %= Keys[^1].X;
        for (var i = 1; i < Keys.Length; i++)
        {
            var (from, to) = (Keys[i - 1], Keys[i]);
            if (time < to.X)
                return float.Lerp(from.Y, to.Y, Math.Clamp((time - from.X) / (to.X - from.X), 0f, 1f));
        }
        return Keys[^1].Y;
    }
}
