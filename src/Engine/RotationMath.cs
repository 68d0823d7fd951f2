using System.Numerics;

namespace Engine;

/// <summary>
/// Conversions between quaternions and Euler angles in degrees, applied about z, then x, then y. Positive angles about y turn right.
/// </summary>
public static class RotationMath
{
    public const float ToRadians = MathF.PI / 180f;
    public const float ToDegrees = 180f / MathF.PI;

    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Converts a rotation to Euler angles in degrees, each from 0 up to but not including 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinX = 2f * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinX) > 0.999999f)
        {
            var y = 2f * MathF.Atan2(q.Y, q.W) * ToDegrees;
            return new Vector3(Wrap(MathF.CopySign(90f, sinX)), Wrap(y), 0f);
        }
        return new Vector3(
            Wrap(MathF.Asin(sinX) * ToDegrees),
            Wrap(MathF.Atan2(2f * (q.X * q.Z + q.W * q.Y), 1f - 2f * (q.X * q.X + q.Y * q.Y)) * ToDegrees),
            Wrap(MathF.Atan2(2f * (q.X * q.Y + q.W * q.Z), 1f - 2f * (q.X * q.X + q.Z * q.Z)) * ToDegrees));
    }

    /// <summary>The rotation whose forward axis points along <paramref name="direction"/>; the identity for a zero vector.</summary>
    public static Quaternion LookRotation(Vector3 direction)
    {
        var flat = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        return flat == 0f && direction.Y == 0f
            ? Quaternion.Identity
            : Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, flat), 0f);
    }

    /// <summary>Angle between two rotations, from 0 to 180 degrees.</summary>
    public static float AngleBetween(Quaternion a, Quaternion b) =>
        2f * MathF.Acos(Math.Min(1f, MathF.Abs(Quaternion.Dot(a, b)))) * ToDegrees;

    /// <summary>Brings an angle into the range from 0 up to but not including 360.</summary>
    public static float Wrap(float degrees)
    {
        var rest = degrees % 360f;
        return rest < 0f ? rest + 360f : rest;
    }

    /// <summary>The vector with length 1; zero for a vector that is (almost) zero.</summary>
    public static Vector3 Normalized(this Vector3 vector)
    {
        var length = vector.Length();
        return length > 1e-5f ? vector / length : Vector3.Zero;
    }

    /// <summary>Returns the horizontal unit vector (x, z) for a heading, which is given in degrees clockwise from the z axis.</summary>
    public static Vector2 GroundDirection(float heading)
    {
        var (sin, cos) = MathF.SinCos(heading * ToRadians);
        return new Vector2(sin, cos);
    }

    /// <summary>Projects a point onto the horizontal plane: returns its x and z coordinates.</summary>
    public static Vector2 ToGround(this Vector3 point) => new(point.X, point.Z);
}
