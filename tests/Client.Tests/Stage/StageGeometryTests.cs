/*
 * Checks stage helpers in a headless game: marker points along a dungeon path, the rings in which
 * queued nodes load, lights that remove themselves, and a monster's fade. The first two tests call
 * the helper directly and compare whole results, while the other two build scene objects and
 * advance time with Frames. Paths are written as text, which Points turns into vectors for both
 * input and expectation.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class StageGeometryTests : HeadlessGame
{
    /// <summary>
    /// Markers start 1 unit along the path and count its length around corners. In the last case
    /// the marker at distance 5 lies 0.5 beyond the corner at 4.5, and the one due at 9 of 10.5 is
    /// left out because the goal is too near.
    /// </summary>
    [Theory]
    [InlineData("0 0, 0.9 0", "")]
    [InlineData("0 0, 10 0", "1 0, 3 0, 5 0, 7 0")]
    [InlineData("0 0, 0.5 0, 0.8 0, 10 0", "1 0, 3 0, 5 0, 7 0")]
    [InlineData("0 0, 4.5 0, 4.5 6", "1 0, 3 0, 4.5 0.5, 4.5 2.5")]
    public void Path_markers_are_two_units_apart_and_skip_the_goal(string corners, string steps) =>
        Assert.Equal(Points(steps), DungeonPathMarkers.PointsAlong(Points(corners)));

    [Fact]
    public void Nodes_load_in_rings_that_are_recomputed_on_changes()
    {
        var unloadedNodes = new UnloadedDungeonNodesByDistance();
        foreach (var x in new[] { 80, 26, 25, 60 })
            unloadedNodes.Add(new LoadCopyItem(x, new Vector3(x, 0f, 0f), []));
        Assert.Equal(["25", "26"], [Next(0f), Next(0f)]);
        unloadedNodes.Add(new LoadCopyItem(1, Vector3.UnitX, []));
        // Rings are 25 wide and include their outer edge, so 25 and 26 came separately. Seen from
        // 80, nodes 60 and 80 share the first ring, two rings are empty, and node 1, at distance
        // 79, is in the fourth. An empty ring differs from null, which means that no nodes remain.
        Assert.Equal(["60 80", "", "", "1", "none"], Enumerable.Range(0, 5).Select(_ => Next(80f)));

        string Next(float x) =>
            unloadedNodes.NextRing(new Vector3(x, 0f, 0f)) is { } ring ? string.Join(' ', ring.Select(item => item.key)) : "none";
    }

    [Fact]
    public void Reward_lights_reach_the_army_in_the_fourteenth_step()
    {
        _ = new SceneObject("Role", new SceneObject("CopySceneRoot", new SceneObject("EnvironmentRoot")));
        var light = new SceneObject("light") { Position = new Vector3(10f, 3.5f, 0f) }.Add<CopyBoxEffectMoveManager>();
        Frames(13);
        Assert.True(light.Exists());
        Frames(1);
        Assert.False(light.Exists());
    }

    [Fact]
    public void Fades_complete_once_even_if_the_monster_is_destroyed()
    {
        var (monster, ended) = (new SceneObject("monster"), 0);
        var skin = monster.Add<ModelRenderer>();
        monster.Add<MonsterTransparencyCtrl>().SetMonsterFadeOut(() => ended++, 1f);
        Frames(62);
        Assert.InRange(skin.Material.GetFloat("_TransVal"), 0.45f, 0.6f);
        // The fade is about halfway here. Destroying its monster must neither lose the callback
        // nor let it run twice.
        Game.Objects.Destroy(monster);
        Frames(50);
        Assert.Equal(1, ended);
    }

    /// <summary>
    /// The second number is z, not y: "4.5 6" becomes (4.5, 0, 6).
    /// </summary>
    private static Vector3[] Points(string text) =>
    [
        .. text.Split(", ", StringSplitOptions.RemoveEmptyEntries)
            .Select(point => point.Split(' ').Select(FieldValueParser.Float).ToArray())
            .Select(point => new Vector3(point[0], 0f, point[1])),
    ];
}
