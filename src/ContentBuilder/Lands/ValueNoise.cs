using System.Numerics;

namespace ContentBuilder;

/// <summary>Soft changes between 0 and 1, about one from each whole number to the next, and the same on every run.</summary>
internal sealed class ValueNoise(int seed)
{
    public float At(float x, float y)
    {
        var (left, low) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (tx, ty) = (SmoothStep(x - left), SmoothStep(y - low));
        return float.Lerp(Across(low), Across(low + 1), ty);

        float Across(int row) => float.Lerp(Dot(left, row), Dot(left + 1, row), tx);
    }

    /// <summary>Patches about <paramref name="width"/> wide, with smaller ones in them. Each width has a pattern of its own.</summary>
    public float Patches(Vector2 position, float width)
    {
        var at = position / width + new Vector2(width * 17f);
        return At(at.X, at.Y) * 0.7f + At((at.X + at.Y) * 1.7f, (at.Y - at.X) * 1.7f) * 0.3f;
    }

    /// <summary>0 up to 0 and 1 from 1 on, with a soft bend at both ends.</summary>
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
