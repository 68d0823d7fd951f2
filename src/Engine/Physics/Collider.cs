using System.Numerics;

namespace Engine;

/// <summary>A shape that rays can hit. It follows its object's placement and lies on its object's layer.</summary>
public abstract class Collider : Component
{
    /// <summary>Where the ray enters the shape; false when it misses or starts inside.</summary>
    internal abstract bool Raycast(Ray ray, out float distance);

    protected internal override void OnEnabled() => Game.Current.Physics.Add(this);

    protected internal override void OnDisabled() => Game.Current.Physics.Remove(this);

    /// <summary>The ray as seen from the object, turned and moved but not scaled, so that distances stay as they are.</summary>
    private protected Ray ToObject(Ray ray)
    {
        var back = Quaternion.Conjugate(Owner.Rotation);
        return new Ray(
            Vector3.Transform(ray.Origin - Owner.Position, back),
            Vector3.Transform(ray.Direction, back));
    }
}
