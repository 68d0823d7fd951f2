/*
 * Samples the land of one block through its own survey and turns it into a terrain tile and a list
 * of placed objects. The tile needs a grid of spots for heights and face colours; the zone joins
 * the given buildings with plants grown at random. Both draw from the same random source, so
 * calling them in another order, or twice, changes shades and plants. The source is seeded per
 * block, which keeps a block's result independent of when the other blocks are made.
 */
using System.Numerics;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Makes one block of the world: its tile of land, and the list of what stands on it.</summary>
internal sealed class WorldBlock
{
    /// <summary>The height of a tile's corner, below all water.</summary>
    public const float Floor = -2f;

    private const float TileHeight = 12f;
    private const float FacesPerSquare = 2.4f;

    /// <summary>Figures are drawn in steps, of which a square has five.</summary>
    private const float FigureSize = 0.2f;

    /// <summary>Flowers and stones would be too small to be seen.</summary>
    private const float LitterSize = 1.5f;

    private const float TreeGap = 0.9f;
    private const float TreesInWoods = 0.8f, TreesInTheOpen = 0.02f, Littered = 0.09f;

    private readonly World world;
    private readonly RandomSource random;
    private readonly Vector2 corner;

    public WorldBlock(World world, Sites sites, int column, int row)
    {
        (this.world, Column, Row) = (world, column, row);
        // Counting blocks row by row gives each its own seed: with 16 blocks a side, row 2 and
        // column 3 add 35.
        random = new RandomSource(world.Seed + row * world.Blocks + column);
        corner = new Vector2(column, row) * world.BlockSize;
        Survey = new WorldSurvey(world, sites, corner + new Vector2(world.BlockSize / 2f));
    }

    public int Column { get; }

    public int Row { get; }

    public WorldSurvey Survey { get; }

    public TerrainData MakeTile()
    {
        // A block of 10 gives 24 squares a side, hence 25 x 25 corner spots and 2 x 576 triangles.
        var squares = (int)(world.BlockSize * FacesPerSquare);
        var (width, spots, colors) = (squares + 1, new List<Spot>(), new List<uint>());
        for (var i = 0; i < width * width; i++)
            spots.Add(Survey.At(corner + new Vector2(i % width, i / width) / squares * world.BlockSize));
        for (var square = 0; square < squares * squares; square++)
        {
            // A row has one more spot than squares, so each finished row shifts the index by one:
            // square 24 starts at spot 25, the first of the second row.
            var near = square + square / squares;
            // The two triangles of a square share the diagonal from its near corner to the
            // opposite one.
            colors.Add(FaceColor(spots[near], spots[near + width], spots[near + width + 1]));
            colors.Add(FaceColor(spots[near], spots[near + width + 1], spots[near + 1]));
        }
        var size = new Vector3(world.BlockSize, TileHeight, world.BlockSize);
        // Heights are stored as fractions of the tile's height above Floor: level land at 0
        // becomes 2 / 12, and 1 stands for a height of 10.
        return new TerrainData(width, size, [.. spots.Select(spot => (spot.Height - Floor) / TileHeight)]) { FaceColors = [.. colors] };
    }

    /// <param name="built">What people have put into this block; nothing grows close to it.</param>
    /// <param name="folder">Where the templates of all kinds are.</param>
    public ZoneItem MakeZone(Land.Thing[] built, string folder)
    {
        // Plants are dropped only after they have been drawn, so another building removes those
        // within 1 of it and leaves the rest where they were.
        var grown = Grow().Where(plant => built.All(thing => Vector2.Distance(thing.At, plant.Thing.At) > 1f));
        var all = built.Select(thing => (Thing: thing, IsLarge: true)).Concat(grown);
        return new ZoneItem { zoneX = Column, zoneY = Row, prefabs = [.. all.Select(one => Stand(one.Thing, one.IsLarge, folder))] };
    }

    private uint FaceColor(in Spot a, in Spot b, in Spot c)
    {
        var light = a.Ground == World.Ground.Water ? 1f : random.Range(0.985f, 1.015f);
        // The nested blend weighs the three corners equally: half of a and b, then two thirds of
        // that and one third of c.
        return (Color.Lerp(Color.Lerp(a.Color, b.Color, 1f / 2f), c.Color, 1f / 3f) * new Color(light, light, light)).ToRgba();
    }

    private IEnumerable<(Land.Thing Thing, bool IsLarge)> Grow()
    {
        // A block of 10 has 11 cells a side, each about 0.91 wide. One place is tried per cell,
        // and the margins of 0.1 keep neighbours from touching.
        var perSide = (int)(world.BlockSize / TreeGap);
        for (var i = 0; i < perSide * perSide; i++)
        {
            var inGrid = new Vector2(i % perSide + random.Range(0.1f, 0.9f), i / perSide + random.Range(0.1f, 0.9f));
            var at = corner + inGrid / perSide * world.BlockSize;
            var spot = Survey.At(at);
            var isTree = random.Unit() < (spot.Ground == World.Ground.Forest ? TreesInWoods : TreesInTheOpen);
            // Litter gets its own draw only where no tree came up, so in the open its chance is
            // 0.98 x 0.09, about 0.088.
            var kinds = isTree ? spot.Climate.Trees : random.Unit() < Littered ? spot.Climate.Litter : [];
            if (spot.Room < 0.25f || kinds.Length == 0)
                continue;
            var (kind, size) = (kinds[random.Range(0, kinds.Length)], random.Range(0.8f, 1.25f) * (isTree ? 1f : LitterSize));
            yield return (new Land.Thing { Kind = kind, At = at, Turn = random.Range(0, 360), Size = size }, isTree);
        }
    }

    /// <summary>What is small may come a moment after its block. What stands in water swims.</summary>
    private PrefabItem Stand(Land.Thing thing, bool isLarge, string folder) => new()
    {
        prefabPath = $"{folder}/{thing.Kind}",
        prefabName = thing.Kind,
        position = Rounded(new Vector3(thing.At.X, MathF.Max(Survey.At(thing.At).Height, WorldSurvey.WaterLevel), thing.At.Y)),
        rotate = Rounded(new Vector3(0f, thing.Turn, 0f)),
        scale = Rounded(new Vector3(thing.Size * FigureSize)),
        bLoadNow = isLarge,
    };

    /// <summary>
    /// Keeps two decimals, so 1.2345 becomes 1.23.
    /// </summary>
    private static Vector3 Rounded(Vector3 value) => Vector3.Round(value * 100f) / 100f;
}
