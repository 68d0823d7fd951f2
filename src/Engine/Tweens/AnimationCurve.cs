using System.Numerics;

namespace Engine;

/// <summary>
/// A value that changes over time as a template says: straight from key to key, and still before the first and after the last.
/// </summary>
public sealed class AnimationCurve
{
    /// <summary>Times and values, in the order of the times; there must be one.</summary>
    public Vector2[] Keys { get; set; } = [Vector2.UnitY];

    /// <summary>Begins anew after the last key.</summary>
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
