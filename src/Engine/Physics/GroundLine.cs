using System.Numerics;

namespace Engine;

/// <summary>A flat line that looks for the nearest capsule on its way.</summary>
internal struct GroundLine
{
    private readonly Vector3 from;
    private readonly Vector3 along;
    private float distance;
    private int nearest = -1;

    public GroundLine(Vector3 from, Vector3 to)
    {
        this.from = from;
        distance = Vector2.Distance(from.OnGround(), to.OnGround());
        along = distance > 0f ? (to - from) / distance : Vector3.Zero;
    }

    public void Meet(Circles circles)
    {
        if (circles.Cast(from.OnGround(), along.OnGround(), ref distance) is var found and >= 0)
            nearest = found;
    }

    public readonly bool TryHit(out RayHit hit)
    {
        var met = nearest < 0 ? null : Game.Current.Physics.Capsules[nearest];
        hit = met is null ? default : new RayHit(met, from + along * distance, distance);
        return met is not null;
    }
}
