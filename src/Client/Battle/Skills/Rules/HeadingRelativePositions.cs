using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Positions and directions relative to an object that is treated as standing upright.</summary>
public static class HeadingRelativePositions
{
    /// <summary>Returns the horizontal unit vector for a heading, which is given in degrees clockwise from the Z axis.</summary>
    public static Vector3 Direction(float heading)
    {
        var direction = RotationMath.GroundDirection(heading);
        return new Vector3(direction.X, 0f, direction.Y);
    }

    /// <summary>
    /// Returns the world position x to the right of the sender, y above and z in front of it. The sender's scale and tilt are ignored.
    /// </summary>
    public static Vector3 ToWorld(SceneObject sender, Vector3 offset)
    {
        var forward = Direction(sender.EulerAngles.Y);
        var right = new Vector3(forward.Z, 0f, -forward.X);
        return sender.Position + right * offset.X + Vector3.UnitY * offset.Y + forward * offset.Z;
    }

    /// <summary>
    /// Returns the world position of the point that an effect unit defines relative to its sender, such as the centre of its area.
    /// </summary>
    public static Vector3 SpawnPoint(SceneObject sender, BattleSkillInfo effect) =>
        ToWorld(sender, new Vector3(effect._senderPointX, effect._senderPointY, effect._senderPointZ));
}
