/*
 * Tests how the city camera and its buildings answer clicks, zooming, drags and long presses. The
 * constructor runs anew for each test case: it scripts a small building table, places the camera
 * and three buildings with colliders, and registers OnEvent for the events meant for Lua. Tests
 * then send input or call the components directly, let frames pass, and compare the camera's
 * position or the events. ReceivedEvents has to be called to read those events, since it also
 * delivers the pending ones.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class CityCameraTests : DataTestGame
{
    private readonly SceneObject eye;
    private readonly List<string> events = [];
    private readonly Build city;

    public CityCameraTests()
    {
        // Lua arrays start at 1, so "near" gets id 1, the number expected in the click event.
        Script("""
            local names = { "near", "far", "0" }
            BaseBuildingDataMgr = {
              FungetLength = function() return { lenght = 3 } end,
              FunGetByIndex = function(i) return { objectName = names[i], id = i } end,
            }
            """);
        eye = new SceneObject("Main Camera", new SceneObject("MainCity")) { Tag = "MainCamera" };
        (eye.Position, eye.EulerAngles) = (new Vector3(20f, 20f, -20f), new Vector3(60f, 0f, 0f));
        city = new SceneObject("Buildings").Add<Build>();
        city.mainCamera = eye.Add<Camera>();
        foreach (var (name, x) in new[] { ("near", 5f), ("far", 40f), ("0", 20f) })
            new SceneObject(name, city.Owner) { Position = new Vector3(x, 0f, 0f) }.Add<BoxCollider>();
        Zaro.Event.registerOut("onWindEventToLua", this, nameof(OnEvent));
        Frames(1);
    }

    /// <summary>
    /// Trim removes the space left over when an event carries no building, as with ZOOM_FINISHED.
    /// </summary>
    public void OnEvent(string name, CityBuildInfo? building) => events.Add($"{name} {building?.id}".Trim());

    [Theory]
    [InlineData("near", "near", false, "CLICK_MAIN_CITY 1")]
    [InlineData("near", "far", false, "")]
    [InlineData("0", "0", false, "")]
    [InlineData("far", "far", true, "")]
    public void Only_listed_buildings_clicked_without_cover_are_reported(string from, string to, bool isCovered, string expected)
    {
        // The filled rectangle lies over the whole screen, so the click meets the UI before the
        // building.
        if (isCovered)
            Game.Ui.Add(new UiRoundedRect()).Fill();
        TestPlayerInput.Drag(Seen(from), Seen(to));
        Assert.Equal(expected, ReceivedEvents());

        Vector2 Seen(string name) => city.mainCamera.ToScreen(city.Owner.Child(name)!.Position)!.Value;
    }

    /// <summary>
    /// The glide ends at height 20 - zoom: 12 gives 8, and -10.1 gives 30.1. The final x also
    /// depends on the zoom: "far" stands at 40, which is reached with 12, but 3.1 stops at 37 and
    /// -3.1 at 31.7.
    /// </summary>
    [Theory]
    [InlineData("near", 0f, 8.4f, -3.5f)]
    [InlineData("far", 12f, 40f, 0f)]
    [InlineData("far", 3.1f, 37f, -2.5f)]
    [InlineData("near", 1f, 5f, -3.5f)]
    [InlineData("far", -3.1f, 31.7f, -2.5f)]
    [InlineData("far", -10.1f, 31.7f, -3.5f)]
    public void Zoom_determines_the_end_of_a_camera_glide(string building, float zoom, float x, float z)
    {
        city.SetCurrentBuilding(building);
        city.zoomCamera(zoom);
        Frames(200);
        // Comparing the whole event text also fails if the end of the glide is reported twice.
        Assert.Equal((new Vector3(x, 20f - zoom, z), "ZOOM_FINISHED"), (eye.Position, ReceivedEvents()));
    }

    [Fact]
    public void Camera_drags_stay_within_bounds_and_end_once()
    {
        var (dragging, ends) = (eye.Add<MainCityTouchController>(), 0);
        dragging.SetCameraMoveEnd(_ => ends++);
        // The calls pass 1 for the first touch and 2 for the rest, with no closing call, yet the
        // end callback must run exactly once. The finger travels 4950 pixels on both axes, far
        // enough to push the camera to its bounds.
        for (var i = 0; i < 100; i++)
        {
            dragging.DealTouchEvent(0, new Vector2(i * 50f), i == 0 ? 1 : 2);
            Frames(1);
        }
        Frames(500);
        Assert.Equal((new Vector3(8f, 20f, -2f), 1), (eye.Position, ends));
    }

    /// <summary>
    /// The press starts to count as long somewhere between 45 and 55 frames. Moving the pointer 200
    /// pixels to the right then shifts the camera by -1.5 in both x and z.
    /// </summary>
    [Theory]
    [InlineData("", 55, true)]
    [InlineData("", 45, false)]
    [InlineData("button", 55, false)]
    public void Long_presses_on_unnamed_objects_pan_the_camera(string name, int framesHeld, bool pans)
    {
        Game.Ui.Add(new UiRoundedRect { Name = name }).Fill();
        eye.Add<ControlCamera>();
        Input.MovePointer(new Vector2(100f));
        Input.Press(MouseButton.Left);
        Frames(framesHeld);
        Input.MovePointer(new Vector2(300f, 100f));
        Frames(20);
        Assert.Equal(pans ? new Vector3(18.5f, 20f, -21.5f) : new Vector3(20f, 20f, -20f), eye.Position);
    }

    [Fact]
    public void Oblique_projection_maps_depth_to_screen_height()
    {
        (eye.Position, eye.EulerAngles) = (default, default);
        eye.Add<CameraSetting>();
        Frames(1);
        // Depth is subtracted from height, 2 - 100 = -98, while x stays 1 whatever the depth.
        Assert.Equal(new Vector3(1f, -98f, 1f), Vector3.Transform(new Vector3(1f, 2f, 100f), city.mainCamera.View));
    }

    /// <summary>
    /// Runs processOutEvents first so that pending events reach OnEvent before the list is joined.
    /// </summary>
    private string ReceivedEvents()
    {
        Zaro.Event.processOutEvents();
        return string.Join(", ", events);
    }
}
