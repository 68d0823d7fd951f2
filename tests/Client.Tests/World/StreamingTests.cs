/*
 * Tests how the map's blocks and the objects on them are loaded and unloaded around the camera.
 * Each test creates its own TestWorld, moves the centre or calls the streamer, and compares the
 * names of the loaded zones or things. Counting frames matters, because work is spread over them,
 * while UpdateImmediately and Preview do theirs at once. A zone is named by column and row, with
 * zone_3_3 at the origin and 10 units from one to the next.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class StreamingTests
{
    [Theory]
    [InlineData(0f, 0f, 0f)]
    [InlineData(35f, 7f, -4f)]
    [InlineData(200f, -31f, 29f)]
    [InlineData(90f, 90f, 0f)]
    public void Exactly_the_blocks_near_the_view_are_loaded(float turn, float x, float z)
    {
        const float size = 4f;
        using var world = new TestWorld(size, turn);
        world.Controller.SetNewCenterPoint(new Vector3(x, 0f, z));

        var (right, ahead) = (world.Camera.Owner.Right, (world.Camera.Owner.Forward with { Y = 0f }).Normalized());
        // Computes the expected blocks independently, as those whose centre is within the view's
        // half width or depth plus 10, along the camera's own axes. Without turn or offset these
        // are 17.1 and 14.6 units, which gives columns and rows 2 to 4.
        var expected =
            from column in Enumerable.Range(0, TestWorld.Side)
            from row in Enumerable.Range(0, TestWorld.Side)
            let off = new Vector3(column * 10f - 30f - x, 0f, row * 10f - 30f - z)
            where MathF.Abs(Vector3.Dot(off, right)) <= size * 16f / 9f + 10f && MathF.Abs(Vector3.Dot(off, ahead)) <= size / 0.866f + 10f
            select $"zone_{column}_{row}";
        Assert.Equal(expected, world.Zones);
        Assert.Equal(world.Zones.Length, world.Land.GetInSubtree<Terrain>().Count());
    }

    [Fact]
    public void One_block_is_loaded_and_one_unloaded_per_frame()
    {
        using var world = new TestWorld();
        world.Frames(3);
        // After three frames the first row is there; six more complete the nine blocks around the
        // origin.
        Assert.Equal(["zone_2_2", "zone_3_2", "zone_4_2"], world.Zones);
        world.Frames(6);
        var (all, stays) = (world.Zones, world.Land.Child("zone_2_4"));

        world.MoveTo(10f, 0f);
        world.Frames(1);
        // Three blocks now have to come and three to go, but a frame handles one of each.
        Assert.Equal(["zone_5_2"], world.Zones.Except(all));
        Assert.Equal(["zone_2_2"], all.Except(world.Zones));

        world.MoveTo(0f, 0f);
        world.Frames(1);
        // One frame back repairs the single exchange. Blocks whose unloading was still waiting
        // must stay, so zone_2_4 is the same object as before and was not loaded again.
        Assert.Equal(all, world.Zones);
        world.Frames(5);
        Assert.Equal(all, world.Zones);
        Assert.Same(stays, world.Land.Child("zone_2_4"));
    }

    [Fact]
    public void Objects_are_loaded_gradually_and_hidden_cells_stay_hidden()
    {
        using var world = new TestWorld();
        world.Streamer.UpdateImmediately();
        Assert.Equal(["first"], Things());
        world.Frames(1);
        Assert.Equal(["first", "late"], Things());
        // Coordinates are rounded down to a cell, so (-0.9, 2.1) means "-1|2". It holds "first",
        // and an object inserted there later is hidden as well.
        world.Streamer.HideObjInPosition(-0.9f, 2.1f);
        world.Frames(9);
        Assert.Equal(["late", "last"], Things());
        // An entry without a prefab path is reported once and does not keep "last" from loading.
        Assert.Single(world.Package.Lines, "prefabPath missing");

        world.Controller.SetNewCenterPoint(new Vector3(30f, 0f, 30f));
        world.Controller.SetNewCenterPoint(Vector3.Zero);
        world.Frames(9);
        Assert.Equal(["late", "last"], Things());
        Assert.Equal(new Vector3(4f, 0f, 3f), world.Land.Child("zone_3_3/last")!.Position);

        var own = new SceneObject("own");
        world.Streamer.InsertIsoObject("-1|2", own);
        Assert.False(own.Active);

        string[] Things() => [.. world.Land.Child("zone_3_3")!.Children.Where(c => c.Active).Select(c => c.Name)];
    }

    [Fact]
    public void Block_files_are_row_major_and_cells_column_major()
    {
        using var world = new TestWorld();
        Assert.Equal("Small/Terrain_zone_3_1", world.Streamer.GetPrefabPath(0, 2));
        Assert.Equal("Small/Terrain_Data_3_1", world.Streamer.GetTerrainPath(0, 2));
        (int X, int Y)[] squares = [(0, 2), (1, 0), (1, 1), (2, 0), (0, 3), (-1, 5)];
        // The square with x -1 lies outside the map and gives -1, which keeps it apart from type
        // 0.
        Assert.Equal([12, 20, 0, 0, 0, -1], squares.Select(s => SlgCamAreaCheckBehaviour.GetGroundCellType(s.X, s.Y)));
    }

    [Fact]
    public void Previews_load_everything_and_unload_completely()
    {
        using var world = new TestWorld();
        world.Frames(2);
        world.Streamer.Preview();
        // The count also shows that blocks loaded by the two earlier frames are not added twice.
        Assert.Equal(TestWorld.Side * TestWorld.Side, world.Zones.Length);
        world.Streamer.Unload();
        world.Frames(1);
        Assert.Empty(world.Land.Children);
    }

    [Fact]
    public void Nearby_requests_are_served_latest_first_and_cancelled_ones_never()
    {
        using var world = new TestWorld();
        SlgObjectManager.LOADZONE = 7; // the scripts of an earlier test may have changed it
        var served = new List<string>();
        // The distance limit holds for each axis and includes 7: A at (7, -7) is near enough
        // although it is 9.9 away in a straight line, while 7.01 is too far.
        Ask("A", "A", 7f);
        Ask("far", "far", 7.01f);
        Ask("B", "cancelled", 0f);
        world.Objects.RemoveLoadTaskByKey("B");
        // The cancelled key can be asked for again. For C, which is still waiting, the second
        // request is ignored, so "twice" does not appear.
        Ask("B", "B", 0f);
        Ask("C", "C", 0f);
        Ask("C", "twice", 0f);
        world.Frames(2);
        Assert.Equal(["C", "B"], served);

        world.Objects.SetCenterVec(5f, 0f);
        // After the centre has moved, "far" is within reach but is not looked at again at once: it
        // is still missing after 40 frames and served within 12 more.
        world.Frames(40);
        Assert.Equal(["C", "B", "A"], served);
        world.Frames(12);
        Assert.Equal(["C", "B", "A", "far"], served);

        Ask("D", "dropped", 5f);
        world.Objects.RemoveAllAsync();
        Ask("D", "D", 5f);
        world.Frames(3);
        Assert.Equal(["D"], served[4..]);

        // Records the name rather than the key, so the list tells which request was served. A
        // missing object or a wrong key leaves "?", which fails the comparison.
        void Ask(string key, string name, float x) => world.Objects.CreateObjectAsync(
            "Things/tree", key, x, -7f, (created, reported) => served.Add(created.Exists() && reported == key ? name : "?"));
    }
}
