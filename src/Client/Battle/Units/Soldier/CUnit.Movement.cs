using System.Numerics;

namespace GameHost;

/// <summary>The soldier's destination and direction. The steering and the navigation move it there.</summary>
public partial class CUnit
{
    public MoveType m_moveType;

    /// <summary>In degrees per second.</summary>
    public float m_rotateSpeed;

    /// <summary>Progress of the current turn, from 0 to 1.</summary>
    public float lerp_tm;

    /// <summary>True if the soldier turns to its target by itself.</summary>
    public bool IsOpenRotate { get; set; } = true;

    /// <summary>True during a straight move to <see cref="AIMoveTargetPos"/>.</summary>
    public bool IsOpenAIMove { get; set; }

    /// <summary>Moves to the current target during a skill.</summary>
    public void SetSkillMove(bool isSkillMove) => m_goalPosition = CurTargetUnit?.Position ?? m_goalPosition;

    public void UpdateTransformRotation(Vector3 targetPos) => TurnTo(targetPos, 0.25f * m_collisionRadius);

    /// <summary>Ends every effect that levitates, knocks up, pulls or pushes the soldier.</summary>
    public void RemoveSuppressStatus()
    {
        if (m_levitateStruct_Info is { m_levitate_status: true, m_effectMode_Opp: var landing })
        {
            MoveToGround();
            DisplacementEffectRules.RemoveSlow(this);
            m_levitateStruct_Info = default;
            m_EffectManager?.RefershEffect(EffectType.EEnvironmentEffects, landing, 0f, Owner, Owner.Parent, m_skipStatus);
        }
        if (m_strikeTofly_Info.m_strikeTofly)
        {
            MoveToGround();
            Attributes.SetStrikeTofly(false, 0f);
        }
        if (m_attract)
            Attributes.SetAttract(false, 0f, Vector3.Zero, Vector3.Zero);
        if (m_impact)
            Attributes.SetImpact(false, 0f, Vector3.Zero, 0f);
    }

    /// <summary>Moves the soldier to the ground below its position, and makes this point its destination.</summary>
    public void MoveToGround() => m_goalPosition = Owner.Position = Position with { Y = GroundHeight };

    private void TurnTo(Vector3 point, float minSquaredDistance)
    {
        if (!Aerially() && Vector3.DistanceSquared(Position, point) >= minSquaredDistance)
            UnitTurnEasing.Step(Owner, UnitTurnEasing.LookRotation(Position, point), ref lerp_tm, m_rotateSpeed);
    }
}
