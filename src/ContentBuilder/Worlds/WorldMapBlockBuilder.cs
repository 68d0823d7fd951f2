using System.Numerics;
using Engine;
using GameHost;
using static ContentBuilder.WorldMapTerrainDefinition;

namespace ContentBuilder;

/// <summary>Builds one block of the world map: its terrain tile, and the list of objects on it.</summary>
internal sealed class WorldMapBlockBuilder
{
    /// <summary>The height of a terrain tile's origin, which is below the deepest water.</summary>
    public const float BaseHeight = -2f;

    private const float TileHeight = 12f;
    private const float FacesPerSquare = 2.4f;

    /// <summary>The scale of figures on the world map. They are modelled at five units per square of the map.</summary>
    private const float FigureScale = 0.2f;

    /// <summary>An additional scale for the figures of flowers and stones, which would otherwise be too small to be visible.</summary>
    private const float LitterScale = 1.5f;

    private const float TreeGap = 0.9f;
    private const float TreesInWoods = 0.8f, TreesInTheOpen = 0.02f, LitterDensity = 0.09f;

    private readonly WorldMapTerrainDefinition worldDefinition;
    private readonly RandomSource random;
    private readonly Vector2 corner;

    public WorldMapBlockBuilder(WorldMapTerrainDefinition worldDefinition, WorldMapSitePositions sites, int column, int row)
    {
        this.worldDefinition = worldDefinition;
        Column = column;
        Row = row;
        random = new RandomSource(worldDefinition.Seed + row * worldDefinition.Blocks + column);
        corner = new Vector2(column, row) * worldDefinition.BlockSize;
        Sampler = new WorldMapSampler(worldDefinition, sites, corner + new Vector2(worldDefinition.BlockSize / 2f));
    }

    public int Column { get; }

    public int Row { get; }

    public WorldMapSampler Sampler { get; }

    public TerrainData MakeTile()
    {
        var squares = (int)(worldDefinition.BlockSize * FacesPerSquare);
        var width = squares + 1;
        var worldSamples = new List<WorldMapSample>();
        var colors = new List<uint>();
        for (var i = 0; i < width * width; i++)
            worldSamples.Add(Sampler.At(corner + new Vector2(i % width, i / width) / squares * worldDefinition.BlockSize));
        for (var square = 0; square < squares * squares; square++)
        {
            var near = square + square / squares;
            colors.Add(FaceColor(worldSamples[near], worldSamples[near + width], worldSamples[near + width + 1]));
            colors.Add(FaceColor(worldSamples[near], worldSamples[near + width + 1], worldSamples[near + 1]));
        }
        var size = new Vector3(worldDefinition.BlockSize, TileHeight, worldDefinition.BlockSize);
        return new TerrainData(width, size,
            [.. worldSamples.Select(worldSample => (worldSample.Height - BaseHeight) / TileHeight)]) { FaceColors = [.. colors] };
    }

    /// <summary>Returns the list of all objects in this block: the given buildings, and plants at random positions.</summary>
    /// <param name="buildings">The buildings in this block. Nothing grows close to them.</param>
    /// <param name="templateFolder">The folder that contains the templates of all objects.</param>
    public ZoneItem MakeZone(LandscapeProp[] buildings, string templateFolder)
    {
        var grown = PlaceVegetation().Where(plant => buildings.All(prop => Vector2.Distance(prop.At, plant.Prop.At) > 1f));
        var all = buildings.Select(prop => (Prop: prop, IsLarge: true)).Concat(grown);
        var prefabs = all.Select(item => ToPrefabItem(item.Prop, item.IsLarge, templateFolder));
        return new ZoneItem { zoneX = Column, zoneY = Row, prefabs = [.. prefabs] };
    }

    private uint FaceColor(in WorldMapSample a, in WorldMapSample b, in WorldMapSample c)
    {
        var light = a.Ground == WorldMapGroundType.Water ? 1f : random.Range(0.985f, 1.015f);
        return (Color.Lerp(Color.Lerp(a.Color, b.Color, 1f / 2f), c.Color, 1f / 3f) * new Color(light, light, light)).ToRgba();
    }

    private IEnumerable<(LandscapeProp Prop, bool IsLarge)> PlaceVegetation()
    {
        var perSide = (int)(worldDefinition.BlockSize / TreeGap);
        for (var i = 0; i < perSide * perSide; i++)
        {
            var inGrid = new Vector2(i % perSide + random.Range(0.1f, 0.9f), i / perSide + random.Range(0.1f, 0.9f));
            var at = corner + inGrid / perSide * worldDefinition.BlockSize;
            var worldSample = Sampler.At(at);
            var treeDensity = worldSample.Ground == WorldMapGroundType.Forest ? TreesInWoods : TreesInTheOpen;
            var isTree = random.NextFraction() < treeDensity;
            var kinds = isTree ? worldSample.Climate.Trees : random.NextFraction() < LitterDensity ? worldSample.Climate.SmallProps : [];
            if (worldSample.Clearance < 0.25f || kinds.Length == 0)
                continue;
            var (kind, size) = (kinds[random.Range(0, kinds.Length)], random.Range(0.8f, 1.25f) * (isTree ? 1f : LitterScale));
            yield return (new LandscapeProp { Kind = kind, At = at, Rotation = random.Range(0, 360), Size = size }, isTree);
        }
    }

    /// <summary>
    /// Converts an object to an entry of the block's list. Small objects may be loaded after their block. Objects in the water float.
    /// </summary>
    private PrefabItem ToPrefabItem(LandscapeProp prop, bool isLarge, string templateFolder) => new()
    {
        prefabPath = $"{templateFolder}/{prop.Kind}",
        prefabName = prop.Kind,
        position = Rounded(new Vector3(prop.At.X, MathF.Max(Sampler.At(prop.At).Height, WorldMapSampler.WaterLevel), prop.At.Y)),
        rotate = Rounded(new Vector3(0f, prop.Rotation, 0f)),
        scale = Rounded(new Vector3(prop.Size * FigureScale)),
        bLoadNow = isLarge,
    };

    private static Vector3 Rounded(Vector3 value) => Vector3.Round(value * 100f) / 100f;
}
