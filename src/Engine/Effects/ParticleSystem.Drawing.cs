/*
 * Turns each live particle into one quad for a viewpoint, leaving the particles themselves
 * unchanged. Size and colour are sampled by age, and particles simulated in local space are then
 * brought into the world. The quad's axes come last, from the viewpoint or the particle's own
 * rotation, unless stretching replaces them with its velocity.
 */
using System.Numerics;

namespace Engine;

public sealed partial class ParticleSystem
{
    public override bool IsEmpty => particles.Count == 0;

    public override void AddQuads(BillboardViewpoint viewpoint, QuadList quads)
    {
        var right = viewpoint.Right;
        var up = viewpoint.Up;
        var forward = viewpoint.Forward;
        var leavesBehind = SimulatesInWorld;
        foreach (ref readonly var particle in Particles)
        {
            var age = particle.Age;
            var half = particle.Size / 2f * SampleOverLife(SizeOverLife, age, float.Lerp);
            var color = SampleOverLife(ColorOverLife, age, Color.Lerp).ToRgba();
            var position = particle.Position;
            var velocity = particle.Velocity;
            if (!leavesBehind)
            {
                // World-space particles already received the object's transform in CreateParticle,
                // so applying it to them here would count it twice.
                position = Owner.ToWorld(position);
                velocity = Vector3.Transform(velocity, Owner.Rotation);
                half *= Owner.Scale.X;
            }
            if (MaxSizeDistance > 0f)
                half *= MathF.Min(1f, Vector3.Distance(position, viewpoint.Position) / MaxSizeDistance);
            var (across, along) = FacesCamera ? RotatedAxes(right, up, particle.Rotation.Z) : WorldAxes(particle.Rotation);
            // Stretching overrides the rotation. Without sideways movement relative to the view
            // the cross product is zero, so the axes above stay. At speed 5, a Stretch of 0.1
            // makes the quad 1.5 times as long.
            if (Stretch > 0f && Vector3.Cross(forward, velocity).Normalized() is var side && side != Vector3.Zero)
                (across, along) = (side, velocity.Normalized() * (1f + velocity.Length() * Stretch));
            quads.Add(position, across * half, along * half, color);
        }
    }

    private static (Vector3 Across, Vector3 Along) RotatedAxes(Vector3 right, Vector3 up, float degrees)
    {
        if (degrees == 0f)
            return (right, up);
        var (sin, cos) = MathF.SinCos(degrees * RotationMath.ToRadians);
        return (right * cos + up * sin, up * cos - right * sin);
    }

    private static (Vector3 Across, Vector3 Along) WorldAxes(Vector3 degrees)
    {
        var rotation = RotationMath.FromEuler(degrees);
        return (Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation));
    }

    /// <summary>
    /// Returns the value that a particle has at an age of 0 to 1, interpolated from values at equal intervals of its lifetime.
    /// </summary>
    private static T SampleOverLife<T>(T[] values, float age, Func<T, T, float, T> lerp)
    {
        if (values.Length == 1)
            return values[0];
        var position = Math.Clamp(age, 0f, 1f) * (values.Length - 1);
        // With three values, age 0.75 gives position 1.5: index 1, blended by 0.5. At age 1 the
        // cap keeps index + 1 inside the array, and the blend of 1 yields the last value.
        var index = Math.Min((int)position, values.Length - 2);
        return lerp(values[index], values[index + 1], position - index);
    }
}
