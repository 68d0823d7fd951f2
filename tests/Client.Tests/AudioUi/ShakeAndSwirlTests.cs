using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class ShakeAndSwirlTests : HeadlessGame
{
    [Fact]
    public void A_shake_jolts_to_and_fro_for_its_time_and_gives_way_only_to_one_as_strong()
    {
        var camera = new SceneObject("camera");
        var shake = camera.Add<CameraShake>();
        shake.Shake(9_030_000, 0f);
        shake.Shake(5_030_002, 90f);
        shake.Shake(3_030_009, 0f);
        var places = Enumerable.Range(0, 20).Select(_ =>
        {
            Frames(1);
            return MathF.Round(camera.Position.Z + 10f * camera.Position.X, 2);
        }).ToArray();
        Assert.Equal([0.5f, 0.5f, 0f, 0f, 0.5f], places[..5]);
        Assert.Single(places[10..].Distinct());
    }

    [Fact]
    public void Quakes_leave_the_camera_over_a_battle_where_the_player_has_put_it()
    {
        var camera = new SceneObject("camera");
        camera.Add<Camera>();
        var (shake, field) = (camera.Add<CameraShake>(), camera.Add<FieldCamera>());
        field.JumpTo(new Vector3(5f, 0f, -3f), 60f);
        var place = camera.Position;
        for (var moment = 1; moment < 8; moment++)
        {
            // The next one cuts it off, and is itself under way when the camera is moved.
            shake.Shake(9_030_002, 45f);
            Frames(moment);
            shake.Shake(9_030_002, 0f);
            Frames(moment);
            field.JumpTo(new Vector3(5f, 0f, -3f), 60f);
            Frames(20);
            Assert.Equal(0f, Vector3.Distance(place, camera.Position), 0.001f);
        }
    }

    [Fact]
    public void A_vortex_turns_particles_about_its_axis_and_leaves_them_their_speed_along_it()
    {
        var source = new SceneObject("source");
        var system = (ParticleSystem)source.Add(new ParticleSystem { Bursts = [new ParticleBurst { Count = 1 }], InWorld = false });
        source.Add<Vortex>();
        Frames(1);
        (system.Particles[0].Position, system.Particles[0].Velocity, Time.Scale) = (Vector3.UnitX, new Vector3(5f, 0f, 2f), 0f);
        Game.Frame(0.02);
        Assert.Equal(new Vector3(0f, -1f, 2f), system.Particles[0].Velocity);
    }

    [Fact]
    public void A_material_slides_and_its_object_goes_after_its_life()
    {
        var flame = new SceneObject("flame");
        var renderer = flame.Add<MeshRenderer>();
        flame.Add(new BaseMaterial { life = 1.5f, UVSpeed = new Vector2(0f, 0.5f) });
        Frames(50);
        Assert.Equal(0.5f, renderer.Material.TextureFrame.W, 0.02f);
        Frames(30);
        Assert.False(flame.Exists());
    }
}
