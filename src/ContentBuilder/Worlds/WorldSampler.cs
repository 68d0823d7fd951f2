using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>What there is to know of one place of the world.</summary>
/// <param name="Height">Level land is at 0.</param>
/// <param name="Color">That of the ground.</param>
/// <param name="Ground">What scripts are told.</param>
/// <param name="Climate">Says what grows.</param>
/// <param name="Room">How far it is to water, roads, towns and steep rock; below 0 on them.</param>
internal readonly record struct WorldSample(float Height, Color Color, WorldDefinition.Ground Ground, WorldDefinition.ClimateZone Climate,
    float Room);

/// <summary>Answers what the world is like in one block and on its borders, where the neighbours come to the same answers.</summary>
internal sealed class WorldSampler
{
    /// <summary>Where the map's template has the surface of all water.</summary>
    public const float WaterLevel = -0.2f;

    /// <summary>No road, river or site shapes the land farther from its edge than this.</summary>
    private const float InfluenceDistance = 4f;

    private const float Shore = 0.7f;
    private const float ShoreSlope = 0.4f;
    private const float MaxDepth = 1.6f;
    private const float MountainHeightPerWidth = 0.42f;
    private const float Snowline = 3.6f;

    /// <summary>Hills and mountains reach their full height so far from water, roads and sites.</summary>
    private const float FullReliefDistance = 2.2f;

    /// <summary>Nothing stands on a mountain above this height.</summary>
    private const float TreeLine = 1.3f;

    private const float ClimateBorder = 7f;

    private readonly WorldDefinition worldDefinition;
    private readonly ValueNoise noise;
    private readonly Spline[] rivers, roads, ranges;
    private readonly WorldSite[] sites, settlements;

    /// <param name="worldDefinition">The whole.</param>
    /// <param name="places">The server's places.</param>
    /// <param name="middle">That of the block.</param>
    public WorldSampler(WorldDefinition worldDefinition, WorldSites places, Vector2 middle)
    {
        (this.worldDefinition, noise) = (worldDefinition, new ValueNoise(worldDefinition.Seed));
        var around = worldDefinition.BlockSize + InfluenceDistance;
        (rivers, roads, ranges) = (Near(worldDefinition.Rivers), Near(worldDefinition.Roads), Near(worldDefinition.Mountains));
        sites = [.. places.All.Where(site => Vector2.Distance(site.At, middle) < around + site.Radius)];
        settlements = [.. sites.Intersect(places.Settlements)];

        Spline[] Near(LandDefinition.GroundStroke[] groundStrokes) =>
            [.. groundStrokes.Select(groundStroke => new Spline(groundStroke).Clip(middle, around)).Where(near => near.Line.Length > 0)];
    }

    public WorldSample At(Vector2 position)
    {
        var (fromWater, fromRoad, fromTown) =
            (DistanceFromWater(position), DistanceFromEdge(roads, position), DistanceFromEdge(settlements, position));
        var (climateZone, other, otherShare) = ClimatesAt(position);
        var wild = ValueNoise.SmoothStep(MathF.Min(MathF.Min(fromWater - Shore, fromRoad),
            DistanceFromEdge(sites, position)) / FullReliefDistance);
        var mountain = MountainAt(position) * wild;
        var hills = HillsAt(position) * float.Lerp(climateZone.Hills, other.Hills, otherShare) * wild;
        var height = mountain + hills + Math.Clamp((fromWater - Shore) * ShoreSlope, -MaxDepth, 0f);

        var room = MathF.Min(MathF.Min(fromWater - Shore, TreeLine - mountain), MathF.Min(fromRoad, fromTown));
        var (wood, bare) = (WoodDensityAt(position, climateZone), Bareness(fromWater, fromRoad, fromTown));
        var color = Color.Lerp(Paint(climateZone), Paint(other), otherShare);
        if (height < WaterLevel)
            return new WorldSample(height, worldDefinition.Depths.Sample((WaterLevel - height) / (MaxDepth + WaterLevel)),
                WorldDefinition.Ground.Water, climateZone, room);
        var ground = mountain > 1f ? WorldDefinition.Ground.Mountain : wood > 0.5f ? WorldDefinition.Ground.Forest : climateZone.Ground;
        return new WorldSample(height, color, ground, climateZone, room);

        Color Paint(WorldDefinition.ClimateZone by)
        {
            var light = 1f - 0.14f * wood + 0.05f * hills;
            var grass = by.Grass.Sample(noise.Patches(position, width: 5f) * 1.5f - 0.25f) * new Color(light, light, light);
            return Color.Lerp(Color.Lerp(grass, by.Rock.Sample(mountain / Snowline), ValueNoise.SmoothStep(mountain * 1.4f - 0.3f)),
                by.Earth, bare);
        }
    }

