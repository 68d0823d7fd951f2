/*
 * Tests how fingers and the mouse wheel move and zoom the world map, and where taps are reported.
 * Most gestures are built from Touch, which moves finger 1 and then runs one frame of 0.02
 * seconds, so speed and inertia follow from the number of calls. Finger 2 is sent straight to
 * Input and takes effect with the next frame. Results are read from the camera, the controller's
 * centre point, and the callbacks or events that taps cause.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class MapTouchTests : IDisposable
{
    private static readonly Vector2 Middle = new(640f, 360f);

    private readonly TestWorld world = new(size: 8f, turn: 30f);
    private readonly List<SlgTouchInfo> taps = [];

    private Vector3 Centre => world.Controller.GetCenterPoint();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Dragged_ground_follows_the_finger_with_inertia_and_limits()
    {
        var grabbed = world.Camera.GroundUnder(Middle);
        Touch(Middle, TouchPhase.Began);
        foreach (var position in new[] { new Vector2(650f, 355f), new Vector2(900f, 500f), new Vector2(890f, 505f) })
        {
            Touch(position, TouchPhase.Moved);
            Assert.Equal(0f, Vector2.Distance(world.Camera.ToScreen(grabbed)!.Value, position), 0.1f);
            world.Frames(3);
            // The second check, after three frames without movement, shows that a resting finger
            // keeps its ground and that no inertia sets in before the release.
            Assert.Equal(0f, Vector2.Distance(world.Camera.ToScreen(grabbed)!.Value, position), 0.1f);
        }
        Touch(Middle, TouchPhase.Ended);

        // After the release the map must glide on by more than 3 units and come to a complete rest
        // within 100 frames, since the next frame may not change the centre at all.
        Drag(new Vector2(16f, 9f), frames: 30);
        var released = Centre;
        world.Frames(100);
        var rest = Centre;
        world.Frames(1);
        Assert.Equal(rest, Centre);
        Assert.True(rest.Length() > released.Length() + 3f);

        world.Controller.SetVisibleVec(new Vector2(-2f, -3f), new Vector2(2f, 3f));
        Drag(new Vector2(-9f, -30f), frames: 30);
        // The drag is far longer than the allowed area, so the centre ends in its corner at x 2, z
        // 3.
        Assert.Equal(0f, Vector3.Distance(new Vector3(2f, 0f, 3f), Centre), 0.01f);
    }

    [Fact]
    public void Dragging_while_paused_keeps_the_camera_valid()
    {
        // At scale 0 no game time passes between touches, so a speed found by dividing by it would
        // be infinite or NaN. A NaN centre would also fail the range check.
        Time.Scale = 0f;
        Drag(new Vector2(20f, 0f), frames: 3);
        Time.Scale = 1f;
        Drag(new Vector2(20f, 0f), frames: 3);
        Assert.InRange(Centre.Length(), 0.1f, 5f);
    }

    [Fact]
    public void Pinching_and_the_wheel_only_zoom()
    {
        var reported = new List<float>();
        world.Controller.SetCameraSize(30f, 10f, 50f);
        // Moves are recorded as -1, which no size can be, so one list shows both the sizes and
        // that no move was reported.
        world.Controller.SetCameraListener(_ => reported.Add(-1f), (_, size) => reported.Add(size));
        Input.Touch(2, Middle - new Vector2(100f, 0f), TouchPhase.Began);
        Touch(Middle + new Vector2(100f, 0f), TouchPhase.Began);
        // The fingers go from 200 to 300 pixels apart, which brings the size from 30 down to 26 in
        // a single report.
        Touch(Middle + new Vector2(200f, 0f), TouchPhase.Moved);
        Assert.Equal([26f], reported);

        Input.Touch(2, Middle, TouchPhase.Ended);
        Touch(Middle, TouchPhase.Ended);
        Input.MovePointer(Middle);
        // The turn is large enough to pass the upper limit, so the size must stop at 50.
        Input.TurnWheel(-20f);
        world.Frames(5);
        Assert.Equal(50f, world.Camera.OrthographicSize);
        Assert.DoesNotContain(-1f, reported);
    }

    [Fact]
    public void Lost_fingers_do_not_turn_drags_into_pinches()
    {
        Input.Touch(2, Middle, TouchPhase.Began);
        world.Frames(1);
        // Finger 2 is lifted while the controller is disabled and cannot follow it. If it still
        // counted afterwards, the drag with finger 1 would change the size from 8.
        world.Controller.Enabled = false;
        Input.Touch(2, Middle, TouchPhase.Ended);
        world.Frames(2);
        world.Controller.Enabled = true;
        Drag(new Vector2(20f, 0f), frames: 5);
        Assert.Equal(8f, world.Camera.OrthographicSize);
        Assert.True(Centre.Length() > 0.5f);
    }

    [Fact]
    public void Taps_reach_the_touched_object_or_else_scripts()
    {
        var (clicks, beside) = (0, Middle + new Vector2(150f, 0f));
        world.Streamer.UpdateImmediately();
        world.Objects.BindCollision2GO(new SceneObject("Tower"), new Vector3(2f), Vector3.UnitY, _ => clicks++);
        Zaro.Event.registerOut("onWindEventToLua", this, nameof(OnTap));

        // A tap counts if it goes down and up on the same object. The first one hits the tower,
        // the second slides off it and does nothing, and the third reaches the ground and so the
        // scripts.
        Tap(Middle, Middle);
        Tap(Middle, beside);
        Tap(beside, beside);
        var cover = Game.Current.Ui.Add(new UiComponent { Name = "Button", IsOpaque = true });
        cover.SetSize(1920f, 1080f);
        Tap(Middle, Middle);
        Assert.Equal(1, clicks);
        // An opaque component blocks the map under the name "Button" but lets taps through as
        // "Panel_Touch", which brings the second click.
        cover.Name = "Panel_Touch";
        Tap(Middle, Middle);
        Drag(new Vector2(0f, 8f), frames: 4);
        Zaro.Event.processOutEvents();

        Assert.Equal(2, clicks);
        Assert.Equal("Terrain", Assert.Single(taps).collisionName);
        // Positions are reported in UI units of a 1920 x 1080 screen, 1.5 per pixel here: (790,
        // 360) becomes (1185, 540).
        Assert.Equal(0f, Vector2.Distance(new Vector2(1185f, 540f), taps[0].collisionScreenPos), 0.5f);
    }

    public void OnTap(string name, SlgTouchInfo tap) => taps.Add(tap);

    private void Tap(Vector2 down, Vector2 up)
    {
        Touch(down, TouchPhase.Began);
        Touch(up, TouchPhase.Ended);
    }

    /// <summary>
    /// Releases at the last position, so the release itself adds no movement.
    /// </summary>
    private Vector2 Drag(Vector2 perFrame, int frames)
    {
        Touch(Middle, TouchPhase.Began);
        for (var frame = 1; frame <= frames; frame++)
            Touch(Middle + perFrame * frame, TouchPhase.Moved);
        Touch(Middle + perFrame * frames, TouchPhase.Ended);
        return Middle + perFrame * frames;
    }

    private void Touch(Vector2 position, TouchPhase phase)
    {
        Input.Touch(1, position, phase);
        Game.Current.Frame(0.02);
    }
}
