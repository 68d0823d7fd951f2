/*
 * Casts rays against a box that scales with its object.
 */
using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 Centre { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    internal override bool Raycast(Ray ray, out float distance)
    {
        var scale = Vector3.Abs(Owner.Scale);
        // A negative scale mirrors the centre, but must not swap the box's corners.
        var (centre, half) = (Centre * Owner.Scale, Size * scale / 2f);
        return ToObject(ray).CrossesBox(centre - half, centre + half, out distance, out _) && distance >= 0f;
    }
}