    /// <summary>Below 0 in the sea, a lake or a river.</summary>
    public float DistanceFromWater(Vector2 position)
    {
        var half = worldDefinition.Blocks * worldDefinition.BlockSize / 2f;
        var off = Vector2.Abs(position - new Vector2(half));
        var fromCoast = half - worldDefinition.Sea - float.Lerp(MathF.Max(off.X, off.Y), off.Length(), 0.4f);
        var bays = (noise.Patches(position, width: 15f) - 0.5f) * worldDefinition.Sea * 1.3f;
        return MathF.Min((fromCoast + bays) * 0.6f,
            DistanceFromEdge(rivers, position) + (noise.Patches(position, width: 3f) - 0.5f) * 1.1f);
    }

    private static float DistanceFromEdge(Spline[] splines, Vector2 position)
    {
        var nearest = InfluenceDistance;
        foreach (var spline in splines)
            nearest = MathF.Min(nearest, spline.DistanceTo(position) - spline.Width / 2f);
        return nearest;
    }

    private static float DistanceFromEdge(WorldSite[] sites, Vector2 position)
    {
        var nearest = InfluenceDistance;
        foreach (var site in sites)
            nearest = MathF.Min(nearest, Vector2.Distance(site.At, position) - site.Radius);
        return nearest;
    }

    /// <summary>0 to 1: how much earth shows, on roads, on shores and, less so, within towns.</summary>
    private static float Bareness(float fromWater, float fromRoad, float fromTown)
    {
        var road = ValueNoise.SmoothStep(0.5f - fromRoad * 2.5f);
        var shore = ValueNoise.SmoothStep((Shore - fromWater) * 3f);
        var town = ValueNoise.SmoothStep(-0.2f - fromTown * 0.9f) * 0.8f;
        return MathF.Max(MathF.Max(road, shore), town);
    }

    /// <summary>0 to 1; half of the land has none.</summary>
    private float HillsAt(Vector2 position) => ValueNoise.SmoothStep((noise.Patches(position, width: 6.5f) - 0.5f) * 2.6f);

    /// <summary>0 in the open and 1 in a wood, with a narrow edge between them.</summary>
    private float WoodDensityAt(Vector2 position, WorldDefinition.ClimateZone climateZone) =>
        Math.Clamp((climateZone.Woods - 0.5f) * 7f + (noise.Patches(position, width: 8f) - 0.5f) * 12f + 0.5f, 0f, 1f);

    private float MountainAt(Vector2 position)
    {
        var height = 0f;
        foreach (var range in ranges)
            height = MathF.Max(height, (range.Width - 2f * range.DistanceTo(position)) * MountainHeightPerWidth);
        var ridges = 1f - MathF.Abs(noise.Patches(position, width: 3.4f) - 0.5f) * 3.2f;
        return height * (0.3f + 0.75f * MathF.Max(ridges, 0f));
    }

    /// <summary>The nearest, and the next one with its share, which is a half on their border.</summary>
    private (WorldDefinition.ClimateZone, WorldDefinition.ClimateZone, float) ClimatesAt(Vector2 position)
    {
        var bent = position + (new Vector2(noise.Patches(position, width: 11f),
            noise.Patches(position, width: 12f)) - new Vector2(0.5f)) * 16f;
        (WorldDefinition.ClimateZone Climate, float Distance) first = (worldDefinition.Climates[0], float.MaxValue), second = first;
        foreach (var climateZone in worldDefinition.Climates)
        {
            var distance = Vector2.Distance(climateZone.At, bent);
            if (distance < first.Distance)
                (first, second) = ((climateZone, distance), first);
            else if (distance < second.Distance)
                second = (climateZone, distance);
        }
        return (first.Climate, second.Climate, ValueNoise.SmoothStep(0.5f - (second.Distance - first.Distance) / ClimateBorder / 2f));
    }
}
