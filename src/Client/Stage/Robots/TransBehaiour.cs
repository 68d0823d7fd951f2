using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Keeps the object's world rotation fixed, whatever its parent does.</summary>
public sealed class TransBehaiour : Component
{
    private Quaternion fixRotation = Quaternion.Identity;

    public void SetFixRotation(Vector3 rotateVec) => fixRotation = RotationMath.FromEuler(rotateVec);

    protected override void OnLateFrame() => Owner.Rotation = fixRotation;
}
