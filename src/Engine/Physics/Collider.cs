using System.Numerics;

namespace Engine;

/// <summary>Base of shapes that ray casts can hit. A collider has the transform and the layer of its object.</summary>
public abstract class Collider : Component
{
    /// <summary>
    /// Whether a ray hits the shape from outside. <paramref name="distance"/> is how far from its origin the ray enters. A ray that starts
    /// inside does not hit.
    /// </summary>
    internal abstract bool Raycast(Ray ray, out float distance);

    protected internal override void OnEnabled() => Game.Current.Physics.Add(this);

    protected internal override void OnDisabled() => Game.Current.Physics.Remove(this);

    /// <summary>
    /// Converts a ray from world space to the position and rotation of the object. The object's scale is not applied, so that distances
    /// along the ray stay the same.
    /// </summary>
    private protected Ray ToObject(Ray ray)
    {
        var back = Quaternion.Conjugate(Owner.Rotation);
        return new Ray(
            Vector3.Transform(ray.Origin - Owner.Position, back),
            Vector3.Transform(ray.Direction, back));
    }
}
