using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Moves the visible part of a projectile along an arc. The projectile itself flies nearly straight, which is hard to see between soldiers
/// from afar. Where and when it hits does not change.
/// </summary>
public sealed class ProjectileArcVisual : Component
{
    /// <summary>Height of the arc, as a fraction of the flight's length.</summary>
    public float Height = 0.2f;

    protected override void OnFrame()
    {
        if (Owner.Parent?.Get<CProjectile>()?.Progress is not var (done, length))
            return;
        Owner.LocalPosition = Vector3.UnitY * (4f * Height * length * done * (1f - done));
        Owner.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.Atan(4f * Height * (1f - 2f * done)));
    }
}
