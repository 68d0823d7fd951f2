using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves a projectile on a curve: it heads past its goal by an angle that shrinks with the remaining distance.</summary>
internal static class ProjectileArcSteering
{
    /// <summary>A projectile closer than this to its goal has arrived.</summary>
    public const float ArriveDistance = 0.5f;

    private const float MaxAngle = 30f;

    /// <param name="axis">The projectile's local axis about which it turns: X bends the path upwards, Y sideways.</param>
    public static void Step(SceneObject flyer, Vector3 goal, float fullDistance, float angle, Vector3 axis, float length)
    {
        var direction = goal - flyer.Position;
        var left = fullDistance > 0f ? Math.Min(1f, direction.Length() / fullDistance) : 1f;
        var bend = Math.Clamp(-left * angle, -MaxAngle, MaxAngle);
        flyer.Rotation = RotationMath.LookRotation(direction) * Quaternion.CreateFromAxisAngle(axis, bend * RotationMath.ToRadians);
        flyer.Position += flyer.Forward * length;
    }
}
