using System.Numerics;

namespace ContentBuilder;

/// <summary>Smooth noise from 0 to 1, which changes about once per unit. The same seed always gives the same noise.</summary>
internal sealed class ValueNoise(int seed)
{
    public float At(float x, float y)
    {
        var (left, low) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (tx, ty) = (SmoothStep(x - left), SmoothStep(y - low));
        return float.Lerp(Across(low), Across(low + 1), ty);

        float Across(int row) => float.Lerp(Dot(left, row), Dot(left + 1, row), tx);
    }

    /// <summary>
    /// Returns noise from 0 to 1 whose patches are about <paramref name="width"/> wide, with smaller ones in them. Each width gives a
    /// different pattern.
    /// </summary>
    public float Patches(Vector2 position, float width)
    {
        var at = position / width + new Vector2(width * 17f);
        return At(at.X, at.Y) * 0.7f + At((at.X + at.Y) * 1.7f, (at.Y - at.X) * 1.7f) * 0.3f;
    }

    /// <summary>Returns a smooth transition from 0 to 1 while the argument rises from 0 to 1; constant outside this range.</summary>
    public static float SmoothStep(float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return t * t * (3f - 2f * t);
    }

    private float Dot(int x, int y)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + seed * 144665);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xffff) / 65535f;
    }
}
