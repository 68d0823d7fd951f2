using System.Numerics;
using Engine;
using static ContentBuilder.WorldMapTerrainDefinition;

namespace ContentBuilder;

/// <summary>The properties of a position on the world map.</summary>
/// <param name="Height">Height of the ground; level land is at 0.</param>
/// <param name="Color">Colour of the ground.</param>
/// <param name="Ground">The type that scripts receive.</param>
/// <param name="Climate">Determines which plants grow.</param>
/// <param name="Clearance">The distance to the nearest water, road, town or steep rock; negative on them.</param>
internal readonly record struct WorldMapSample(
    float Height, Color Color, WorldMapGroundType Ground, ClimateZoneDefinition Climate,
    float Clearance);

/// <summary>
/// Computes the properties of the world map in one block and on its borders, where adjacent blocks give the same results.
/// </summary>
internal sealed class WorldMapSampler
{
    /// <summary>The height of the water surface. Must be the same as in the map's template.</summary>
    public const float WaterLevel = -0.2f;

    /// <summary>The maximum distance from the edge of a road, a river or a site at which it affects the land, in squares.</summary>
    private const float InfluenceDistance = 4f;

    private const float Shore = 0.7f;
    private const float ShoreSlope = 0.4f;
    private const float MaxDepth = 1.6f;
    private const float MountainHeightPerWidth = 0.42f;
    private const float Snowline = 3.6f;

    /// <summary>
    /// The distance from water, roads and sites at which hills and mountains reach their full height, in squares. Closer to them, the land
    /// is flatter.
    /// </summary>
    private const float FullReliefDistance = 2.2f;

    /// <summary>The height of a mountain above which nothing grows or is built.</summary>
    private const float TreeLine = 1.3f;

    private const float ClimateBorder = 7f;

    private readonly WorldMapTerrainDefinition worldDefinition;
    private readonly ValueNoise noise;
    private readonly Spline[] rivers, roads, ranges;
    private readonly WorldMapSite[] sites, settlements;

    /// <summary>Prepares the computation for one block, with only the rivers, roads, mountains and sites that are close to it.</summary>
    /// <param name="worldDefinition">The whole world map.</param>
    /// <param name="allSites">The sites that the server defines.</param>
    /// <param name="blockCentre">The centre of the block.</param>
    public WorldMapSampler(WorldMapTerrainDefinition worldDefinition, WorldMapSitePositions allSites, Vector2 blockCentre)
    {
        (this.worldDefinition, noise) = (worldDefinition, new ValueNoise(worldDefinition.Seed));
        var around = worldDefinition.BlockSize + InfluenceDistance;
        rivers = Near(worldDefinition.Rivers);
        roads = Near(worldDefinition.Roads);
        ranges = Near(worldDefinition.Mountains);
        sites = [.. allSites.All.Where(site => Vector2.Distance(site.At, blockCentre) < around + site.Radius)];
        settlements = [.. sites.Intersect(allSites.Settlements)];

        Spline[] Near(LandscapePolyline[] polylines) =>
            [.. polylines.Select(polyline => new Spline(polyline).Clip(blockCentre, around)).Where(near => near.Vertices.Length > 0)];
    }

