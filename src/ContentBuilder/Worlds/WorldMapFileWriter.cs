/*
 * Splits the world map into a grid of block builders and gathers their results into a layout, a
 * table of ground types, and terrain and objects per block. Positions are resolved to the builder
 * that covers them, since a sampler knows only the rivers, roads, mountains and sites near its own
 * block. Construction fails on a site by the water, so no data comes from such a map. The builders
 * keep their random state, so creating the blocks a second time gives other plants and shades.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Creates the files from which the game streams the world map.</summary>
internal sealed class WorldMapFileWriter
{
    private const int TerrainLayer = 8;

    private readonly WorldMapTerrainDefinition worldDefinition;
    private readonly WorldMapSitePositions sites;
    private readonly WorldMapBlockBuilder[] builders;

    public WorldMapFileWriter(WorldMapTerrainDefinition worldDefinition, WorldMapSitePositions sites)
    {
        (this.worldDefinition, this.sites) = (worldDefinition, sites);
        var side = Enumerable.Range(0, worldDefinition.Blocks);
        // Rows are the outer loop; BlockAt computes its index from this order.
        builders = [.. from row in side from column in side select new WorldMapBlockBuilder(worldDefinition, sites, column, row)];
        foreach (var site in sites.All)
            if (BlockAt(site.At).Sampler.DistanceFromWater(site.At) < 1f)
                throw site.Source.Error($"the position {site.At.X}, {site.At.Y} is in the water or too close to it");
    }

    /// <summary>
    /// The origin sits at BaseHeight because tile heights are measured from there, which brings
    /// level land back to 0.
    /// </summary>
    public byte[] CreateLayout() => RecordJsonSerializer.WriteUtf8(new LargeSceneData
    {
        position = new Vector3(0f, WorldMapBlockBuilder.BaseHeight, 0f),
        size = new() { x = worldDefinition.Blocks, y = worldDefinition.Blocks },
        cellSize = new Vector2(worldDefinition.BlockSize),
        layer = TerrainLayer,
    });

    public byte[] CreateGroundTypes()
    {
        var side = worldDefinition.Blocks * worldDefinition.BlockSize;
        var centres = Enumerable.Range(0, side * side).Select(i => new Vector2(i / side + 0.5f, i % side + 0.5f));
        // The two sizes come first, then one number of four bytes per square, taken at its centre.
        // A side of 160 gives 25,602 numbers.
        int[] numbers = [side, side, .. centres.Select(at => (int)BlockAt(at).Sampler.At(at).Ground)];
        return MemoryMarshal.AsBytes<int>(numbers).ToArray();
    }

    /// <summary>
    /// Returns the terrain and the objects of each block, and its number in file names, such as "2_1":
    /// the row and the column, counted from 1.
    /// </summary>
    public (string Number, TerrainData Tile, ZoneItem Zone)[] CreateBlocks(string objectsFolder)
    {
        // The lookup is filled before any block is made, so each builder knows its buildings when
        // it clears plants around them.
        var built = new WorldMapSettlementBuilder(worldDefinition, at => BlockAt(at).Sampler).Build(sites)
            .ToLookup(prop => BlockAt(prop.At));
        return ErrorCollector.ConvertAll(builders, builder =>
            ($"{builder.Row + 1}_{builder.Column + 1}", builder.MakeTile(), builder.MakeZone([.. built[builder]], objectsFolder)));
    }

    private WorldMapBlockBuilder BlockAt(Vector2 position)
    {
        var index = Vector2.Clamp(position / worldDefinition.BlockSize, Vector2.Zero, new Vector2(worldDefinition.Blocks - 1));
        return builders[(int)index.Y * worldDefinition.Blocks + (int)index.X];
    }
}
