using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Answers how high a land is anywhere, what it looks like there, and how far that is from its level middle.</summary>
internal sealed class LandSurvey(Land land)
{
    public const float WaterLevel = -0.7f;

    private const float HillFoot = 60f;
    private const float CliffWidth = 3f;
    private const float RiverDepth = 2.2f;

    /// <summary>How far from the water the ground begins to fall, in widths of the river.</summary>
    private const float Bank = 0.6f;

    private readonly Noise noise = new(land.Seed);
    private readonly Course[] ways = [.. land.Ways.Select(way => new Course(way))];
    private readonly Course[] clearings = [.. land.Clearings.Select(way => new Course(way))];
    private readonly Course[] rivers = [.. land.Rivers.Select(way => new Course(way))];

    public float HeightAt(float x, float z)
    {
        var away = MathF.Max(0f, DistanceFromLevel(x, z));
        var rise = MathF.Min(away / HillFoot, 1.4f);
        var hills = rise * rise * land.Hills * (0.4f + 1.2f * noise.At(x * 0.03f, z * 0.03f));
        var bumps = (noise.At(x * 0.09f, z * 0.09f) - 0.5f) * 0.6f * MathF.Min(1f, away / 8f);
        var cliff = MathF.Min(away / CliffWidth, 1f) * land.Cliff * (0.6f + 0.8f * noise.At(x * 0.17f, z * 0.17f));
        var bed = Math.Clamp(1f - FromRiver(x, z) / Bank, 0f, 1f);
        return float.Lerp(hills + bumps + cliff, -RiverDepth, bed);
    }

    /// <summary>Below 0 on the level ground.</summary>
    public float DistanceFromLevel(float x, float z) => clearings.Length == 0
        ? MathF.Max(MathF.Abs(x) - land.Level.X, MathF.Abs(z) - land.Level.Y)
        : clearings.Min(c => c.DistanceTo(new Vector2(x, z)) - c.Width / 2f * (0.88f + 0.24f * noise.At(x * 0.14f, z * 0.14f)));

    /// <summary>1 in the middle of a way, 0 beside it.</summary>
    public float WayAt(float x, float z)
    {
        var nearest = 0f;
        foreach (var way in ways)
        {
            var frayed = way.Width / 2f * (0.75f + 0.5f * noise.At(x * 0.3f, z * 0.3f));
            nearest = MathF.Max(nearest, Math.Clamp((frayed - way.DistanceTo(new Vector2(x, z))) / 1.2f + 0.5f, 0f, 1f));
        }
        return nearest;
    }

    /// <summary>How far from the bed of a river, in widths of that river; 0 and less in it.</summary>
    public float FromRiver(float x, float z)
    {
        var nearest = float.MaxValue;
        foreach (var river in rivers)
            nearest = MathF.Min(nearest, river.DistanceTo(new Vector2(x, z)) / river.Width - 0.5f);
        return nearest;
    }

    /// <summary>0 to 1: what grows in groups keeps to the places with much of it.</summary>
    public float WoodAt(float x, float z) => noise.At(x * 0.05f + 70f, z * 0.05f);

    public Color WaterAt(Vector3 place) => land.Currents.Length == 0
        ? land.Water
        : land.Currents.Mix(noise.At(place.X * 0.07f, place.Z * 0.11f) * 0.75f + noise.At(place.X * 0.4f, place.Z * 0.4f) * 0.25f);

    public Color ColorAt(Vector3 place)
    {
        var (x, z) = (place.X, place.Z);
        var grass = land.Grass.Mix(noise.At(x * 0.045f, z * 0.045f) * 0.92f + noise.At(x * 0.7f, z * 0.7f) * 0.08f);
        grass = Color.Lerp(grass, land.Heath, Math.Clamp(place.Y / 25f, 0f, 0.8f));
        var shore = Math.Clamp(-place.Y * 1.6f, 0f, 1f);
        return Color.Lerp(grass, land.Earth.Mix(noise.At(x * 0.5f, z * 0.5f)), MathF.Max(WayAt(x, z), shore));
    }
}
