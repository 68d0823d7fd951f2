using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Makes new particles stand as their emitter stands at that moment, and stay so while it turns on.</summary>
public sealed class FixRotation : Component
{
    private ParticleSystem? ps;

    /// <summary>Degrees that are added, and up to how many more or less by chance.</summary>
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
