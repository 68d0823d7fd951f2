using System.Numerics;

namespace Engine;

/// <summary>The nearest thing that a ray met.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance)
{
    public SceneObject Object => Collider.Owner;
}
