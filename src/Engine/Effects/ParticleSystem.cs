using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Emits particles and moves them. Whatever it does is for the eye only: it never uses the random numbers of the game.</summary>
public sealed partial class ParticleSystem : QuadRenderer
{
    private readonly List<Particle> particles = [];
    private float time;
    private float owed;

    /// <summary>Still emits, or has particles that live.</summary>
    public bool IsPlaying => IsEmitting || particles.Count > 0;

    public bool IsEmitting { get; private set; }

    /// <summary>The particles that live, to be read and changed in place until the next frame.</summary>
    public Span<Particle> Particles => CollectionsMarshal.AsSpan(particles);

    /// <summary>A model of the interface has no world around it: its particles go with its place on the screen and with its size.</summary>
    private bool LeavesBehind => InWorld && Owner.Layer != UiModel.Layer;

    /// <summary>Starts it from the beginning or lets it go on; those on the objects below do the same.</summary>
    public void Play() => TellFamily(Owner, static system =>
    {
        if (!system.IsEmitting)
            (system.time, system.owed) = (0f, 0f);
        system.IsEmitting = true;
    });

    /// <summary>Emits no more; what lives goes on to its end.</summary>
    public void Stop() => TellFamily(Owner, static system => system.IsEmitting = false);

    /// <summary>Removes all particles.</summary>
    public void Clear() => TellFamily(Owner, static system => system.particles.Clear());

    /// <summary>Goes back to the start without a particle, and does not emit.</summary>
    public void Rewind()
    {
        Stop();
        Clear();
    }

    /// <summary>Room for two rounds: the particles of one may still live when the next begins.</summary>
    protected internal override void OnCreate() =>
        particles.Capacity = Math.Min(Capacity, 2 * (Bursts.Sum(static burst => burst.Count) + (int)(Rate * Life.Y) + 1));

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysAtOnce)
            (IsEmitting, time, owed) = (true, 0f, 0f);
    }

    internal override void OnEffects()
    {
        if (!IsPlaying)
            return;
        var passed = InRealTime ? Time.RealDelta : Time.Delta;
        Move(passed);
        if (IsEmitting)
            Emit(passed);
    }

    private static void TellFamily(SceneObject head, Action<ParticleSystem> tell)
    {
        for (var i = 0; i < head.Components.Count; i++)
            if (head.Components[i] is ParticleSystem system)
                tell(system);
        for (var i = 0; i < head.Children.Count; i++)
            TellFamily(head.Children[i], tell);
    }

    private void Move(float passed)
    {
        var kept = 0;
        var keptSpeed = MathF.Pow(1f - Drag, passed);
        var down = InWorld && !LeavesBehind ? Vector3.Transform(-Vector3.UnitY, Quaternion.Inverse(Owner.Rotation)) : -Vector3.UnitY;
        var fall = down * (Gravity * passed);
        var live = Particles;
        for (var i = 0; i < live.Length; i++)
        {
            ref var particle = ref live[i];
            particle.Life -= passed;
            if (particle.Life <= 0f)
                continue;
            particle.Velocity *= keptSpeed;
            particle.Velocity += fall;
            particle.Position += particle.Velocity * passed;
            particle.Rotation.Z += particle.Spin * passed;
            live[kept++] = particle;
        }
        particles.RemoveRange(kept, particles.Count - kept);
    }

    private void Emit(float passed)
    {
        var (from, to) = (time - Delay, time + passed - Delay);
        time += passed;
        if (to <= 0f)
            return;
        owed += Rate * Math.Min(passed, to);
        foreach (var burst in Bursts)
            if (burst.At >= from && burst.At < to)
                owed += burst.Count;
        for (; owed >= 1f; owed--)
            if (particles.Count < Capacity)
                particles.Add(Make());
        if (to < Duration)
            return;
        IsEmitting = Loops;
        time = Delay;
    }

    private Particle Make()
    {
        var (offset, direction) = Begin();
        var life = Between(Life);
        var particle = new Particle
        {
            Position = offset,
            Velocity = direction * Between(Speed),
            Rotation = StartRotation + new Vector3(0f, 0f, AtAnyAngle ? RandomSource.Looks.Range(0f, 360f) : 0f),
            Spin = Between(Spin),
            Size = Between(Size),
            Life = life,
            StartLife = life,
        };
        if (!LeavesBehind)
            return particle;
        particle.Position = Owner.ToWorld(offset);
        particle.Velocity = Vector3.Transform(particle.Velocity, Owner.Rotation);
        particle.Size *= Owner.Scale.X;
        return particle;
    }

    private (Vector3 Offset, Vector3 Direction) Begin()
    {
        var around = RandomSource.Looks.Range(0f, MathF.Tau);
        var (sin, cos) = MathF.SinCos(around);
        switch (Source)
        {
            case ParticleSource.Ring:
                var outwards = new Vector3(cos, 0f, sin);
                return (outwards * Radius, outwards);
            case ParticleSource.Cone:
                var share = MathF.Sqrt(RandomSource.Looks.Unit());
                var across = new Vector3(cos, sin, 0f) * share;
                return (across * Radius, (Vector3.UnitZ + across * MathF.Tan(Angle * Angles.ToRadians)).Normalized());
            default:
                var height = RandomSource.Looks.Range(-1f, 1f);
                var flat = MathF.Sqrt(1f - height * height);
                var direction = new Vector3(cos * flat, height, sin * flat);
                return (direction * Radius * RandomSource.Looks.Unit(), direction);
        }
    }

    private static float Between(Vector2 limits) => limits.X == limits.Y ? limits.X : RandomSource.Looks.Range(limits.X, limits.Y);
}
