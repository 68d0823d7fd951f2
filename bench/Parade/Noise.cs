namespace Bench;

/// <summary>Soft random hills between 0 and 1, the same on every run.</summary>
internal static class Noise
{
    public static float At(float x, float y)
    {
        var (left, low) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (tx, ty) = (Smooth(x - left), Smooth(y - low));
        return Mix(Mix(Dot(left, low), Dot(left + 1, low), tx), Mix(Dot(left, low + 1), Dot(left + 1, low + 1), tx), ty);
    }

    /// <summary>A fixed random number for a cell.</summary>
    public static float Dot(int x, int y)
    {
        var hash = (uint)(x * 374761393 + y * 668265263);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xffff) / 65535f;
    }

    private static float Smooth(float t) => t * t * (3f - 2f * t);

    private static float Mix(float a, float b, float t) => a + (b - a) * t;
}
