/*
 * Tests the small components that move, turn or fade one scene object: marches, wandering
 * monsters, path lines, decorations and signs. The constructor creates that object anew for each
 * test case, and the test adds the component in question. Time advances by Game.Frame with a
 * length in seconds or by Frames with a number of frames, and Follow records the position after
 * each of them. Movement with random or periodic parts is checked by its range over many frames.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class MoverTests : HeadlessGame
{
    private readonly SceneObject sceneObject;

    public MoverTests() => sceneObject = new SceneObject("Thing");

    [Fact]
    public void Marches_use_real_time_and_arrive_once()
    {
        var (march, reported) = (sceneObject.Add<SlgSoldierMoveBehaviour>(), "");
        march.SetMoveCall(_ => reported += "m");
        march.SetArriveCall(_ => reported += "A");
        // Halving the time scale must not slow the march: 10 units in 5 seconds is a speed of 2,
        // so after 2 real seconds it stands at 4 and not at 2.
        Time.Scale = 0.5f;
        march.InitTargetAndTime(Vector3.Zero, new Vector3(10f, 0f, 0f), 5f, bLookTarget: true);
        Game.Frame(2);
        Assert.Equal((4f, 2f), (sceneObject.Position.X, march.GetMoveSpeed()));
        Assert.Equal(1f, sceneObject.Forward.X, 0.001f);
        Game.Frame(3);
        Game.Frame(1);
        Assert.Equal("mmA", reported);

        // With speed 0 the march does not arrive by itself, even after 100 seconds. ForceArrive
        // then jumps to the target and reports once; repeating it adds nothing.
        march.InitTargetAndSpeed(Vector3.One, 0f, bLookTarget: false);
        Game.Frame(100);
        Assert.Equal(10f, sceneObject.Position.X);
        march.ForceArrive();
        march.ForceArrive();
        Assert.Equal(("mmAmmA", Vector3.One), (reported, sceneObject.Position));
    }

    [Fact]
    public void Monsters_wander_within_a_square_around_their_start()
    {
        sceneObject.Add<SlgMonsterMove>();
        var home = sceneObject.Position = new Vector3(5f, 1f, -3f);
        var positions = Follow(6000);
        var square = new Vector3(0.5001f, 0.0001f, 0.5001f);
        Assert.All(positions, position => Assert.True(Vector3.LessThanOrEqualAll(Vector3.Abs(position - home), square)));
        // Distances between successive positions: the largest is the walking speed of 0.004 per
        // frame, and zeros are rests, which must make up a fair part of the 5999 strides.
        var strides = positions.Zip(positions[1..], Vector3.Distance).ToArray();
        Assert.InRange(strides.Max(), 0.0039f, 0.0041f);
        Assert.InRange(strides.Count(stride => stride == 0f), 1000, 3500);
    }

    [Fact]
    public void Monsters_outside_all_maps_stand_still()
    {
        sceneObject.Position = new Vector3(1e9f, 0f, 1e9f);
        sceneObject.Add<SlgMonsterMove>();
        Assert.Single(Follow(600).Distinct());
    }

    /// <summary>
    /// The angle is measured from the z axis towards x, so (3, 4) gives atan(3/4) = 36.87 degrees.
    /// It is not brought into one range: -90 and 225 both occur.
    /// </summary>
    [Theory]
    [InlineData(3f, 4f, 36.87f)]
    [InlineData(0f, -2f, 180f)]
    [InlineData(-2f, 0f, -90f)]
    [InlineData(-2f, -2f, 225f)]
    [InlineData(0f, 0f, 0f)]
    public void Lines_connect_start_and_end(float x, float z, float yaw)
    {
        var (groundDecal, line) = (sceneObject.Add<GroundDecal>(), sceneObject.Add<MoveLine>());
        line.SetLine(new Vector3(0f, 5f, 0f), new Vector3(x, 0f, z));
        Assert.Equal(yaw, line.CalLineAngle(), 0.01f);
        // The line reaches from -5 to 5 on its local z axis, so these two points must land on the
        // ends. Both keep the start's height of 5, although the target lies at 0.
        Assert.Equal(0f, Vector3.Distance(new Vector3(x, 5f, z), sceneObject.ToWorld(Vector3.UnitZ * 5f)), 0.001f);
        Assert.Equal(0f, Vector3.Distance(new Vector3(0f, 5f, 0f), sceneObject.ToWorld(Vector3.UnitZ * -5f)), 0.001f);
        // The texture repeats twice per unit of length, for example 10 times from the start to (3,
        // 4).
        Assert.Equal(2f * new Vector2(x, z).Length(), groundDecal.Material.TextureTransform.Y, 0.001f);
    }

    [Fact]
    public void Decorations_move_around_their_start_position()
    {
        sceneObject.Add<AutoJump>();
        // Skips the first 500 frames, so the range is measured once the motion has settled.
        var bobbing = Follow(1500)[500..];
        Assert.InRange(bobbing.Min(p => p.Z), 0f, 0.1f);
        Assert.InRange(bobbing.Max(p => p.Z), 0.3f, 0.4f);

        // Removed at once, so that two components do not move the same object.
        Game.Objects.DestroyNow(sceneObject.Get<AutoJump>());
        sceneObject.Position = Vector3.UnitY;
        sceneObject.Add<FloatMove>();
        Frames(5);
        // The new x of 7 is kept, but the height returns to 0.1 around the 1 at which the
        // component started, so the 9 has no effect.
        sceneObject.Position = new Vector3(7f, 9f, 0f);
        var floating = Follow(130);
        Assert.Equal((7f, 0.9, 1.1), (floating[^1].X, Math.Round(floating.Min(p => p.Y), 2), Math.Round(floating.Max(p => p.Y), 2)));
    }

    [Fact]
    public void Signs_appear_delayed_blink_face_the_camera_and_expire()
    {
        new SceneObject("Camera") { Tag = "MainCamera", Position = new Vector3(5f, 9f, 0f) }.Add<Camera>();
        var sprite = sceneObject.Add<SpriteRenderer>();
        sceneObject.Add(new Delay { delayTime = 1f });
        sceneObject.Add(new Destroy { lifetime = 3f });
        sceneObject.Add(new LookAt { lockY = true });
        sceneObject.Add<SlgSpriteFadeCtrl>();
        // The sign is still hidden here and is gone after 155 frames, so its lifetime of 3
        // includes the delay of 1.
        Frames(45);
        Assert.False(sceneObject.Active);
        Frames(55);
        Assert.Equal(0f, sprite.Material.Color.A, 0.1f);
        // The camera is 9 units up, but with lockY the sign faces it horizontally.
        Assert.Equal(1f, sceneObject.Forward.X, 0.001f);
        Frames(45);
        Assert.Equal(0.9f, sprite.Material.Color.A, 0.1f);
        Frames(10);
        Assert.False(sceneObject.Exists());
    }

    private Vector3[] Follow(int frames) => [.. Enumerable.Range(0, frames).Select(_ =>
    {
        Frames(1);
        return sceneObject.Position;
    })];
}
