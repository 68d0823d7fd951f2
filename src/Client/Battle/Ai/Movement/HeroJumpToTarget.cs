/*
 * Moves the unit by writing its position directly, without the steering. Setup fixes the landing
 * point and derives a constant speed from the distance and the jump time. Move then advances the
 * unit in each step until the time is up, reports the landing and ends the skill. The target may
 * move meanwhile without changing the course.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Jumps in a straight line to a point that is fixed at take-off.</summary>
public sealed class HeroJumpToTarget : SkillMoveTask
{
    private const float DefaultJumpSeconds = 1f;
    private const float DefaultLeapBackDistance = 8f;

    private float jumpTime;
    private float curJumpTime;
    private float jumpSpeed;

    protected override void Setup()
    {
        // If the jump is aborted, this point is reported, so without a valid target it is the
        // unit's own position.
        m_targetPos = Owner.Position;
        if (Unit.CurTargetUnit is not { } target)
            return;
        Steering.Stop();
        jumpTime = CurrentSkill?._actionTime_2 ?? DefaultJumpSeconds;
        if (!target.IsValidTarget())
            return;
        m_targetPos = LandingPoint(target.Owner);
        curJumpTime = 0f;
        // A distance of 6 in 1.5 seconds gives a speed of 4. A jump time of zero would divide by
        // zero; Move then puts the unit on the landing point at once.
        jumpSpeed = jumpTime > 0f ? Vector3.Distance(Owner.Position, m_targetPos) / jumpTime : 0f;
    }

    protected override BehaviourStatus Move(CUnit target)
    {
        // Waiting here does not use up jump time, because the clock only advances further down.
        if (Status.isInTransition() || Status.IsSkillEndAction())
            return BehaviourStatus.Running;
        if (Status.GetActionName() is ActionName.FightIdle_Name or ActionName.Idle_Name or ActionName.Walk_Name or ActionName.Run_Name)
            return AbortOnWrongAnimation();

        Steering.Stop();
        curJumpTime += Time.Delta;
        var stride = (m_targetPos - Owner.Position).Normalized() * jumpSpeed * Time.Delta;
        Owner.Position = jumpTime > 0f ? Owner.Position + stride : m_targetPos;
        if (curJumpTime < jumpTime)
            return BehaviourStatus.Running;
        Unit.MoveOutOfObstacle();
        End(target, m_targetPos);
        Unit.SkillEnd_Callback(Unit.CurSkillId);
        return BehaviourStatus.Success;
    }

    /// <summary>
    /// The move type of the skill takes precedence over that of the unit. For a leap back from (3,
    /// 0, 4) over 8, the direction is (0.6, 0, 0.8) and the landing point (7.8, 0, 10.4).
    /// </summary>
    private Vector3 LandingPoint(SceneObject target) => ((MoveType?)CurrentSkill?._moveType ?? Unit.m_moveType) switch
    {
        MoveType.Skill_Jump_Front => AtOwnHeight(target.Position + target.Forward * Unit.m_radius),
        MoveType.Skill_Jump_Behind => AtOwnHeight(target.Position - target.Forward * Unit.m_radius),

        // Away from the centre of the battlefield.
        MoveType.Skill_Jump_Back =>
            Owner.Position + Owner.Position.Normalized() * (CurrentSkill?._assaultDistance ?? DefaultLeapBackDistance),
        _ => AtOwnHeight(target.Position),
    };
}
