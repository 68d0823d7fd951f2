using System.Numerics;

namespace Engine;

/// <summary>
/// Ray casts against the colliders of the running game. A layer mask has one bit per layer. Casts return the nearest hit.
/// </summary>
public sealed class Physics
{
    private readonly List<Collider> colliders = [];

    internal CapsulesByLayer Capsules { get; } = new();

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
    /// Finds the first capsule that a horizontal line hits, whatever the height of both: a fast test for marching soldiers. Returns false
    /// if there is none. It uses each capsule's current layer, and its position at the first such test of the layer in this fixed step. For
    /// several lines from one point see <see cref="NearbyCapsuleRaycaster"/>.
    /// </summary>
    public bool CastOnGround(Vector3 from, Vector3 to, int layerMask, out RayHit hit)
    {
        var raycast = new NearestCapsuleRaycast(from, to);
        foreach (var layer in Capsules.InLayers(layerMask))
            raycast.Test(layer.FindNear(from.ToGround(), to.ToGround()));
        return raycast.TryHit(out hit);
    }

    internal void Add(Collider collider) => colliders.Add(collider);

    internal void Remove(Collider collider) => colliders.RemoveReference(collider);
}
