using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Emits and moves particles. Purely visual: it never uses the game's random numbers.</summary>
public sealed partial class ParticleSystem : EffectQuadRendererBase
{
    private readonly List<Particle> particles = [];
    private float time;
    private float emissionDebt;

    /// <summary>Whether the system emits or still has live particles.</summary>
    public bool IsPlaying => IsEmitting || particles.Count > 0;

    public bool IsEmitting { get; private set; }

    /// <summary>All live particles. The caller may change them in place, but must not keep the span beyond the current frame.</summary>
    public Span<Particle> Particles => CollectionsMarshal.AsSpan(particles);

    /// <summary>
    /// Whether particles are simulated in world space, so that they stay in place when the object moves. Always false for a model in the
    /// interface, as there is no world around it.
    /// </summary>
    private bool SimulatesInWorld => InWorld && Owner.Layer != UiModelView.Layer;

    /// <summary>
    /// Starts the emission, or lets it continue if it is running. Applies to all particle systems in the object's subtree.
    /// </summary>
    public void Play() => ForEachInHierarchy(Owner, static system =>
    {
        if (!system.IsEmitting)
            (system.time, system.emissionDebt) = (0f, 0f);
        system.IsEmitting = true;
    });

    /// <summary>
    /// Stops the emission of all particle systems on the object and its descendants. Live particles remain until the end of their lifetime.
    /// </summary>
    public void Stop() => ForEachInHierarchy(Owner, static system => system.IsEmitting = false);

    /// <summary>Removes all particles in the subtree.</summary>
    public void Clear() => ForEachInHierarchy(Owner, static system => system.particles.Clear());

    /// <summary>
    /// Stops the emission of all particle systems on the object and its descendants, and removes their particles at once.
    /// </summary>
    public void Rewind()
    {
        Stop();
        Clear();
    }

    /// <summary>
    /// Reserves memory for twice the particles that all bursts and the longest lifetime yield, as
    /// old ones may still live when the emission repeats, but for at most <see cref="Capacity"/>.
    /// </summary>
    protected internal override void OnCreate() =>
        particles.Capacity = Math.Min(Capacity, 2 * (Bursts.Sum(static burst => burst.Count) + (int)(Rate * Life.Y) + 1));

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysAtOnce)
        {
            IsEmitting = true;
            time = 0f;
            emissionDebt = 0f;
        }
    }

    internal override void OnEffects()
    {
        if (!IsPlaying)
            return;
        var elapsed = InRealTime ? Time.RealDelta : Time.Delta;
        Move(elapsed);
        if (IsEmitting)
            Emit(elapsed);
    }

    private static void ForEachInHierarchy(SceneObject head, Action<ParticleSystem> action)
    {
        for (var i = 0; i < head.Components.Count; i++)
            if (head.Components[i] is ParticleSystem system)
                action(system);
        for (var i = 0; i < head.Children.Count; i++)
            ForEachInHierarchy(head.Children[i], action);
    }

    private void Move(float elapsed)
    {
        var kept = 0;
        var keptSpeed = MathF.Pow(1f - Drag, elapsed);
        var down = InWorld && !SimulatesInWorld ? Vector3.Transform(-Vector3.UnitY, Quaternion.Inverse(Owner.Rotation)) : -Vector3.UnitY;
        var fall = down * (Gravity * elapsed);
        var live = Particles;
        for (var i = 0; i < live.Length; i++)
        {
            ref var particle = ref live[i];
            particle.Life -= elapsed;
            if (particle.Life <= 0f)
                continue;
            particle.Velocity *= keptSpeed;
            particle.Velocity += fall;
            particle.Position += particle.Velocity * elapsed;
            particle.Rotation.Z += particle.Spin * elapsed;
            live[kept++] = particle;
        }
        particles.RemoveRange(kept, particles.Count - kept);
    }

    private void Emit(float seconds)
    {
        var (from, to) = (time - Delay, time + seconds - Delay);
        time += seconds;
        if (to <= 0f)
            return;
        emissionDebt += Rate * Math.Min(seconds, to);
        foreach (var burst in Bursts)
            if (burst.At >= from && burst.At < to)
                emissionDebt += burst.Count;
        for (; emissionDebt >= 1f; emissionDebt--)
            if (particles.Count < Capacity)
                particles.Add(CreateParticle());
        if (to < Duration)
            return;
        IsEmitting = Loops;
        time = Delay;
    }

    private Particle CreateParticle()
    {
        var (offset, direction) = EmitterPoint();
        var life = RandomBetween(Life);
        var particle = new Particle
        {
            Position = offset,
            Velocity = direction * RandomBetween(Speed),
            Rotation = StartRotation + new Vector3(0f, 0f, AtAnyAngle ? RandomSource.Cosmetic.Range(0f, 360f) : 0f),
            Spin = RandomBetween(Spin),
            Size = RandomBetween(Size),
            Life = life,
            StartLife = life,
        };
        if (!SimulatesInWorld)
            return particle;
        particle.Position = Owner.ToWorld(offset);
        particle.Velocity = Vector3.Transform(particle.Velocity, Owner.Rotation);
        particle.Size *= Owner.Scale.X;
        return particle;
    }

    private (Vector3 Offset, Vector3 Direction) EmitterPoint()
    {
        var around = RandomSource.Cosmetic.Range(0f, MathF.Tau);
        var (sin, cos) = MathF.SinCos(around);
        switch (Source)
        {
            case EmitterShape.Ring:
                var outwards = new Vector3(cos, 0f, sin);
                return (outwards * Radius, outwards);
            case EmitterShape.Cone:
                var fraction = MathF.Sqrt(RandomSource.Cosmetic.NextFraction());
                var across = new Vector3(cos, sin, 0f) * fraction;
                return (across * Radius, (Vector3.UnitZ + across * MathF.Tan(Angle * RotationMath.ToRadians)).Normalized());
            default:
                var height = RandomSource.Cosmetic.Range(-1f, 1f);
                var flat = MathF.Sqrt(1f - height * height);
                var direction = new Vector3(cos * flat, height, sin * flat);
                return (direction * Radius * RandomSource.Cosmetic.NextFraction(), direction);
        }
    }

    private static float RandomBetween(Vector2 limits) => limits.X == limits.Y ? limits.X : RandomSource.Cosmetic.Range(limits.X, limits.Y);
}
