using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Keeps its object turned one way in the world, however the parent turns.</summary>
public sealed class TransBehaiour : Component
{
    private Quaternion m_fixRotation = Quaternion.Identity;

    public void SetFixRotation(Vector3 rotateVec) => m_fixRotation = Angles.FromEuler(rotateVec);

    protected override void OnLateFrame() => Owner.Rotation = m_fixRotation;
}
