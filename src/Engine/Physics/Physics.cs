using System.Numerics;

namespace Engine;

/// <summary>Rays and lines against the colliders of the running game. A layer mask has one bit per layer; the nearest hit counts.</summary>
public sealed class Physics
{
    private readonly List<Collider> colliders = [];
    private readonly CircleGrid circles = new();
    private readonly List<CapsuleCollider> standing = [];
    private (long Frame, long Step) sorted;

    public bool Cast(Ray ray, float length, int layerMask, out RayHit hit)
    {
        hit = default;
        var nearest = length;
        foreach (var collider in colliders)
        {
            if ((1 << collider.Owner.Layer & layerMask) == 0 || !collider.Meets(ray, out var distance) || distance > nearest)
                continue;
            nearest = distance;
            hit = new RayHit(collider, ray.At(distance), distance);
        }
        return hit.Collider is not null;
    }

    public bool CastLine(Vector3 from, Vector3 to, int layerMask, out RayHit hit) =>
        Cast(new Ray(from, (to - from).Normalized()), Vector3.Distance(from, to), layerMask, out hit);

    /// <summary>
    /// The quick question of marching soldiers: does a flat line meet the circle under a capsule, whatever its height?
    /// All that ask within one fixed step see the capsules as they were at the first question of it.
    /// </summary>
    public bool CastOnGround(Vector3 from, Vector3 to, int layerMask, out RayHit hit)
    {
        SortCapsules();
        var (start, end) = (from.OnGround(), to.OnGround());
        var found = circles.Cast(start, end, layerMask, out var distance);
        var share = found < 0 ? 0f : distance / Vector2.Distance(start, end);
        hit = found < 0 ? default : new RayHit(standing[found], Vector3.Lerp(from, to, share), distance);
        return found >= 0;
    }

    internal void Add(Collider collider)
    {
        colliders.Add(collider);
        sorted = default;
    }

    internal void Remove(Collider collider)
    {
        colliders.Remove(collider);
        sorted = default;
    }

    private void SortCapsules()
    {
        if (sorted == (Time.Frames, Time.Steps + 1))
            return;
        sorted = (Time.Frames, Time.Steps + 1);
        circles.Clear();
        standing.Clear();
        foreach (var collider in colliders)
        {
            if (collider is not CapsuleCollider capsule)
                continue;
            standing.Add(capsule);
            circles.Add(capsule.Owner.ToWorld(capsule.Centre), capsule.WorldRadius, 1 << capsule.Owner.Layer);
        }
        circles.Sort();
    }
}
