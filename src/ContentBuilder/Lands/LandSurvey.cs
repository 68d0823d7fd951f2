using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Answers how high a land is anywhere, what it looks like there, and how far that is from its level middle.</summary>
internal sealed class LandSurvey(Land land)
{
    private const float HillFoot = 60f;

    public float HeightAt(float x, float z)
    {
        var away = MathF.Max(0f, DistanceFromLevel(x, z));
        var rise = MathF.Min(away / HillFoot, 1.4f);
        var hills = rise * rise * land.Hills * (0.4f + 1.2f * Noise(x * 0.03f, z * 0.03f));
        return hills + (Noise(x * 0.09f, z * 0.09f) - 0.5f) * 0.6f * MathF.Min(1f, away / 8f);
    }

    /// <summary>Below 0 on the level ground.</summary>
    public float DistanceFromLevel(float x, float z) => MathF.Max(MathF.Abs(x) - land.Level.X, MathF.Abs(z) - land.Level.Y);

    /// <summary>1 in the middle of a way, 0 beside it.</summary>
    public float WayAt(float x, float z)
    {
        var nearest = 0f;
        foreach (var way in land.Ways)
            for (var i = 0; i < way.Points.Length; i++)
            {
                var distance = Distance(new Vector2(x, z), way.Points[Math.Max(0, i - 1)], way.Points[i]);
                var frayed = way.Width / 2f * (0.75f + 0.5f * Noise(x * 0.3f, z * 0.3f));
                nearest = MathF.Max(nearest, Math.Clamp((frayed - distance) / 1.2f + 0.5f, 0f, 1f));
            }
        return nearest;
    }

    public Color ColorAt(Vector3 place)
    {
        var (x, z) = (place.X, place.Z);
        var grass = Mix(land.Grass, Noise(x * 0.06f, z * 0.06f) * 0.7f + Noise(x * 0.7f, z * 0.7f) * 0.3f);
        return Color.Lerp(grass, Mix(land.Earth, Noise(x * 0.5f, z * 0.5f)), WayAt(x, z));
    }

    private static Color Mix(Color[] shades, float part)
    {
        var at = Math.Clamp(part, 0f, 0.999f) * (shades.Length - 1);
        return shades.Length == 1 ? shades[0] : Color.Lerp(shades[(int)at], shades[(int)at + 1], at % 1f);
    }

    private static float Distance(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        var part = way == Vector2.Zero ? 0f : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0f, 1f);
        return Vector2.Distance(point, from + way * part);
    }

    /// <summary>Soft changes between 0 and 1, the same on every run.</summary>
    private float Noise(float x, float y)
    {
        var (left, low) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (tx, ty) = (Smooth(x - left), Smooth(y - low));
        return float.Lerp(float.Lerp(Dot(left, low), Dot(left + 1, low), tx), float.Lerp(Dot(left, low + 1), Dot(left + 1, low + 1), tx), ty);

        static float Smooth(float t) => t * t * (3f - 2f * t);
    }

    private float Dot(int x, int y)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + land.Seed * 144665);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xffff) / 65535f;
    }
}
