using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Keeps its object turned one way in the world, however the parent turns.</summary>
public sealed class TransBehaiour : Component
{
    private Quaternion fixRotation = Quaternion.Identity;

    public void SetFixRotation(Vector3 rotateVec) => fixRotation = EulerRotation.FromEuler(rotateVec);

    protected override void OnLateFrame() => Owner.Rotation = fixRotation;
}
