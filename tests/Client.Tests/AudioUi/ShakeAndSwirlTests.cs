/*
 * Checks effects that change scene objects over time, by running single frames without a display
 * and reading the resulting positions, velocities or material values. Each test builds its own
 * objects, and the expected numbers depend on how many frames have run.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class ShakeAndSwirlTests : HeadlessGame
{
    [Fact]
    public void Camera_shakes_alternate_and_only_equal_or_stronger_ones_replace_them()
    {
        var camera = new SceneObject("camera");
        var shake = camera.Add<CameraShake>();
        // The later two shakes are weaker and must leave this one untouched, though they come
        // before the first frame.
        shake.Shake(9_030_000, 0f);
        shake.Shake(5_030_002, 90f);
        shake.Shake(3_030_009, 0f);
        // Both axes go into one number: a shift of 0.5 along Z gives 0.5, while the same shift
        // along X, as from the shake at 90 degrees, would give 5.
        var places = Enumerable.Range(0, 20).Select(_ =>
        {
            Frames(1);
            return MathF.Round(camera.Position.Z + 10f * camera.Position.X, 2);
        }).ToArray();
        Assert.Equal([0.5f, 0.5f, 0f, 0f, 0.5f], places[..5]);
        // One distinct value in the last ten frames means that the shake is over and the camera
        // rests.
        Assert.Single(places[10..].Distinct());
    }

    [Fact]
    public void Camera_shakes_keep_the_position_set_by_the_player()
    {
        var camera = new SceneObject("camera");
        camera.Add<Camera>();
        var (shake, field) = (camera.Add<CameraShake>(), camera.Add<FieldCamera>());
        field.JumpTo(new Vector3(5f, 0f, -3f), 60f);
        var position = camera.Position;
        // Seven rounds with different gaps let the replacement and the camera move fall into
        // different phases of a shake. An offset left behind in any of them would show as a
        // distance.
        for (var moment = 1; moment < 8; moment++)
        {
            // The second shake replaces this one, and is itself in progress when the camera is moved.
            shake.Shake(9_030_002, 45f);
            Frames(moment);
            shake.Shake(9_030_002, 0f);
            Frames(moment);
            field.JumpTo(new Vector3(5f, 0f, -3f), 60f);
            Frames(20);
            Assert.Equal(0f, Vector3.Distance(position, camera.Position), 0.001f);
        }
    }

    [Fact]
    public void Vortex_rotates_particles_and_keeps_their_axial_speed()
    {
        var source = new SceneObject("source");
        var system = (ParticleSystem)source.Add(new ParticleSystem { Bursts = [new ParticleBurst { Count = 1 }], InWorld = false });
        source.Add<Vortex>();
        Frames(1);
        system.Particles[0].Position = Vector3.UnitX;
        system.Particles[0].Velocity = new Vector3(5f, 0f, 2f);
        // With time at a standstill the particle stays at X = 1, so the result shows what the
        // vortex alone does to the velocity.
        Time.Scale = 0f;
        Game.Frame(0.02);
        // The outward speed of 5 is replaced by a turn around the Z axis, which at (1, 0, 0)
        // points along -Y; the 2 along the axis remains.
        Assert.Equal(new Vector3(0f, -1f, 2f), system.Particles[0].Velocity);
    }

    [Fact]
    public void Scrolling_materials_end_with_their_objects_life_time()
    {
        var flame = new SceneObject("flame");
        var renderer = flame.Add<MeshRenderer>();
        flame.Add(new BaseMaterial { life = 1.5f, UVSpeed = new Vector2(0f, 0.5f) });
        // Fifty frames are one second, and 0.5 per second gives 0.5. After thirty more, 1.6
        // seconds exceed the life of 1.5.
        Frames(50);
        Assert.Equal(0.5f, renderer.Material.TextureTransform.W, 0.02f);
        Frames(30);
        Assert.False(flame.Exists());
    }
}
