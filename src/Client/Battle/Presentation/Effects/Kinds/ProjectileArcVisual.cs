using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Lets the look of a shot rise above its carrier and come down with it. The rules fly nearly straight, which from afar is lost
/// among the soldiers; where and when the shot arrives stays as they say.
/// </summary>
public sealed class ProjectileArcVisual : Component
{
    /// <summary>How high it rises in the middle of its way, as a share of the whole way.</summary>
    public float Height = 0.2f;

    protected override void OnFrame()
    {
        if (Owner.Parent?.Get<CProjectile>()?.Progress is not var (done, length))
            return;
        Owner.LocalPosition = Vector3.UnitY * (4f * Height * length * done * (1f - done));
        Owner.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.Atan(4f * Height * (1f - 2f * done)));
    }
}
