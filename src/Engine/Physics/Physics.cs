using System.Numerics;

namespace Engine;

/// <summary>Rays and lines against the colliders of the running game. A layer mask has one bit per layer; the nearest hit counts.</summary>
public sealed class Physics
{
    private readonly List<Collider> colliders = [];

    internal CapsuleLayers Capsules { get; } = new();

    public bool Cast(Ray ray, float length, int layerMask, out RayHit hit)
    {
        hit = default;
        var nearest = length;
        foreach (var collider in colliders)
        {
            if ((1 << collider.Owner.Layer & layerMask) == 0 || !collider.Raycast(ray, out var distance) || distance > nearest)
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
    /// Capsules are on the layer that they have now, and stand where they stood at this fixed step's first question about it.
    /// For a fan of lines see <see cref="NeighbourCapsules"/>.
    /// </summary>
    public bool CastOnGround(Vector3 from, Vector3 to, int layerMask, out RayHit hit)
    {
        var ray = new GroundRay(from, to);
        foreach (var layer in Capsules.InLayers(layerMask))
            ray.Test(layer.FindNear(from.ToGround(), to.ToGround()));
        return ray.TryHit(out hit);
    }

    internal void Add(Collider collider) => colliders.Add(collider);

    internal void Remove(Collider collider) => colliders.RemoveReference(collider);
}
