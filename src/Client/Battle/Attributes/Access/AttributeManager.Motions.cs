using System.Numerics;

namespace GameHost;

/// <summary>State of the unit's <see cref="ForcedMovement"/>.</summary>
public sealed partial class AttributeManager
{
    public void SetImpact(bool iImpact, float acceleratedSpeed, Vector3 dir, float delay)
    {
        (mUnit.m_impact, mUnit.m_acceleratedSpeedMax, mUnit.m_acceleratedTimeDelay) = (iImpact, acceleratedSpeed, delay);
        (mUnit.m_acceleratedSpeed, mUnit.m_acceleratedDir) = iImpact ? (acceleratedSpeed, dir) : default;
    }

    public void SetStrikeTofly(bool iStrikeTofly, float acceleratedSpeed)
    {
        ref var flight = ref mUnit.m_strikeTofly_Info;
        flight.m_strikeTofly = flight.m_strikeTofly_isUp = iStrikeTofly;
        flight.m_move_height_strikeTofly = acceleratedSpeed;
        mUnit.m_acceleratedSpeed = iStrikeTofly ? acceleratedSpeed : 0f;
    }

    public void SetAttract(bool iAttract, float acceleratedSpeed, Vector3 dir, Vector3 centerPos)
    {
        mUnit.m_attract = iAttract;
        (mUnit.m_acceleratedSpeed, mUnit.m_acceleratedDir, mUnit.m_accelerateCenter) =
            iAttract ? (acceleratedSpeed, dir, centerPos) : default;
    }
}
