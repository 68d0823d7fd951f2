using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Rotates the object's particles about an axis, all with the same angular speed. Their speed along the axis does not change.
/// </summary>
public sealed class Vortex : Component
{
    private ParticleSystem? particleSystem;

    public Vector3 direction = Vector3.UnitZ;
    public float strength = 1f;
    public bool useCurve;

    /// <summary>Multiplies the strength. Evaluated at a particle's age, from 0 to 1.</summary>
    public AnimationCurve vortexOverLifetime = new();

    protected override void OnFirstFrame() => particleSystem = Owner.Get<ParticleSystem>();

    protected override void OnLateFrame()
    {
        if (particleSystem is not { IsPlaying: true } || strength == 0f)
            return;
        var axis = direction.Normalized();
        foreach (ref var particle in particleSystem.Particles)
        {
            if (particle.Position == Vector3.Zero)
                continue;
            var speed = particle.Position.Length() * strength * (useCurve ? vortexOverLifetime.At(particle.Age) : 1f);
            particle.Velocity = Vector3.Cross(particle.Position, axis).Normalized() * speed + axis * Vector3.Dot(particle.Velocity, axis);
        }
    }
}