    public WorldMapSample At(Vector2 position)
    {
        var fromWater = DistanceFromWater(position);
        var fromRoad = DistanceFromEdge(roads, position);
        var fromTown = DistanceFromEdge(settlements, position);
        var (climateZone, other, otherFraction) = ClimatesAt(position);
        var room = MathF.Min(MathF.Min(fromWater - Shore, fromRoad), DistanceFromEdge(sites, position));
        var wild = ValueNoise.SmoothStep(room / FullReliefDistance);
        var mountain = MountainAt(position) * wild;
        var hills = HillsAt(position) * float.Lerp(climateZone.HillHeight, other.HillHeight, otherFraction) * wild;
        var height = mountain + hills + Math.Clamp((fromWater - Shore) * ShoreSlope, -MaxDepth, 0f);

        var clearance = MathF.Min(MathF.Min(fromWater - Shore, TreeLine - mountain), MathF.Min(fromRoad, fromTown));
        var (wood, bare) = (WoodDensityAt(position, climateZone), Bareness(fromWater, fromRoad, fromTown));
        var color = Color.Lerp(Paint(climateZone), Paint(other), otherFraction);
        if (height < WaterLevel)
            return new WorldMapSample(
                height, worldDefinition.DepthColors.Sample((WaterLevel - height) / (MaxDepth + WaterLevel)),
                WorldMapGroundType.Water, climateZone, clearance);
        var groundType = mountain > 1f ? WorldMapGroundType.Mountain
            : wood > 0.5f ? WorldMapGroundType.Forest
            : climateZone.Ground;
        return new WorldMapSample(height, color, groundType, climateZone, clearance);

        Color Paint(ClimateZoneDefinition by)
        {
            var light = 1f - 0.14f * wood + 0.05f * hills;
            var grass = by.Grass.Sample(noise.Patches(position, width: 5f) * 1.5f - 0.25f) * new Color(light, light, light);
            var ground = Color.Lerp(grass, by.Rock.Sample(mountain / Snowline), ValueNoise.SmoothStep(mountain * 1.4f - 0.3f));
            return Color.Lerp(ground, by.Earth, bare);
        }
    }

    /// <summary>Returns the distance from the nearest sea, lake or river; negative in the water.</summary>
    public float DistanceFromWater(Vector2 position)
    {
        var half = worldDefinition.Blocks * worldDefinition.BlockSize / 2f;
        var off = Vector2.Abs(position - new Vector2(half));
        var fromCoast = half - worldDefinition.SeaWidth - float.Lerp(MathF.Max(off.X, off.Y), off.Length(), 0.4f);
        var bays = (noise.Patches(position, width: 15f) - 0.5f) * worldDefinition.SeaWidth * 1.3f;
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

    private static float DistanceFromEdge(WorldMapSite[] sites, Vector2 position)
    {
        var nearest = InfluenceDistance;
        foreach (var site in sites)
            nearest = MathF.Min(nearest, Vector2.Distance(site.At, position) - site.Radius);
        return nearest;
    }

    /// <summary>Returns the fraction of bare earth in the ground, from 0 to 1: high on roads and shores, less so in towns.</summary>
    private static float Bareness(float fromWater, float fromRoad, float fromTown)
    {
        var road = ValueNoise.SmoothStep(0.5f - fromRoad * 2.5f);
        var shore = ValueNoise.SmoothStep((Shore - fromWater) * 3f);
        var town = ValueNoise.SmoothStep(-0.2f - fromTown * 0.9f) * 0.8f;
        return MathF.Max(MathF.Max(road, shore), town);
    }

    /// <summary>Returns the height of the hills at a position, as a fraction of the climate's maximum. Half of the land has none.</summary>
    private float HillsAt(Vector2 position) => ValueNoise.SmoothStep((noise.Patches(position, width: 6.5f) - 0.5f) * 2.6f);

    /// <summary>Returns the density of the woods at a position: 0 in the open and 1 in woods, with a narrow transition.</summary>
    private float WoodDensityAt(Vector2 position, ClimateZoneDefinition climateZone) =>
        Math.Clamp((climateZone.WoodedFraction - 0.5f) * 7f + (noise.Patches(position, width: 8f) - 0.5f) * 12f + 0.5f, 0f, 1f);

    private float MountainAt(Vector2 position)
    {
        var height = 0f;
        foreach (var range in ranges)
            height = MathF.Max(height, (range.Width - 2f * range.DistanceTo(position)) * MountainHeightPerWidth);
        var ridges = 1f - MathF.Abs(noise.Patches(position, width: 3.4f) - 0.5f) * 3.2f;
        return height * (0.3f + 0.75f * MathF.Max(ridges, 0f));
    }

    /// <summary>
    /// Returns the nearest climate zone, the second nearest, and the influence of the second
    /// from 0 to 0.5, which it reaches on their border.
    /// </summary>
    private (ClimateZoneDefinition, ClimateZoneDefinition, float) ClimatesAt(Vector2 position)
    {
        var offset = new Vector2(noise.Patches(position, width: 11f), noise.Patches(position, width: 12f)) - new Vector2(0.5f);
        var bent = position + offset * 16f;
        (ClimateZoneDefinition Climate, float Distance) first = (worldDefinition.Climates[0], float.MaxValue), second = first;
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
