using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Rotates new particles like their emitter. They keep that rotation while the emitter turns.</summary>
public sealed class FixRotation : Component
{
    private ParticleSystem? ps;

    /// <summary>Degrees added to the rotation, and the largest random deviation from it.</summary>
    public Vector3 rotation, randomize;

    protected override void OnFirstFrame() => ps = Owner.Get<ParticleSystem>();

    protected override void OnFrame()
    {
        if (ps is not { IsEmitting: true })
            return;
        (ps.InWorld, ps.FacesCamera) = (true, false);
        if (randomize == Vector3.Zero || ps.Particles.Length > 0)
            ps.StartRotation = Owner.EulerAngles + rotation + randomize * new Vector3(Chance(), Chance(), Chance());

        static float Chance() => RandomSource.Cosmetic.Range(-1f, 1f);
    }
}
