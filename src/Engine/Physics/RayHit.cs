using System.Numerics;

namespace Engine;

/// <summary>The nearest hit of a ray cast.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance)
{
    public SceneObject Object => Collider.Owner;
}
