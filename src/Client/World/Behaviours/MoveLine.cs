using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Stretches a <see cref="GroundDecal"/> into a band between two points, 0.5 units wide. Its texture repeats every 0.5 units.
/// </summary>
public sealed class MoveLine : Component
{
    private const float Width = 0.5f;

    public Vector3 startPos, endPos;

    /// <summary>Whether a line has been set.</summary>
    public bool isMove;

    /// <summary>The band is horizontal, at the height of its start.</summary>
    public void SetLine(Vector3 startPos, Vector3 endPos)
    {
        (this.startPos, this.endPos) = (startPos, endPos);
        var length = CalLineLong();
        Owner.LocalScale = new Vector3(Width, Width, length) / GroundDecal.SideLength;
        Owner.EulerAngles = new Vector3(0f, CalLineAngle(), 0f);
        Owner.Position = startPos + Owner.Forward * (length / 2f);
        if (Owner.Get<Renderer>()?.Material is { } material)
            material.TextureTransform = material.TextureTransform with { X = 1f, Y = length / Width };
        isMove = true;
    }

    public float CalLineLong() => Vector2.Distance(startPos.ToGround(), endPos.ToGround());

    /// <summary>Yaw from the start to the end in degrees, from -90 to 270; 0 for a line without length.</summary>
    public float CalLineAngle()
    {
        var direction = endPos - startPos;
        var yaw = MathF.Atan2(direction.X, direction.Z) * RotationMath.ToDegrees;
        return direction is { X: < 0f, Z: < 0f } ? yaw + 360f : yaw;
    }
}
