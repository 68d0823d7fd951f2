using System.Numerics;

namespace Engine;

/// <summary>A sloping plane: its height at the origin of x and z, and its rise per unit of each.</summary>
internal readonly record struct NavRectPlaneEquation(float AtZero, float PerX, float PerZ)
{
    public float HeightAt(Vector2 point) => AtZero + PerX * point.X + PerZ * point.Y;

    public Vector3 ToWorld(Vector2 point) => new(point.X, HeightAt(point), point.Y);
}
