using System.Numerics;

namespace Engine;

/// <summary>Transform of a node relative to its parent.</summary>
public readonly record struct NodeTransform(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static NodeTransform Lerp(in NodeTransform a, in NodeTransform b, float t) => new(
        Vector3.Lerp(a.Position, b.Position, t), Quaternion.Lerp(a.Rotation, b.Rotation, t), Vector3.Lerp(a.Scale, b.Scale, t));
}
