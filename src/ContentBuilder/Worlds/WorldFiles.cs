/*
 * Cuts the world into square blocks and produces the data for its layout, its ground types and the
 * blocks themselves. The constructor makes all blocks first, because checking the sites already
 * looks up the block under a place. Later calls use the same lookup to read the ground and to hand
 * buildings to their blocks.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>The files from which the game streams a world.</summary>
internal sealed class WorldFiles
{
    private const int TerrainLayer = 8;

    private readonly World world;
    private readonly Sites sites;
    private readonly WorldBlock[] blocks;

    public WorldFiles(World world, Sites sites)
    {
        (this.world, this.sites) = (world, sites);
        var side = Enumerable.Range(0, world.Blocks);
        blocks = [.. from row in side from column in side select new WorldBlock(world, sites, column, row)];
        foreach (var site in sites.All)
            if (BlockAt(site.At).Survey.FromWater(site.At) < 1f)
                throw site.Source.Error($"the place {site.At.X}, {site.At.Y} lies in the water or too close to it");
    }

    public byte[] Layout() => RecordJson.WriteUtf8(new LargeSceneData
    {
        position = new Vector3(0f, WorldBlock.Floor, 0f),
        size = new() { x = world.Blocks, y = world.Blocks },
        cellSize = new Vector2(world.BlockSize),
        layer = TerrainLayer,
    });

    public byte[] GroundCells()
    {
        var side = world.Blocks * world.BlockSize;
        // The first coordinate is the outer one: after the two sizes, the square x, y is number x
        // * side + y.
        var middles = Enumerable.Range(0, side * side).Select(i => new Vector2(i / side + 0.5f, i % side + 0.5f));
        int[] numbers = [side, side, .. middles.Select(at => (int)BlockAt(at).Survey.At(at).Ground)];
        return MemoryMarshal.AsBytes<int>(numbers).ToArray();
    }

    /// <summary>Each with its number in the files' names: the row and then the column, from 1.</summary>
    public (string Number, TerrainData Tile, ZoneItem Zone)[] Blocks(string thingsFolder)
    {
        // Settling runs once for the whole world, so gaps hold across block borders. A block
        // without buildings gets an empty list from the lookup.
        var built = new Settlers(world, at => BlockAt(at).Survey).Build(sites).ToLookup(thing => BlockAt(thing.At));
        return ErrorCollector.MakeAll(blocks,
            block => ($"{block.Row + 1}_{block.Column + 1}", block.MakeTile(), block.MakeZone([.. built[block]], thingsFolder)));
    }

    private WorldBlock BlockAt(Vector2 place)
    {
        // Clamping keeps the far edge in the last block: with 16 blocks of 10, a place at 160
        // gives 16 and is held at 15.
        var index = Vector2.Clamp(place / world.BlockSize, Vector2.Zero, new Vector2(world.Blocks - 1));
        return blocks[(int)index.Y * world.Blocks + (int)index.X];
    }
}
