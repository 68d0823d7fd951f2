using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Directions on the ground as (x, z) vectors. Angles are in degrees, positive to the right.</summary>
internal static class YawMath
{
    public static Vector2 RightOf(Vector2 direction) => new(direction.Y, -direction.X);

    public static Vector2 Rotate(Vector2 direction, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * RotationMath.ToRadians);
        return direction * cos + RightOf(direction) * sin;
    }

    /// <summary>
    /// Returns the angle by which to turn from one direction to the other, from −180 to 180 degrees. Positive angles turn to the right.
    /// </summary>
    public static float AngleBetween(Vector2 from, Vector2 to) =>
        MathF.Atan2(Vector2.Dot(to, RightOf(from)), Vector2.Dot(to, from)) * RotationMath.ToDegrees;

    public static Quaternion ToRotation(Vector2 direction) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(direction.X, direction.Y));
}
