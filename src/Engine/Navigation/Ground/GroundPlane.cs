using System.Numerics;

namespace Engine;

/// <summary>The height of a sloping piece of ground: at zero, and how much it rises per unit of x and z.</summary>
internal readonly record struct GroundPlane(float AtZero, float PerX, float PerZ)
{
    public float HeightAt(Vector2 point) => AtZero + PerX * point.X + PerZ * point.Y;

    public Vector3 ToWorld(Vector2 point) => new(point.X, HeightAt(point), point.Y);
}
