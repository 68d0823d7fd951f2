using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Computes the height and colour of a landscape at any position, and the distance from its level ground and rivers.</summary>
internal sealed class TerrainSampler(LandscapeDefinition landscape)
{
    public const float WaterLevel = -0.7f;

    private const float HillDistance = 60f;
    private const float MaxRise = 1.4f;
    private const float BumpHeight = 0.6f, BumpDistance = 8f;
    private const float CliffWidth = 3f;
    private const float RiverDepth = 2.2f;

    /// <summary>The width of each bank of a river, on which the ground falls to the riverbed, as a multiple of the river's width.</summary>
    private const float BankWidth = 0.6f;

    /// <summary>
    /// Height at which heath would fully replace the colour of grass, if <see cref="MaxHeathFraction"/> did not limit it.
    /// </summary>
    private const float HeathHeight = 25f;

    /// <summary>The maximum fraction of the colour of heath in that of grass, at any height.</summary>
    private const float MaxHeathFraction = 0.8f;

    /// <summary>Frequencies of the noise that varies the hills and other features of a landscape, in patches per unit of length.</summary>
    private const float HillFrequency = 0.03f, BumpFrequency = 0.09f, CliffFrequency = 0.17f, ClearingFrequency = 0.14f;
    private const float PathFrequency = 0.3f, MeadowFrequency = 0.045f, TuftFrequency = 0.7f, EarthFrequency = 0.5f;

    private readonly ValueNoise noise = new(landscape.Seed);
    private readonly Spline[] paths = [.. landscape.Paths.Select(polyline => new Spline(polyline))];
    private readonly Spline[] clearings = [.. landscape.Clearings.Select(polyline => new Spline(polyline))];
    private readonly Spline[] rivers = [.. landscape.Rivers.Select(polyline => new Spline(polyline))];

    public float HeightAt(float x, float z)
    {
        var away = MathF.Max(0f, DistanceFromLevel(x, z));
        var rise = MathF.Min(away / HillDistance, MaxRise);
        var hills = rise * rise * landscape.HillHeight * VaryingFactor(x, z, HillFrequency, amplitude: 0.6f);
        var bumps = (NoiseAt(x, z, BumpFrequency) - 0.5f) * BumpHeight * MathF.Min(1f, away / BumpDistance);
        var cliff = MathF.Min(away / CliffWidth, 1f) * landscape.CliffHeight * VaryingFactor(x, z, CliffFrequency, amplitude: 0.4f);
        var bed = Math.Clamp(1f - DistanceFromRiver(x, z) / BankWidth, 0f, 1f);
        return float.Lerp(hills + bumps + cliff, -RiverDepth, bed);
    }

    /// <summary>Returns the distance from the edge of the level ground; negative on the level ground.</summary>
    public float DistanceFromLevel(float x, float z) => clearings.Length == 0
        ? MathF.Max(MathF.Abs(x) - landscape.Level.X, MathF.Abs(z) - landscape.Level.Y)
        : clearings.Min(c => c.DistanceTo(new Vector2(x, z)) - c.Width / 2f * VaryingFactor(x, z, ClearingFrequency, amplitude: 0.12f));

    /// <summary>Returns the fraction of path in the ground at a position: 1 in the middle of a path, 0 off it.</summary>
    public float PathAt(float x, float z)
    {
        var nearest = 0f;
        foreach (var path in paths)
        {
            var frayed = path.Width / 2f * VaryingFactor(x, z, PathFrequency, amplitude: 0.25f);
            nearest = MathF.Max(nearest, Math.Clamp((frayed - path.DistanceTo(new Vector2(x, z))) / 1.2f + 0.5f, 0f, 1f));
        }
        return nearest;
    }

    /// <summary>Returns the distance from the nearest riverbed, as a multiple of that river's width; negative in the riverbed.</summary>
    public float DistanceFromRiver(float x, float z)
    {
        var nearest = float.MaxValue;
        foreach (var river in rivers)
            nearest = MathF.Min(nearest, river.DistanceTo(new Vector2(x, z)) / river.Width - 0.5f);
        return nearest;
    }

    /// <summary>Returns how densely wooded a position is, from 0 to 1. Plants that grow in groups need a high density.</summary>
    public float WoodDensityAt(float x, float z) => noise.At(x * 0.05f + 70f, z * 0.05f);

    public Color WaterColorAt(Vector3 position) => landscape.WaterColors.Length == 0
        ? landscape.Water
        : landscape.WaterColors.Sample(
            noise.At(position.X * 0.07f, position.Z * 0.11f) * 0.75f + noise.At(position.X * 0.4f, position.Z * 0.4f) * 0.25f);

    public Color ColorAt(Vector3 position)
    {
        var (x, z) = (position.X, position.Z);
        var grass = landscape.Grass.Sample(float.Lerp(NoiseAt(x, z, MeadowFrequency), NoiseAt(x, z, TuftFrequency), 0.08f));
        grass = Color.Lerp(grass, landscape.UplandGrass, Math.Clamp(position.Y / HeathHeight, 0f, MaxHeathFraction));
        var shore = Math.Clamp(-position.Y * 1.6f, 0f, 1f);
        return Color.Lerp(grass, landscape.Earth.Sample(NoiseAt(x, z, EarthFrequency)), MathF.Max(PathAt(x, z), shore));
    }

    private float NoiseAt(float x, float z, float frequency) => noise.At(x * frequency, z * frequency);

    /// <summary>Returns a factor that varies smoothly with the position, between 1 - amplitude and 1 + amplitude.</summary>
    private float VaryingFactor(float x, float z, float frequency, float amplitude) =>
        1f - amplitude + 2f * amplitude * NoiseAt(x, z, frequency);
}
