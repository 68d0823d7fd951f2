/*
 * Chases the target with the move type that a subclass passes in, and ends at the arrival distance
 * that it defines. Each step first checks the animation, then interruption and time, and only then
 * updates the destination and compares the distance. The outcome is reported through End of the
 * base class.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Rushes at a moving target until the unit arrives or runs out of time.</summary>
public abstract class PursuitMoveTask(MoveType move) : SkillMoveTask
{
    private const float MaxPursuitSeconds = 4f;

    private float maxTime;

    /// <summary>
    /// Compared with the distance between the two centres, so it must include the radii of both
    /// units. Height does not count, since the destination is set to the unit's own height.
    /// </summary>
    protected abstract float ArrivalDistance(CUnit target);

    protected override void Setup()
    {
        maxTime = MaxPursuitSeconds;
        m_targetPos = Unit.CurTargetUnit is { } target && target.IsValidTarget() ? AtOwnHeight(target.Position) : Owner.Position;
    }

    protected override BehaviourStatus Move(CUnit target)
    {
        var clip = Status.GetActionName();
        // The unit stands still during these clips, and its pursuit time does not run down,
        // because it is only reduced below.
        if (Status.isInTransition() || clip is ActionName.Skill_Name_1_End or ActionName.Skill_Name_2_End)
        {
            Steering.Stop();
            return BehaviourStatus.Running;
        }
        if (clip is not (ActionName.Skill_Name or ActionName.Skill_Name_1))
            return AbortOnWrongAnimation();
        // An interrupted rush names the unit itself as the target and its own position as the
        // point, yet it still counts as completed.
        if (Unit.IsSkillMoveInterrupted())
            return End(Unit, Owner.Position);
        if ((maxTime -= Time.Delta) < 0f)
            return End(target, Owner.Position);

        if (!target.UnitIsDead() || !target.Unit_Void())
            m_targetPos = AtOwnHeight(target.Position);
        if (Vector3.Distance(Owner.Position, m_targetPos) <= ArrivalDistance(target))
            return End(target, m_targetPos);
        if (!Steering.EnsureMoving(move))
            End(target, m_targetPos);
        return BehaviourStatus.Running;
    }
}

/// <summary>Assault: rushes until the unit touches the target.</summary>
public sealed class HeroFindPathTargetDragonKnight() : PursuitMoveTask(MoveType.Skill_Assault)
{
    private const float Gap = 0.2f;

    /// <summary>
    /// Collision radii of 0.5 and 0.7 give an arrival distance of 1.4.
    /// </summary>
    protected override float ArrivalDistance(CUnit target) =>
        Unit.m_collisionRadius + target.m_collisionRadius + Gap;
}

/// <summary>Raid: rushes until the target is in range of the common attack.</summary>
public sealed class HeroRaidFindPathTarget() : PursuitMoveTask(MoveType.Skill_Raid)
{
    protected override float ArrivalDistance(CUnit target) =>
        Unit.m_attackDistance + Unit.m_radius + target.m_radius;
}
