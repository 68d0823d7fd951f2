/*
 * Records a push, a launch or a pull in the unit's fields without moving it. The three setters
 * share m_acceleratedSpeed, and the push and the pull also share m_acceleratedDir, so starting or
 * ending one overwrites what another has stored there.
 */
using System.Numerics;

namespace GameHost;

/// <summary>State of the unit's <see cref="ForcedMovement"/>.</summary>
public sealed partial class AttributeManager
{
    public void SetImpact(bool iImpact, float acceleratedSpeed, Vector3 dir, float delay)
    {
        mUnit.m_impact = iImpact;
        // Maximum and delay are stored even when iImpact is false; only current speed and
        // direction are then zeroed.
        mUnit.m_acceleratedSpeedMax = acceleratedSpeed;
        mUnit.m_acceleratedTimeDelay = delay;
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
        mUnit.m_acceleratedSpeed = iAttract ? acceleratedSpeed : 0f;
        mUnit.m_acceleratedDir = iAttract ? dir : default;
        mUnit.m_accelerateCenter = iAttract ? centerPos : default;
    }
}
