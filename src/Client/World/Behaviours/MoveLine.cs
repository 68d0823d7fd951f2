using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lays a <see cref="GroundDecal"/> as a band between two points, half a step wide, with its picture twice on each step.</summary>
public sealed class MoveLine : Component
{
    private const float Width = 0.5f;

    public Vector3 startPos, endPos;

    /// <summary>A line was set.</summary>
    public bool isMove;

    /// <summary>The band is level, at the height of its start.</summary>
    public void SetLine(Vector3 startPos, Vector3 endPos)
    {
        (this.startPos, this.endPos) = (startPos, endPos);
        var length = CalLineLong();
        Owner.LocalScale = new Vector3(Width, Width, length) / GroundDecal.SideLength;
        Owner.EulerAngles = new Vector3(0f, CalLineAngle(), 0f);
        Owner.Position = startPos + Owner.Forward * (length / 2f);
        if (Owner.Get<Renderer>()?.Material is { } material)
            material.TextureFrame = material.TextureFrame with { X = 1f, Y = length / Width };
        isMove = true;
    }

    public float CalLineLong() => Vector2.Distance(startPos.ToGround(), endPos.ToGround());

    /// <summary>The turn from north towards the end, from -90 up to 270 degrees; 0 for a line without length.</summary>
    public float CalLineAngle()
    {
        var direction = endPos - startPos;
        var yaw = MathF.Atan2(direction.X, direction.Z) * EulerRotation.ToDegrees;
        return direction is { X: < 0f, Z: < 0f } ? yaw + 360f : yaw;
    }
}
