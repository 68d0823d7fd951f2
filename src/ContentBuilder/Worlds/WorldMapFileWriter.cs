using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Creates the files from which the game streams the world map.</summary>
internal sealed class WorldMapFileWriter
{
    private const int TerrainLayer = 8;

    private readonly WorldMapDefinition worldDefinition;
    private readonly WorldMapSites sites;
    private readonly WorldMapBlockWriter[] writers;

    public WorldMapFileWriter(WorldMapDefinition worldDefinition, WorldMapSites sites)
    {
        (this.worldDefinition, this.sites) = (worldDefinition, sites);
        var side = Enumerable.Range(0, worldDefinition.Blocks);
        writers = [.. from row in side from column in side select new WorldMapBlockWriter(worldDefinition, sites, column, row)];
        foreach (var site in sites.All)
            if (BlockAt(site.At).Sampler.DistanceFromWater(site.At) < 1f)
                throw site.Source.Error($"the position {site.At.X}, {site.At.Y} is in the water or too close to it");
    }

    public byte[] CreateLayout() => RecordJsonSerializer.WriteUtf8(new LargeSceneData
    {
        position = new Vector3(0f, WorldMapBlockWriter.BaseHeight, 0f),
        size = new() { x = worldDefinition.Blocks, y = worldDefinition.Blocks },
        cellSize = new Vector2(worldDefinition.BlockSize),
        layer = TerrainLayer,
    });

    public byte[] CreateGroundTypes()
    {
        var side = worldDefinition.Blocks * worldDefinition.BlockSize;
        var centres = Enumerable.Range(0, side * side).Select(i => new Vector2(i / side + 0.5f, i % side + 0.5f));
        int[] numbers = [side, side, .. centres.Select(at => (int)BlockAt(at).Sampler.At(at).Ground)];
        return MemoryMarshal.AsBytes<int>(numbers).ToArray();
    }

    /// <summary>Returns each block with its number in file names: the row and the column, counted from 1.</summary>
    public (string Number, TerrainData Tile, ZoneItem Zone)[] CreateBlocks(string objectsFolder)
    {
        var built = new WorldMapSettlementBuilder(worldDefinition, at => BlockAt(at).Sampler).Build(sites)
            .ToLookup(prop => BlockAt(prop.At));
        return ErrorCollector.ConvertAll(writers,
            writer => ($"{writer.Row + 1}_{writer.Column + 1}", writer.MakeTile(), writer.MakeZone([.. built[writer]], objectsFolder)));
    }

    private WorldMapBlockWriter BlockAt(Vector2 position)
    {
        var index = Vector2.Clamp(position / worldDefinition.BlockSize, Vector2.Zero, new Vector2(worldDefinition.Blocks - 1));
        return writers[(int)index.Y * worldDefinition.Blocks + (int)index.X];
    }
}
