using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A bent path: the flyer heads past its goal by an angle that shrinks with the distance left.</summary>
internal static class ArcSteering
{
    /// <summary>Nearer than this, a flyer has arrived.</summary>
    public const float ArriveDistance = 0.5f;

    private const float MaxAngle = 30f;

    /// <param name="axis">The flyer's own axis about which it is turned: x bends the path upwards, y sideways.</param>
    public static void Step(SceneObject flyer, Vector3 goal, float fullDistance, float angle, Vector3 axis, float length)
    {
        var direction = goal - flyer.Position;
        var left = fullDistance > 0f ? Math.Min(1f, direction.Length() / fullDistance) : 1f;
        var bend = Math.Clamp(-left * angle, -MaxAngle, MaxAngle);
        flyer.Rotation = EulerRotation.LookRotation(direction) * Quaternion.CreateFromAxisAngle(axis, bend * EulerRotation.ToRadians);
        flyer.Position += flyer.Forward * length;
    }
}
