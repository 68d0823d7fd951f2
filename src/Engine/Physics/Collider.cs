using System.Numerics;

namespace Engine;

/// <summary>Base of shapes that ray casts can hit. A collider has the transform and the layer of its object.</summary>
public abstract class Collider : Component
{
    /// <summary>Distance at which the ray enters the shape. False if it misses or starts inside.</summary>
    internal abstract bool Raycast(Ray ray, out float distance);

    protected internal override void OnEnabled() => Game.Current.Physics.Add(this);

    protected internal override void OnDisabled() => Game.Current.Physics.Remove(this);

    /// <summary>Converts a ray to the object's space without its scale, so that distances along the ray stay the same.</summary>
    private protected Ray ToObject(Ray ray)
    {
        var back = Quaternion.Conjugate(Owner.Rotation);
        return new Ray(
            Vector3.Transform(ray.Origin - Owner.Position, back),
            Vector3.Transform(ray.Direction, back));
    }
}
