using System.Numerics;

namespace GameHost;

/// <summary>An axis-aligned rectangle on the ground, including its edges.</summary>
internal readonly record struct GroundRect(Vector2 Min, Vector2 Max)
{
    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;
}
