using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class MoverTests : HeadlessGame
{
    private readonly SceneObject thing;

    public MoverTests() => thing = new SceneObject("Thing");

    [Fact]
    public void A_march_keeps_to_real_time_and_arrives_once()
    {
        var (march, told) = (thing.Add<SlgSoldierMoveBehaviour>(), "");
        march.SetMoveCall(_ => told += "m");
        march.SetArriveCall(_ => told += "A");
        Time.Scale = 0.5f;
        march.InitTargetAndTime(Vector3.Zero, new Vector3(10f, 0f, 0f), 5f, bLookTarget: true);
        Game.Frame(2);
        Assert.Equal((4f, 2f), (thing.Position.X, march.GetMoveSpeed()));
        Assert.Equal(1f, thing.Forward.X, 0.001f);
        Game.Frame(3);
        Game.Frame(1);
        Assert.Equal("mmA", told);

        march.InitTargetAndSpeed(Vector3.One, 0f, bLookTarget: false);
        Game.Frame(100);
        Assert.Equal(10f, thing.Position.X);
        march.ForceArrive();
        march.ForceArrive();
        Assert.Equal(("mmAmmA", Vector3.One), (told, thing.Position));
    }

    [Fact]
    public void A_monster_walks_and_rests_within_a_square_around_where_it_was_put()
    {
        thing.Add<SlgMonsterMove>();
        var home = thing.Position = new Vector3(5f, 1f, -3f);
        var places = Follow(6000);
        var square = new Vector3(0.5001f, 0.0001f, 0.5001f);
        Assert.All(places, place => Assert.True(Vector3.LessThanOrEqualAll(Vector3.Abs(place - home), square)));
        var strides = places.Zip(places[1..], Vector3.Distance).ToArray();
        Assert.InRange(strides.Max(), 0.0039f, 0.0041f);
        Assert.InRange(strides.Count(stride => stride == 0f), 1000, 3500);
    }

    [Fact]
    public void A_monster_that_a_server_puts_beyond_all_maps_stands_still()
    {
        thing.Position = new Vector3(1e9f, 0f, 1e9f);
        thing.Add<SlgMonsterMove>();
        Assert.Single(Follow(600).Distinct());
    }

    [Theory]
    [InlineData(3f, 4f, 36.87f)]
    [InlineData(0f, -2f, 180f)]
    [InlineData(-2f, 0f, -90f)]
    [InlineData(-2f, -2f, 225f)]
    [InlineData(0f, 0f, 0f)]
    public void A_line_reaches_from_its_start_to_its_end(float x, float z, float yaw)
    {
        var (sheet, line) = (thing.Add<Sheet>(), thing.Add<MoveLine>());
        line.SetLine(new Vector3(0f, 5f, 0f), new Vector3(x, 0f, z));
        Assert.Equal(yaw, line.CalLineAngle(), 0.01f);
        Assert.Equal(0f, Vector3.Distance(new Vector3(x, 5f, z), thing.ToWorld(Vector3.UnitZ * 5f)), 0.001f);
        Assert.Equal(0f, Vector3.Distance(new Vector3(0f, 5f, 0f), thing.ToWorld(Vector3.UnitZ * -5f)), 0.001f);
        Assert.Equal(2f * new Vector2(x, z).Length(), sheet.Material.TextureFrame.Y, 0.001f);
    }

    [Fact]
    public void Decorations_bob_and_float_around_where_they_began()
    {
        thing.Add<AutoJump>();
        var bobbing = Follow(1500)[500..];
        Assert.InRange(bobbing.Min(p => p.Z), 0f, 0.1f);
        Assert.InRange(bobbing.Max(p => p.Z), 0.3f, 0.4f);

        Game.Objects.DestroyNow(thing.Get<AutoJump>());
        thing.Position = Vector3.UnitY;
        thing.Add<FloatMove>();
        Frames(5);
        thing.Position = new Vector3(7f, 9f, 0f);
        var floating = Follow(130);
        Assert.Equal((7f, 0.9, 1.1), (floating[^1].X, Math.Round(floating.Min(p => p.Y), 2), Math.Round(floating.Max(p => p.Y), 2)));
    }

    [Fact]
    public void A_sign_comes_late_blinks_faces_the_camera_and_goes()
    {
        new SceneObject("Camera") { Tag = "MainCamera", Position = new Vector3(5f, 9f, 0f) }.Add<Camera>();
        var sprite = thing.Add<SpriteRenderer>();
        thing.Add(new Delay { delayTime = 1f });
        thing.Add(new Destroy { lifetime = 3f });
        thing.Add(new LookAt { lockY = true });
        thing.Add<SlgSpriteFadeCtrl>();
        Frames(45);
        Assert.False(thing.Active);
        Frames(55);
        Assert.Equal(0f, sprite.Material.Color.A, 0.1f);
        Assert.Equal(1f, thing.Forward.X, 0.001f);
        Frames(45);
        Assert.Equal(0.9f, sprite.Material.Color.A, 0.1f);
        Frames(10);
        Assert.False(thing.Exists());
    }

    private Vector3[] Follow(int frames) => [.. Enumerable.Range(0, frames).Select(_ =>
    {
        Frames(1);
        return thing.Position;
    })];
}
