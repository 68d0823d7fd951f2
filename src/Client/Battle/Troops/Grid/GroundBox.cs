using System.Numerics;

namespace GameHost;

/// <summary>A rectangle on the ground along the world's axes, its edges included.</summary>
internal readonly record struct GroundBox(Vector2 Min, Vector2 Max)
{
    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;
}
