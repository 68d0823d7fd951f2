/*
 * Checks particles, trails and lightning by stepping the game and reading the particles or quads
 * they yield. The effects hang on one scene object at height 5, so moving, scaling or layering
 * that object acts on whatever Add has attached. Run advances whole fixed steps, and Draw collects
 * a renderer's vertices, four per quad, into an array that can be compared with a later one.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class EffectTests : IDisposable
{
    private readonly Game game = new();
    private readonly SceneObject effect = new("effect") { LocalPosition = new Vector3(0f, 5f, 0f) };
    private readonly Camera camera = new SceneObject("camera").Add<Camera>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Particles_spawn_move_and_expire_and_are_accessible()
    {
        var burst = Add(new ParticleSystem
        {
            Bursts = [new ParticleBurst { At = 0.1f, Count = 8 }],
            Duration = 0.2f,
            Life = new Vector2(0.5f),
            Gravity = 10f
        });
        var steady = Add(new ParticleSystem { Rate = 100f, Loops = true, PlaysAtOnce = false, Capacity = 20 });
        Run(0.08f);
        Assert.Equal((0, false), (burst.Particles.Length, steady.IsPlaying));
        Run(0.04f);
        Assert.Equal(8, burst.Particles.Length);
        // By reference, so that the change reaches the live particles; from here on gravity alone
        // moves them.
        foreach (ref var particle in burst.Particles)
            particle.Velocity = Vector3.Zero;
        Run(0.3f);
        Assert.False(burst.IsEmitting);
        // 0.3 s of fall under gravity 10 is 0.5 * 10 * 0.09 = 0.45, close to the 0.5 expected.
        Assert.All(burst.Particles.ToArray(), p => Assert.Equal(5f - 0.5f, p.Position.Y, 0.2f));
        Run(0.3f);
        Assert.False(burst.IsPlaying);

        // Starts the steady system as well, which has not played so far: both share one object.
        burst.Play();
        Run(1f);
        // One second at a rate of 100 would emit far more than the 20 that Capacity allows.
        Assert.Equal(20, steady.Particles.Length);
        burst.Stop();
        Assert.True(steady.IsPlaying);
        burst.Rewind();
        Assert.False(steady.IsPlaying);
    }

    [Fact]
    public void Local_particles_follow_their_object_and_world_particles_stay()
    {
        var (follows, stays) = (Add(Single(inWorld: false)), Add(Single(inWorld: true)));
        Run(0.02f);
        effect.LocalPosition = new Vector3(7f, 5f, 0f);
        Run(0.02f);
        Assert.Equal((7f, 0f), (CentreOf(follows).X, CentreOf(stays).X));

        static ParticleSystem Single(bool inWorld) =>
            new() { Bursts = [new ParticleBurst { Count = 1 }], Speed = Vector2.Zero, InWorld = inWorld };
    }

    [Fact]
    public void Particles_of_interface_models_scale_with_the_model()
    {
        effect.EulerAngles = new Vector3(-90f, 0f, 0f);
        var inScene = Way();
        (effect.Layer, effect.LocalScale) = (UiModelView.Layer, new Vector3(100f));
        // Speed and gravity must both grow with the scale, or the two ways would differ.
        Assert.InRange(Vector3.Distance(inScene * 100f, Way()), 0f, 0.1f);

        Vector3 Way()
        {
            var spark = Add(
                new ParticleSystem { Bursts = [new ParticleBurst { Count = 1 }], Source = EmitterShape.Cone, Angle = 0f, Gravity = 9f });
            Run(0.5f);
            return CentreOf(spark) - effect.Position;
        }
    }

    [Fact]
    public void Trails_follow_their_object_and_clear_when_disabled()
    {
        var trailRenderer = Add(new TrailRenderer { Seconds = 0.1f, Edge = Vector3.UnitY });
        for (var i = 0; i < 20; i++)
        {
            effect.LocalPosition += Vector3.UnitX;
            game.Frame(0.02);
        }
        var quads = Draw(trailRenderer);
        // A trail keeps 0.1 s and a frame takes 0.02 s, so about five of the twenty segments
        // remain.
        Assert.InRange(quads.Length, 4 * 4, 4 * 6);
        Assert.Equal(effect.Position, quads[^1].Position);
        trailRenderer.Enabled = false;
        trailRenderer.Enabled = true;
        Assert.Empty(Draw(trailRenderer));
    }

    [Fact]
    public void Lightning_connects_its_ends_and_freezes_while_paused()
    {
        var line = Add(new LightningLine { End = new Vector3(10f, 0f, 0f), Displacement = 2f, Detail = 0.4f });
        Run(0.02f);
        var before = Draw(line);
        Assert.Equal(8 * 4, before.Length);
        // Corners lie beside the line's centre, so the last one may miss the end by up to the
        // width.
        Assert.InRange(Vector3.Distance(new Vector3(10f, 0f, 0f), before[^1].Position), 0f, line.Width);
        Time.Scale = 0f;
        game.Frame(0.02);
        Assert.Equal(before, Draw(line));
    }

    private T Add<T>(T component) where T : Component => (T)effect.Add(component);

    private EffectQuadVertex[] Draw(EffectQuadRendererBase renderer)
    {
        var quads = new QuadList();
        renderer.AddQuads(camera, quads);
        return [.. quads.Vertices];
    }

    /// <summary>
    /// Dividing by the four corners of one quad gives the centre just for renderers that show a
    /// single particle.
    /// </summary>
    private Vector3 CentreOf(EffectQuadRendererBase renderer) => Draw(renderer).Aggregate(Vector3.Zero, (sum, v) => sum + v.Position) / 4f;

    /// <summary>
    /// Rounds because the division is inexact: a cast alone would drop a step whenever the quotient
    /// fell just short.
    /// </summary>
    private void Run(float seconds) => game.RunSteps((int)MathF.Round(seconds / 0.02f));
}
