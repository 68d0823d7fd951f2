/*
 * Begin fixes the landing point and the speed that covers the distance in the skill's time, and
 * Move then carries him there step by step. The clock runs only while the leap's own clip plays.
 * When it is full, the leap is ended at the landing point and the skill's end is reported.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Leaps in a straight line to a point that is fixed when he sets out.</summary>
public sealed class HeroJumpToTarget : SkillMove
{
    private const float OrdinaryTime = 1f;
    private const float OrdinaryLeapBack = 8f;

    private float m_JumpTime;
    private float m_CurJumpTime;
    private float m_JumpSpeed;

    protected override void Begin()
    {
        // Without a target in play, his own place remains the goal.
        m_targetPos = Owner.Position;
        if (Unit.CurTargetUnit is not { } target)
            return;
        Steering.Stop();
        m_JumpTime = CurrentSkill?._actionTime_2 ?? OrdinaryTime;
        if (!target.IsInPlay())
            return;
        m_targetPos = LandingPoint(target.Owner);
        m_CurJumpTime = 0f;
        // 8 units in 0.5 seconds give a speed of 16. A time of 0 would divide by zero; Move then
        // sets him on the goal at once.
        m_JumpSpeed = m_JumpTime > 0f ? Vector3.Distance(Owner.Position, m_targetPos) / m_JumpTime : 0f;
    }

    protected override TreeStatus Move(CUnit target)
    {
        // These steps are not counted, or the leap would be cut short.
        if (Status.isInTransition() || Status.IsSkillEndAction())
            return TreeStatus.Running;
        if (Status.GetActionName() is ActionName.FightIdle_Name or ActionName.Idle_Name or ActionName.Walk_Name or ActionName.Run_Name)
            return GiveUpInWrongClip();

        Steering.Stop();
        m_CurJumpTime += Time.Delta;
        var stride = (m_targetPos - Owner.Position).Normalized() * m_JumpSpeed * Time.Delta;
        Owner.Position = m_JumpTime > 0f ? Owner.Position + stride : m_targetPos;
        if (m_CurJumpTime < m_JumpTime)
            return TreeStatus.Running;
        End(target, m_targetPos);
        Unit.SkillEnd_Callback(Unit.CurSkillId);
        return TreeStatus.Success;
    }

    /// <summary>
    /// The skill's move type goes before the unit's own, which serves only when there is no skill.
    /// Leaping back from (3, 0, 4) by 8 leads to (7.8, 0, 10.4).
    /// </summary>
    private Vector3 LandingPoint(SceneObject target) => ((MoveType?)CurrentSkill?._moveType ?? Unit.m_moveType) switch
    {
        MoveType.Skill_Jump_Front => AtOwnHeight(target.Position + target.Forward * Attributes.GetRadius()),
        MoveType.Skill_Jump_Behind => AtOwnHeight(target.Position - target.Forward * Attributes.GetRadius()),

        // Away from the middle of the field.
        MoveType.Skill_Jump_Back => Owner.Position + Owner.Position.Normalized() * (CurrentSkill?._assaultDistance ?? OrdinaryLeapBack),
        _ => AtOwnHeight(target.Position),
    };
}
