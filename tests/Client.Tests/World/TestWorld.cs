/*
 * Sets up a small terrain map in a test package and a tilted camera over it, so that tests can
 * move the view and see which blocks get loaded. The constructor builds the package first and then
 * the scene objects that read from it. A test then calls MoveTo, lets Frames run the game, and
 * reads Zones or Objects for the outcome. Dispose ends the package.
 */
using System.Numerics;
using Engine;
using GameHost;

/// <summary>A flat world of 7 × 7 blocks, each 10 units wide, centred on the origin, with the map's camera above it.</summary>
internal sealed class TestWorld : IDisposable
{
    public const int Side = 7;

    /// <summary>
    /// The corner at -35 is half of 7 × 10, which puts the middle block at -5 to 5 on both axes.
    /// </summary>
    private const string Layout = """
        { "position": { "x": -35, "y": 0, "z": -35 }, "size": { "x": 7, "y": 7 }, "cellSize": { "x": 10, "y": 10 }, "layer": 8 }
        """;

    /// <summary>Only the block in the middle has objects.</summary>
    private const string Middle = """
        { "prefabs": [
          { "prefabPath": "Things/tree", "prefabName": "late", "position": { "x": 3, "y": 0, "z": 3 } },
          { "prefabPath": "missing", "prefabName": "missing" },
          { "prefabPath": "Things/tree", "prefabName": "last", "position": { "x": 4, "y": 0, "z": 3 } },
          { "prefabPath": "Things/tree", "prefabName": "first", "position": { "x": -0.5, "y": 0, "z": 2.7 }, "bLoadNow": true }
        ] }
        """;

    public TestWorld(float size = 1f, float turn = 0f)
    {
        // A single tile with 2 × 2 heights of zero serves as the data of all 49 blocks.
        var tile = TerrainTileSerializer.Write(new TerrainData(2, new Vector3(10f, 1f, 10f), new float[4]));
        int[] cells = [2, 3, 10, 11, 12, 20];
        // Block names count from 1: i = 0 gives 1_1, i = 24 gives 4_4 and i = 48 gives 7_7. The
        // middle block is therefore 4_4, the one that has the zone file.
        Package = new TestPackage(
        [
            ("resources/Small/Terrain.json", Layout), ("resources/Small/Terrain_zone_4_4.json", Middle),
            ("resources/Things/tree.template", """{ "components": [{ "class": "SlgObjectBehaviour" }] }"""),
            ("resources/TerrainData/Slg/Ground.bytes", cells.SelectMany(BitConverter.GetBytes).ToArray()),
            .. Enumerable.Range(0, Side * Side)
                .Select(i => ($"resources/Small/Terrain_Data_{i / Side + 1}_{i % Side + 1}.terrain", (object)tile)),
        ]);
        var eye = new SceneObject("Camera") { EulerAngles = new Vector3(60f, turn, 0f) };
        // Forward depends on the angles set before. Stepping back 40 units along it keeps the
        // origin in the middle of the view for any turn.
        eye.Position = -eye.Forward * 40f;
        Camera = (Camera)eye.Add(new Camera { IsOrthographic = true, OrthographicSize = size, Far = 200f });
        eye.Add(Streamer = new SlgCamAreaCheckBehaviour { ResourcePath = "Small", areaParentTrans = Land = new("Land") });
        Controller = eye.Add<SlgTouchController>();
    }

    public TestPackage Package { get; }

    public SceneObject Land { get; }

    public Camera Camera { get; }

    public SlgCamAreaCheckBehaviour Streamer { get; }

    public SlgTouchController Controller { get; }

    public SlgObjectManager Objects => Facade.AddManager<SlgObjectManager>(ManagerName.SlgObjManager);

    /// <summary>The names of the loaded blocks.</summary>
    public string[] Zones => [.. Land.Children.Where(c => c.Exists() && c.Name.StartsWith("zone_")).Select(c => c.Name).Order()];

    public void Frames(int count) => Package.Game.RunSteps(count);

    /// <summary>Moves the camera as a drag does.</summary>
    public void MoveTo(float x, float z) => Controller.SetCameraPosition(Camera.PositionToCenter(new Vector3(x, 0f, z)));

    public void Dispose() => Package.Dispose();
}
