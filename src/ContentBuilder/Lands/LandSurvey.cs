using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Answers how high a land is anywhere, what it looks like there, and how far that is from its level middle.</summary>
internal sealed class LandSurvey(Land land)
{
    public const float WaterLevel = -0.7f;

    private const float HillFoot = 60f;
    private const float RiverDepth = 2.2f;

    /// <summary>How far from the water the ground begins to fall, in widths of the river.</summary>
    private const float Bank = 0.6f;

    private readonly (float Width, Vector2[] Line)[] ways = [.. land.Ways.Select(w => (w.Width, Bend(w.Points)))];
    private readonly (float Width, Vector2[] Line)[] rivers = [.. land.Rivers.Select(w => (w.Width, Bend(w.Points)))];

    public float HeightAt(float x, float z)
    {
        var away = MathF.Max(0f, DistanceFromLevel(x, z));
        var rise = MathF.Min(away / HillFoot, 1.4f);
        var hills = rise * rise * land.Hills * (0.4f + 1.2f * Noise(x * 0.03f, z * 0.03f));
        var bumps = (Noise(x * 0.09f, z * 0.09f) - 0.5f) * 0.6f * MathF.Min(1f, away / 8f);
        var bed = Math.Clamp(1f - FromRiver(x, z) / Bank, 0f, 1f);
        return float.Lerp(hills + bumps, -RiverDepth, bed);
    }

    /// <summary>Below 0 on the level ground.</summary>
    public float DistanceFromLevel(float x, float z) => MathF.Max(MathF.Abs(x) - land.Level.X, MathF.Abs(z) - land.Level.Y);

    /// <summary>1 in the middle of a way, 0 beside it.</summary>
    public float WayAt(float x, float z)
    {
        var nearest = 0f;
        foreach (var (width, line) in ways)
        {
            var frayed = width / 2f * (0.75f + 0.5f * Noise(x * 0.3f, z * 0.3f));
            nearest = MathF.Max(nearest, Math.Clamp((frayed - Distance(new Vector2(x, z), line)) / 1.2f + 0.5f, 0f, 1f));
        }
        return nearest;
    }

    /// <summary>How far from the bed of a river, in widths of that river; 0 and less in it.</summary>
    public float FromRiver(float x, float z)
    {
        var nearest = float.MaxValue;
        foreach (var (width, line) in rivers)
            nearest = MathF.Min(nearest, Distance(new Vector2(x, z), line) / width - 0.5f);
        return nearest;
    }

    /// <summary>0 to 1: what grows in groups keeps to the places with much of it.</summary>
    public float WoodAt(float x, float z) => Noise(x * 0.05f + 70f, z * 0.05f);

    public Color ColorAt(Vector3 place)
    {
        var (x, z) = (place.X, place.Z);
        var grass = Mix(land.Grass, Noise(x * 0.045f, z * 0.045f) * 0.92f + Noise(x * 0.7f, z * 0.7f) * 0.08f);
        grass = Color.Lerp(grass, land.Heath, Math.Clamp(place.Y / 25f, 0f, 0.8f));
        var shore = Math.Clamp(-place.Y * 1.6f, 0f, 1f);
        return Color.Lerp(grass, Mix(land.Earth, Noise(x * 0.5f, z * 0.5f)), MathF.Max(WayAt(x, z), shore));
    }

    /// <summary>A soft line through the points.</summary>
    private static Vector2[] Bend(Vector2[] points)
    {
        const int steps = 6;
        if (points.Length < 3)
            return points;
        return [.. Enumerable.Range(0, (points.Length - 1) * steps + 1).Select(i => Between(i / steps, i % steps / (float)steps))];

        Vector2 Between(int i, float t)
        {
            var (a, b, c, d) = (At(i - 1), At(i), At(i + 1), At(i + 2));
            return b + 0.5f * t * (c - a + t * (2f * a - 5f * b + 4f * c - d + t * (3f * (b - c) + d - a)));
        }

        Vector2 At(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
    }

    private static Color Mix(Color[] shades, float part)
    {
        var at = Math.Clamp(part, 0f, 0.999f) * (shades.Length - 1);
        return shades.Length == 1 ? shades[0] : Color.Lerp(shades[(int)at], shades[(int)at + 1], at % 1f);
    }

    private static float Distance(Vector2 point, Vector2[] line)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i < line.Length; i++)
            nearest = MathF.Min(nearest, Distance(point, line[Math.Max(0, i - 1)], line[i]));
        return nearest;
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
