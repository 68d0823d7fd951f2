/*
 * Builds one list of props in a fixed order: the definition's own props, houses, farms, then
 * bridges. Each random candidate is tested against everything placed before it, and all draws
 * share one random source, so reordering the steps changes the map. Build returns that shared list
 * itself, so a second call would add to it.
 */
using System.Numerics;
using Engine;
using static ContentBuilder.WorldMapTerrainDefinition;

namespace ContentBuilder;

/// <summary>Places the buildings of the world map: towns, the farms around them, and bridges.</summary>
internal sealed class WorldMapSettlementBuilder(WorldMapTerrainDefinition worldDefinition, Func<Vector2, WorldMapSampler> samplerAt)
{
    private const string Bridge = "bridge";
    private const float HouseGap = 0.95f, FarmGap = 1.75f;
    private const int Attempts = 90;
    private const float StepLength = 0.1f;

    private readonly RandomSource random = new(worldDefinition.Seed);
    private readonly Spline[] roads = [.. worldDefinition.Roads.Select(road => new Spline(road))];
    private readonly List<LandscapeProp> placed = [.. worldDefinition.Props];

    public List<LandscapeProp> Build(WorldMapSitePositions sites)
    {
        // Without this guard, an empty Houses would throw at the index and the slice below.
        foreach (var town in sites.Towns.Where(_ => worldDefinition.Houses.Length > 0))
        {
            placed.Add(new LandscapeProp
            {
                Kind = worldDefinition.Houses[0],
                At = town.At + new Vector2(0f, 0.8f),
                Rotation = 200f,
            });
            Surround(town.At, worldDefinition.Houses[1..], (0.9f, town.Radius), HouseGap, worldSample => worldSample.Height > -0.01f);
        }
        // The ring starts outside the level ground: a radius of 2.6 gives 3.5 to 4.8.
        foreach (var site in sites.Settlements)
            Surround(site.At, worldDefinition.Farms, (site.Radius + 0.9f, site.Radius + 2.2f), FarmGap, IsFertile);
        foreach (var road in roads)
            BuildBridges(road);
        return placed;
    }

    private static bool IsFertile(WorldMapSample worldSample) =>
        worldSample is { Ground: WorldMapGroundType.Meadow, Clearance: > 0.75f, Height: < 0.05f };

    /// <summary>Places buildings at random positions in a ring, where there is enough space and no road.</summary>
    private void Surround(Vector2 middle, string[] kinds, (float From, float To) ring, float gap, Func<WorldMapSample, bool> fits)
    {
        // Attempts limits the tries, not the buildings; a rejected position is not replaced.
        for (var attempt = 0; attempt < Attempts && kinds.Length > 0; attempt++)
        {
            var turn = random.Range(0f, 360f);
            var at = middle - RotationMath.GroundDirection(turn) * random.Range(ring.From, ring.To);
            // The gap applies to props of every kind. Comparing with the full width keeps half a
            // width free beyond the road's edge.
            var isFree = placed.All(prop => Vector2.Distance(prop.At, at) > gap) && roads.All(road => road.DistanceTo(at) > road.Width);
            if (isFree && fits(samplerAt(at).At(at)))
                placed.Add(new LandscapeProp { Kind = kinds[random.Range(0, kinds.Length)], At = at, Rotation = turn });
        }
    }

    private void BuildBridges(Spline road)
    {
        Vector2? bank = null;
        foreach (var at in Walk(road.Vertices))
        {
            if (samplerAt(at).DistanceFromWater(at) < 0f)
            {
                // Keeps the first wet point; the next dry one completes the bridge, centred
                // between them.
                bank ??= at;
            }
            else if (bank is { } from)
            {
                // With X first, the angle counts from the Y axis: heading (1, 0) gives 90.
                var turn = MathF.Atan2(at.X - from.X, at.Y - from.Y) * RotationMath.ToDegrees;
                placed.Add(new LandscapeProp { Kind = Bridge, At = (from + at) / 2f, Rotation = turn });
                bank = null;
            }
        }
    }

    /// <summary>
    /// Adding 1 prevents division by zero and keeps steps below StepLength: 0.25 gives 3 paces.
    /// Each piece omits its end, where the next begins.
    /// </summary>
    private static IEnumerable<Vector2> Walk(Vector2[] line) =>
        from piece in line.Zip(line.Skip(1))
        let paces = (int)(Vector2.Distance(piece.First, piece.Second) / StepLength) + 1
        from pace in Enumerable.Range(0, paces)
        select Vector2.Lerp(piece.First, piece.Second, (float)pace / paces);
}
