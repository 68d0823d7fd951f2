/*
 * Turns towns, settlements and roads into a list of placed things. Build puts one house near the
 * middle of a town and rings it with others, then rings the settlements with farms, and last spans
 * water on the roads with bridges. These steps append to one shared list that begins with the
 * world's own things, so whatever stands already keeps later houses and farms at a distance.
 * Places come from a seeded random source, so changing the order of steps or draws moves what
 * follows.
 */
using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Puts up what people build: towns, the farms around them, and bridges.</summary>
internal sealed class Settlers(World world, Func<Vector2, WorldSurvey> surveyAt)
{
    private const string Bridge = "bridge";
    private const float HouseGap = 0.95f, FarmGap = 1.75f;
    private const int Attempts = 90;
    private const float Pace = 0.1f;

    private readonly RandomSource random = new(world.Seed);
    private readonly Course[] roads = [.. world.Roads.Select(road => new Course(road))];
    private readonly List<Land.Thing> built = [.. world.Things];

    public List<Land.Thing> Build(Sites sites)
    {
        foreach (var town in sites.Towns.Where(_ => world.Houses.Length > 0))
        {
            built.Add(new Land.Thing { Kind = world.Houses[0], At = town.At + new Vector2(0f, 0.8f), Turn = 200f });
            Surround(town.At, world.Houses[1..], (0.9f, town.Radius), HouseGap, spot => spot.Height > -0.01f);
        }
        foreach (var site in sites.Settlements)
            Surround(site.At, world.Farms, (site.Radius + 0.9f, site.Radius + 2.2f), FarmGap, IsFertile);
        foreach (var road in roads)
            BuildBridges(road);
        return built;
    }

    private static bool IsFertile(Spot spot) => spot is { Ground: World.Ground.Meadow, Room: > 0.75f, Height: < 0.05f };

    /// <summary>Tries places in a ring, and builds on those that are free and off the roads.</summary>
    private void Surround(Vector2 middle, string[] kinds, (float From, float To) ring, float gap, Func<Spot, bool> fits)
    {
        // The number of tries is fixed, not the number of things: a crowded ring ends up with
        // fewer. Without kinds there is nothing to pick from, so the loop does not start.
        for (var attempt = 0; attempt < Attempts && kinds.Length > 0; attempt++)
        {
            var turn = random.Range(0f, 360f);
            var (sin, cos) = MathF.SinCos(turn * Angles.ToRadians);
            // The place lies against the heading, so what stands there faces the middle: a turn of
            // 90 points east and puts it to the west.
            var at = middle - new Vector2(sin, cos) * random.Range(ring.From, ring.To);
            var isFree = built.All(thing => Vector2.Distance(thing.At, at) > gap) && roads.All(road => road.DistanceTo(at) > road.Width);
            if (isFree && fits(surveyAt(at).At(at)))
                built.Add(new Land.Thing { Kind = kinds[random.Range(0, kinds.Length)], At = at, Turn = turn });
        }
    }

    private void BuildBridges(Course road)
    {
        Vector2? bank = null;
        foreach (var at in Walk(road.Line))
        {
            if (surveyAt(at).FromWater(at) < 0f)
            {
                // Later wet steps keep the first one, so the bridge reaches from there to the
                // first dry step.
                bank ??= at;
            }
            else if (bank is { } from)
            {
                var turn = MathF.Atan2(at.X - from.X, at.Y - from.Y) * Angles.ToDegrees;
                built.Add(new Land.Thing { Kind = Bridge, At = (from + at) / 2f, Turn = turn });
                bank = null;
            }
        }
    }

    /// <summary>
    /// The extra pace avoids a division by zero and keeps steps within Pace: a piece of 0.25 gives
    /// 3 points, at 0, 1/3 and 2/3. Its end is left to the next piece.
    /// </summary>
    private static IEnumerable<Vector2> Walk(Vector2[] line) =>
        from piece in line.Zip(line.Skip(1))
        let paces = (int)(Vector2.Distance(piece.First, piece.Second) / Pace) + 1
        from pace in Enumerable.Range(0, paces)
        select Vector2.Lerp(piece.First, piece.Second, (float)pace / paces);
}
