using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>
/// Builds the map of a floor: its document, and the terrain tiles, scenery patches and walkable ground that the document references.
/// </summary>
internal sealed class DungeonFloorMapBuilder(DungeonFloorDefinition floorDefinition, WalkableGrid ground)
{
    /// <summary>
    /// Plants within this distance of a clearing are always kept. Those farther away are left out where they would
    /// hide the army from the camera.
    /// </summary>
    private const float KeptPlantDistance = 2f;

    private const float ArmySize = 1.3f;
    private const float HalfTile = DungeonFloorTerrainTiler.Size / 2f;

    /// <summary>Width and length of the figure "bridge", which is stretched to the size of each bridge.</summary>
    private static readonly Vector2 BridgeFigureSize = new(6f, 16f);

    private static readonly Vector3 CameraOffset = new(0f, 41f, -39f);
    private static readonly Vector3 CameraTurn = new(45f, 0f, 0f);

    private readonly List<(string Path, byte[] Content)> assets = [];
    private readonly string folder = $"Map/copyMap/floor{floorDefinition.Plan.Number}";

    public IEnumerable<(string Path, byte[] Content)> Make()
    {
        var start = new Vector3(floorDefinition.Plan.Start.X, 0f, floorDefinition.Plan.Start.Y);
        var document = new JsonObject
        {
            [CopyMapManager.strMainCamera] =
                new JsonArray(Placement(start + CameraOffset, CameraTurn), Placement(start, new(0f, 150f, 0f), ArmySize)),
            [CopyMapManager.strObjectsRoot] = new JsonArray([.. CreateSceneryPatches()]),
            [CopyMapManager.strTerrainsRoot] = new JsonArray(
            [
                .. DungeonFloorTerrainTiler.TileCorners(floorDefinition.Land).Select(CreateTile),
                CreateEntry("ground", Vector3.Zero, CreateGround()),
            ]),
            [CopyMapManager.strDirectionalLight] = new JsonArray(CreateSun()),
        };
        var path = $"Assets/resources/{CopyMapManager.strMapImportPath}{floorDefinition.Plan.Number}.json";
        return [.. assets, (path, JsonSerializer.SerializeToUtf8Bytes(document))];
    }

    private static string Text(float number) => number.ToString("0.###", CultureInfo.InvariantCulture);

    private static JsonArray Vector(Vector3 v) => [new JsonObject { ["x"] = Text(v.X), ["y"] = Text(v.Y), ["z"] = Text(v.Z) }];

    private static JsonObject Placement(Vector3 position, Vector3 rotation = default, float size = 1f) =>
        new() { ["position"] = Vector(position), ["rotation"] = Vector(rotation), ["scale"] = Vector(new Vector3(size)) };

    private static string Hex(Color color) => $"#{(int)(color.R * 255f):x2}{(int)(color.G * 255f):x2}{(int)(color.B * 255f):x2}";

    private static VisualEffectTemplateNode CreateBridge(LandscapePolyline bridge)
    {
        var (middle, direction) = ((bridge.Points[0] + bridge.Points[^1]) / 2f, bridge.Points[^1] - bridge.Points[0]);
        return new VisualEffectTemplateNode
        {
            Members =
            {
                ["template"] = "/resources/Model/Floor/bridge.glb",
                ["position"] = new[] { middle.X, 0f, middle.Y },
                ["rotation"] = new[] { 0f, MathF.Atan2(direction.X, direction.Y) * RotationMath.ToDegrees, 0f },
                ["scale"] = new[] { bridge.Width / BridgeFigureSize.X, 1f, direction.Length() / BridgeFigureSize.Y },
            },
        };
    }

    /// <summary>Adds an asset of this floor. Returns the path by which templates reference it.</summary>
    private string Add(string file, byte[] content)
    {
        assets.Add(($"Assets/resources/{folder}/{file}", content));
        return $"/resources/{folder}/{file}";
    }

    private JsonObject CreateEntry(string name, Vector3 position, object template)
    {
        Add($"{name}.template", JsonSerializer.SerializeToUtf8Bytes(template));
        var config = Placement(position);
        config["name"] = name;
        return new JsonObject { ["path"] = $"{folder}/{name}", ["config"] = config };
    }

    private JsonObject CreateSun()
    {
        var (sun, color) = (Placement(Vector3.Zero, floorDefinition.Scene.SunRotation), floorDefinition.Scene.SunColor);
        sun["color"] = new JsonArray(new JsonObject { ["r"] = Text(color.R), ["g"] = Text(color.G), ["b"] = Text(color.B), ["a"] = "1" });
        (sun["intensity"], sun["bounceIntensity"]) = (Text(floorDefinition.Scene.SunBrightness), "1");
        return sun;
    }

