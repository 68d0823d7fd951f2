/*
 * Builds a tiny world from source text and checks the result as the game loads it. Build hands the
 * sources to a TestPackage, a streaming component previews the land, and the first test compares
 * tile edges, ray hits, props and ground types with the coordinates written in Island. The second
 * test expects the build itself to fail, so it never gets to a scene.
 */
using System.Numerics;
using ContentBuilder;
using Engine;
using GameHost;
using ResManager;
using Xunit;

public sealed class WorldBuildTests
{
    /// <summary>
    /// The assertions repeat coordinates from this text, so a change to the river, road or mountain
    /// has to be carried over to them.
    /// </summary>
    private const string Island = """
        {
          "Blocks": 4, "SeaWidth": 4,
          "Climates": [{ "WoodedFraction": 0.7, "Trees": ["tree"] }],
          "Rivers": [{ "Width": 2, "Points": [[27, 0], [26, 20], [28, 40]] }],
          "Roads": [{ "Width": 1, "Points": [[12, 15], [32, 15]] }],
          "Mountains": [{ "Width": 9, "Points": [[10, 28], [22, 30]] }],
        }
        """;

    [Fact]
    public void World_blocks_join_seamlessly_with_props_on_dry_ground()
    {
        // At x = 18 the mountain's line runs at z = 29.3, only about 2.3 units from this lair. The
        // height of 0 checked there below shows that the mountain gives way to the lair.
        using var package = Build(lair: "[18, 27]");
        var streamer = new SlgCamAreaCheckBehaviour { ResourcePath = "TerrainData/Slg", areaParentTrans = new SceneObject("Land") };
        var eye = new SceneObject("Camera") { Position = Vector3.UnitY * 9f, EulerAngles = new Vector3(90f, 0f, 0f) };
        eye.Add<Camera>();
        eye.Add(streamer);
        streamer.Preview();

        // Four blocks in a row have three inner borders, so 3 × 4 = 12 pairs. For i = 7, one is 1
        // and other is 3; one + 1 never exceeds the last index, 3.
        for (var i = 0; i < 12; i++)
        {
            var (one, other) = Math.DivRem(i, 4);
            foreach (var along in new[] { 0f, 2.1f, 5f, 8.7f })
            {
                Assert.Equal(Tile(one, other).HeightAt(10f, along), Tile(one + 1, other).HeightAt(0f, along), 0.0001f);
                Assert.Equal(Tile(other, one).HeightAt(along, 10f), Tile(other, one + 1).HeightAt(along, 0f), 0.0001f);
            }
        }
        var things = streamer.areaParentTrans.GetInSubtree<SlgObjectBehaviour>().Select(mark => mark.Owner)
            .ToLookup(sceneObject => sceneObject.Name);
        Assert.True(things["tree"].Count() > 100);
        Assert.All(things["tree"], tree => Assert.InRange(tree.Position.Y - HeightAt(tree.Position.X, tree.Position.Z), -0.25f, 0.25f));
        // The river runs from (27, 0) to (26, 20), so it meets the road at z = 15 near x = 26.25,
        // within the tolerance of 1.
        Assert.Equal(0f, Vector2.Distance(new Vector2(26f, 15f), Assert.Single(things["bridge"]).Position.ToGround()), 1f);
        Assert.Equal(0f, HeightAt(18f, 27f), 0.01f);
        Assert.True(HeightAt(12f, 28f) > 1f);
        Assert.Equal((int)WorldMapTerrainDefinition.WorldMapGroundType.Water, SlgCamAreaCheckBehaviour.GetGroundCellType(26, 20));
        Assert.Equal((int)WorldMapTerrainDefinition.WorldMapGroundType.Mountain, SlgCamAreaCheckBehaviour.GetGroundCellType(12, 28));

        TerrainData Tile(int column, int row) => ResourceLoad.LoadResource<TerrainData>(streamer.GetTerrainPath(column, row))!;

        // A ray that misses gives NaN, which fails the assertions on height instead of passing for
        // flat ground.
        float HeightAt(float x, float z) =>
            package.Game.Physics.CastLine(new Vector3(x, 20f, z), new Vector3(x, -5f, z), -1, out var hit) ? hit.Point.Y : float.NaN;
    }

    [Fact]
    public void Lairs_in_water_stop_the_build()
    {
        var exception = Assert.Throws<InvalidContentException>(() => Build("[26, 20]"));
        Assert.Contains("world.json(2): the position 26, 20 is in the water", exception.Message);
    }

    private static TestPackage Build(string lair) => new(
        ("world/small.world", Island),
        ("server/world.json", $$"""{ "home": [15, 15], "towns": [],{{'\n'}}"lairs": [{{lair}}] }"""),
        ("figures/Scenery/tree.figure", "node Tree\npart Tree #408040 box 1 1 1"),
        ("figures/Scenery/bridge.figure", "node Bridge\npart Bridge #808080 box 1 1 1"));
}
