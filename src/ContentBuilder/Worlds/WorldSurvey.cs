using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>What there is to know of one place of the world.</summary>
/// <param name="Height">Level land is at 0.</param>
/// <param name="Color">That of the ground.</param>
/// <param name="Ground">What scripts are told.</param>
/// <param name="Climate">Says what grows.</param>
/// <param name="Room">How far it is to water, roads, towns and steep rock; below 0 on them.</param>
internal readonly record struct Spot(float Height, Color Color, World.Ground Ground, World.Climate Climate, float Room);

/// <summary>Answers what the world is like in one block and on its borders, where the neighbours come to the same answers.</summary>
internal sealed class WorldSurvey
{
    /// <summary>Where the map's template has the surface of all water.</summary>
    public const float WaterLevel = -0.2f;

    /// <summary>No road, river or site shapes the land farther from its edge than this.</summary>
    private const float Reach = 4f;

    private const float Shore = 0.7f;
    private const float ShoreSlope = 0.4f;
    private const float Deepest = 1.6f;
    private const float MountainHeightPerWidth = 0.42f;
    private const float Snowline = 3.6f;

    /// <summary>Hills and mountains reach their full height so far from water, roads and sites.</summary>
    private const float WildFrom = 2.2f;

    /// <summary>Nothing stands on a mountain above this height.</summary>
    private const float TreeLine = 1.3f;

    private const float ClimateBorder = 7f;

    private readonly World world;
    private readonly Noise noise;
    private readonly Course[] rivers, roads, ranges;
    private readonly Site[] sites, settlements;

    /// <param name="world">The whole.</param>
    /// <param name="places">The server's places.</param>
    /// <param name="middle">That of the block.</param>
    public WorldSurvey(World world, Sites places, Vector2 middle)
    {
        (this.world, noise) = (world, new Noise(world.Seed));
        var around = world.BlockSize + Reach;
        (rivers, roads, ranges) = (Near(world.Rivers), Near(world.Roads), Near(world.Mountains));
        sites = [.. places.All.Where(site => Vector2.Distance(site.At, middle) < around + site.Radius)];
        settlements = [.. sites.Intersect(places.Settlements)];

        Course[] Near(Land.Way[] ways) => [.. ways.Select(way => new Course(way).Near(middle, around)).Where(near => near.Line.Length > 0)];
    }

    public Spot At(Vector2 place)
    {
        var (fromWater, fromRoad, fromTown) = (FromWater(place), FromEdge(roads, place), FromEdge(settlements, place));
        var (climate, other, otherShare) = ClimatesAt(place);
        var wild = Noise.Smooth(MathF.Min(MathF.Min(fromWater - Shore, fromRoad), FromEdge(sites, place)) / WildFrom);
        var mountain = MountainAt(place) * wild;
        var hills = HillsAt(place) * float.Lerp(climate.Hills, other.Hills, otherShare) * wild;
        var height = mountain + hills + Math.Clamp((fromWater - Shore) * ShoreSlope, -Deepest, 0f);

        var room = MathF.Min(MathF.Min(fromWater - Shore, TreeLine - mountain), MathF.Min(fromRoad, fromTown));
        var (wood, bare) = (WoodAt(place, climate), Bareness(fromWater, fromRoad, fromTown));
        var color = Color.Lerp(Paint(climate), Paint(other), otherShare);
        if (height < WaterLevel)
            return new Spot(height, world.Depths.Mix((WaterLevel - height) / (Deepest + WaterLevel)), World.Ground.Water, climate, room);
        var ground = mountain > 1f ? World.Ground.Mountain : wood > 0.5f ? World.Ground.Forest : climate.Ground;
        return new Spot(height, color, ground, climate, room);

        Color Paint(World.Climate by)
        {
            var light = 1f - 0.14f * wood + 0.05f * hills;
            var grass = by.Grass.Mix(noise.Patches(place, width: 5f) * 1.5f - 0.25f) * new Color(light, light, light);
            return Color.Lerp(Color.Lerp(grass, by.Rock.Mix(mountain / Snowline), Noise.Smooth(mountain * 1.4f - 0.3f)), by.Earth, bare);
        }
    }

    /// <summary>Below 0 in the sea, a lake or a river.</summary>
    public float FromWater(Vector2 place)
    {
        var half = world.Blocks * world.BlockSize / 2f;
        var off = Vector2.Abs(place - new Vector2(half));
        var fromCoast = half - world.Sea - float.Lerp(MathF.Max(off.X, off.Y), off.Length(), 0.4f);
        var bays = (noise.Patches(place, width: 15f) - 0.5f) * world.Sea * 1.3f;
        return MathF.Min((fromCoast + bays) * 0.6f, FromEdge(rivers, place) + (noise.Patches(place, width: 3f) - 0.5f) * 1.1f);
    }

    private static float FromEdge(Course[] courses, Vector2 place)
    {
        var nearest = Reach;
        foreach (var course in courses)
            nearest = MathF.Min(nearest, course.DistanceTo(place) - course.Width / 2f);
        return nearest;
    }

    private static float FromEdge(Site[] sites, Vector2 place)
    {
        var nearest = Reach;
        foreach (var site in sites)
            nearest = MathF.Min(nearest, Vector2.Distance(site.At, place) - site.Radius);
        return nearest;
    }

    /// <summary>0 to 1: how much earth shows, on roads, on shores and, less so, within towns.</summary>
    private static float Bareness(float fromWater, float fromRoad, float fromTown)
    {
        var road = Noise.Smooth(0.5f - fromRoad * 2.5f);
        var shore = Noise.Smooth((Shore - fromWater) * 3f);
        var town = Noise.Smooth(-0.2f - fromTown * 0.9f) * 0.8f;
        return MathF.Max(MathF.Max(road, shore), town);
    }

    /// <summary>0 to 1; half of the land has none.</summary>
    private float HillsAt(Vector2 place) => Noise.Smooth((noise.Patches(place, width: 6.5f) - 0.5f) * 2.6f);

    /// <summary>0 in the open and 1 in a wood, with a narrow edge between them.</summary>
    private float WoodAt(Vector2 place, World.Climate climate) =>
        Math.Clamp((climate.Woods - 0.5f) * 7f + (noise.Patches(place, width: 8f) - 0.5f) * 12f + 0.5f, 0f, 1f);

    private float MountainAt(Vector2 place)
    {
        var height = 0f;
        foreach (var range in ranges)
            height = MathF.Max(height, (range.Width - 2f * range.DistanceTo(place)) * MountainHeightPerWidth);
        var ridges = 1f - MathF.Abs(noise.Patches(place, width: 3.4f) - 0.5f) * 3.2f;
        return height * (0.3f + 0.75f * MathF.Max(ridges, 0f));
    }

    /// <summary>The nearest, and the next one with its share, which is a half on their border.</summary>
    private (World.Climate, World.Climate, float) ClimatesAt(Vector2 place)
    {
        var bent = place + (new Vector2(noise.Patches(place, width: 11f), noise.Patches(place, width: 12f)) - new Vector2(0.5f)) * 16f;
        (World.Climate Climate, float Distance) first = (world.Climates[0], float.MaxValue), second = first;
        foreach (var climate in world.Climates)
        {
            var distance = Vector2.Distance(climate.At, bent);
            if (distance < first.Distance)
                (first, second) = ((climate, distance), first);
            else if (distance < second.Distance)
                second = (climate, distance);
        }
        return (first.Climate, second.Climate, Noise.Smooth(0.5f - (second.Distance - first.Distance) / ClimateBorder / 2f));
    }
}