    private JsonObject CreateTile(Vector3 corner, int number)
    {
        var tile = new VisualEffectTemplateNode();
        tile.Add(nameof(Terrain))["Data"] =
            Add($"heights{number}.terrain", TerrainTileSerializer.Write(DungeonFloorTerrainTiler.Make(floorDefinition, corner)));
        if (floorDefinition.Scene.AirEffect is { } air
            && floorDefinition.TerrainSampler.DistanceFromLevel(corner.X + HalfTile, corner.Z + HalfTile) < DungeonFloorTerrainTiler.Size)
        {
            var members = tile.AddChild("air").Members;
            (members["template"], members["position"]) = ($"/resources/{air}.template", new[] { HalfTile, -corner.Y, HalfTile });
        }
        return CreateEntry($"tile{number}", corner, tile);
    }

    /// <summary>
    /// Returns the map's entries for plants and props. All that stand in one area of the size of a tile share an entry, so that the game
    /// creates them within a few frames.
    /// </summary>
    private IEnumerable<JsonObject> CreateSceneryPatches() => floorDefinition.Land.Props
        .Concat(LandscapeImporter.PlaceVegetation(floorDefinition.Land, floorDefinition.TerrainSampler)
            .Where(plant => !HidesArmy(plant.At)))
        .GroupBy(prop => Vector2.Round(prop.At / DungeonFloorTerrainTiler.Size) * DungeonFloorTerrainTiler.Size)
        .Select((patch, number) => CreateEntry($"patch{number}", new Vector3(patch.Key.X, 0f, patch.Key.Y), new
        {
            children = patch.Select(prop => LandscapeImporter.ToTemplateObject(prop, floorDefinition.TerrainSampler, origin: patch.Key)),
        }));

    private bool HidesArmy(Vector2 position) => floorDefinition.TerrainSampler.DistanceFromLevel(position.X, position.Y) > KeptPlantDistance
        && (floorDefinition.TerrainSampler.DistanceFromLevel(position.X, position.Y + 5f) < 0f
            || floorDefinition.TerrainSampler.DistanceFromLevel(position.X, position.Y + 9f) < 0f);

    /// <summary>
    /// Creates the object for everything that is not split into tiles: environment, water, bridges, and the invisible walkable ground of
    /// the player's army and of the robots, which are other armies that wander over the floor.
    /// </summary>
    private VisualEffectTemplateNode CreateGround()
    {
        var (root, environment) = (new VisualEffectTemplateNode(), floorDefinition.Scene.Atmosphere);
        root.Add(nameof(LandscapeEnvironmentSetter))[nameof(LandscapeEnvironmentSetter.Atmosphere)] = new
        {
            Ambient = Hex(environment.Ambient), Sky = Hex(environment.Sky), Fog = Hex(environment.Fog),
            environment.FogStart, environment.FogEnd,
        };
        root.Children.AddRange(floorDefinition.Scene.Bridges.Select(CreateBridge));
        AddWalkable(root.AddChild("army"), "army", ground, CopyMapManager.RoleAreaIndex, 0f);
        // Excludes areas that are not reachable from the start, which a robot could never leave.
        var reachable = ground.ExceptBodiesOf(floorDefinition.Plan.Nodes).ReachableFrom(floorDefinition.Plan.Start);
        AddWalkable(root.AddChild("robots"), "robots", reachable, CopyRobotManager.DefaultArea, CopyRobotManager.DefaultLineY);
        var meshBuilder = new GroundMeshBuilder(floorDefinition.Land, floorDefinition.TerrainSampler, floorDefinition.DisplayPath);
        if (meshBuilder.BuildWater() is not { } sheet)
            return root;
        var water = root.AddChild("water").Add(nameof(ModelRenderer));
        water["Model"] = Add("water.glb", FigureGltfWriter.Write("water", new FigureDefinition { Nodes = { sheet } }));
        water["CastsShadow"] = false;
        if (floorDefinition.Scene.HasGlowingWater)
            water["SharedMaterial"] = "/resources/Model/Floor/glowing.material";
        return root;
    }

    private void AddWalkable(VisualEffectTemplateNode layer, string name, WalkableGrid grid, int area, float height)
    {
        layer.Members["position"] = new[] { 0f, height, 0f };
        var model = layer.Add(nameof(ModelRenderer));
        (model["Model"], model["Enabled"]) =
            (Add($"{name}.glb", FigureGltfWriter.Write(name, grid.ToFigure(floorDefinition.DisplayPath))), false);
        layer.Add(nameof(NavMeshSourceTag))["mAeasIndex"] = area;
    }
}
