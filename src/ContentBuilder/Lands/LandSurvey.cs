using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Answers how high a land is anywhere, what it looks like there, and how far that is from its level middle.</summary>
internal sealed class LandSurvey(Land land)
{
    public const float WaterLevel = -0.7f;

    private const float HillFoot = 60f;
    private const float HighestRise = 1.4f;
    private const float BumpHeight = 0.6f, BumpFoot = 8f;
    private const float CliffWidth = 3f;
    private const float RiverDepth = 2.2f;

    /// <summary>How far from the water the ground begins to fall, in widths of the river.</summary>
    private const float Bank = 0.6f;

    /// <summary>The heath takes over from the grass towards this height, but never wholly.</summary>
    private const float HeathHeight = 25f, MostHeath = 0.8f;

    /// <summary>How often in a unit of length each pattern changes.</summary>
    private const float HillGrain = 0.03f, BumpGrain = 0.09f, CliffGrain = 0.17f, ClearingGrain = 0.14f, WayGrain = 0.3f;
    private const float MeadowGrain = 0.045f, TuftGrain = 0.7f, EarthGrain = 0.5f;

    private readonly Noise noise = new(land.Seed);
    private readonly Course[] ways = [.. land.Ways.Select(way => new Course(way))];
    private readonly Course[] clearings = [.. land.Clearings.Select(way => new Course(way))];
    private readonly Course[] rivers = [.. land.Rivers.Select(way => new Course(way))];

    public float HeightAt(float x, float z)
    {
        var away = MathF.Max(0f, DistanceFromLevel(x, z));
        var rise = MathF.Min(away / HillFoot, HighestRise);
        var hills = rise * rise * land.Hills * Varied(x, z, HillGrain, by: 0.6f);
        var bumps = (Pattern(x, z, BumpGrain) - 0.5f) * BumpHeight * MathF.Min(1f, away / BumpFoot);
        var cliff = MathF.Min(away / CliffWidth, 1f) * land.Cliff * Varied(x, z, CliffGrain, by: 0.4f);
        var bed = Math.Clamp(1f - FromRiver(x, z) / Bank, 0f, 1f);
        return float.Lerp(hills + bumps + cliff, -RiverDepth, bed);
    }

    /// <summary>Below 0 on the level ground.</summary>
    public float DistanceFromLevel(float x, float z) => clearings.Length == 0
        ? MathF.Max(MathF.Abs(x) - land.Level.X, MathF.Abs(z) - land.Level.Y)
        : clearings.Min(c => c.DistanceTo(new Vector2(x, z)) - c.Width / 2f * Varied(x, z, ClearingGrain, by: 0.12f));

    /// <summary>1 in the middle of a way, 0 beside it.</summary>
    public float WayAt(float x, float z)
    {
        var nearest = 0f;
        foreach (var way in ways)
        {
            var frayed = way.Width / 2f * Varied(x, z, WayGrain, by: 0.25f);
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
        var grass = land.Grass.Mix(float.Lerp(Pattern(x, z, MeadowGrain), Pattern(x, z, TuftGrain), 0.08f));
        grass = Color.Lerp(grass, land.Heath, Math.Clamp(place.Y / HeathHeight, 0f, MostHeath));
        var shore = Math.Clamp(-place.Y * 1.6f, 0f, 1f);
        return Color.Lerp(grass, land.Earth.Mix(Pattern(x, z, EarthGrain)), MathF.Max(WayAt(x, z), shore));
    }

    private float Pattern(float x, float z, float grain) => noise.At(x * grain, z * grain);

    /// <summary>A factor around 1, which strays to either side by so much at most.</summary>
    private float Varied(float x, float z, float grain, float by) => 1f - by + 2f * by * Pattern(x, z, grain);
}
