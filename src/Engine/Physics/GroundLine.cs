using System.Numerics;

namespace Engine;

/// <summary>A flat line that looks for the nearest capsule on its way.</summary>
internal struct GroundLine
{
    private readonly Vector3 from;
    private readonly Vector3 along;
    private float distance;
    private CapsuleCollider? nearest;

    public GroundLine(Vector3 from, Vector3 to)
    {
        this.from = from;
        distance = Vector2.Distance(from.OnGround(), to.OnGround());
        along = distance > 0f ? (to - from) / distance : Vector3.Zero;
    }

    public void Meet(Circles<CapsuleCollider> circles)
    {
        if (circles.Cast(from.OnGround(), along.OnGround(), ref distance) is var found and >= 0)
            nearest = circles[found];
    }

    public readonly bool TryHit(out RayHit hit)
    {
        hit = nearest is null ? default : new RayHit(nearest, from + along * distance, distance);
        return nearest is not null;
    }
}
