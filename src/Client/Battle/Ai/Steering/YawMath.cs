using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Directions on the ground, as x and z. Angles are in degrees, and positive to the right.</summary>
internal static class YawMath
{
    public static Vector2 RightOf(Vector2 direction) => new(direction.Y, -direction.X);

    public static Vector2 Rotate(Vector2 direction, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * EulerRotation.ToRadians);
        return direction * cos + RightOf(direction) * sin;
    }

    /// <summary>From −180 to 180.</summary>
    public static float AngleBetween(Vector2 from, Vector2 to) =>
        MathF.Atan2(Vector2.Dot(to, RightOf(from)), Vector2.Dot(to, from)) * EulerRotation.ToDegrees;

    public static Quaternion ToRotation(Vector2 direction) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(direction.X, direction.Y));
}
