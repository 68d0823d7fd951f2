using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Places and directions as somebody sees them who stands upright on the ground.</summary>
public static class UprightFrame
{
    /// <summary>The direction on the ground of a heading in degrees; a positive turn is to the right.</summary>
    public static Vector3 Direction(float heading)
    {
        var (sin, cos) = MathF.SinCos(heading * EulerRotation.ToRadians);
        return new Vector3(sin, 0f, cos);
    }

    /// <summary>The point that lies x to the sender's right, y above him and z before him. His scale and tilt do not count.</summary>
    public static Vector3 Offset(SceneObject sender, Vector3 offset)
    {
        var forward = Direction(sender.EulerAngles.Y);
        var right = new Vector3(forward.Z, 0f, -forward.X);
        return sender.Position + right * offset.X + Vector3.UnitY * offset.Y + forward * offset.Z;
    }

    /// <summary>Where an effect unit starts from its sender.</summary>
    public static Vector3 SpawnPoint(SceneObject sender, BattleSkillInfo effect) =>
        Offset(sender, new Vector3(effect._senderPointX, effect._senderPointY, effect._senderPointZ));
}
