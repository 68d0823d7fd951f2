using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves a unit to a point during its skill animation and notifies it of the result.</summary>
public abstract class SkillMoveTask : SoldierTaskWithSetup
{
    protected Vector3 m_targetPos;

    protected sealed override BehaviourStatus Act() =>
        Unit.CurTargetUnit is { } target ? Move(target) : Abort("null == m_unit || null == m_unit.CurTargetUnit ");

    /// <summary>Performs one step of the movement. Only called while the unit has a target.</summary>
    protected abstract BehaviourStatus Move(CUnit target);

    protected Vector3 AtOwnHeight(Vector3 point) => point with { Y = Owner.Position.Y };

    protected BehaviourStatus AbortOnWrongAnimation() => Abort("HerJumpTo  Updatte m_unit.GetActionName() = " + Status.GetActionName());

    /// <summary>
    /// Ends the movement that is part of the unit's skill: stops the unit, notifies it of the target and the point it has reached, and
    /// returns success. <paramref name="isCompleted"/> is false if the movement was aborted.
    /// </summary>
    protected BehaviourStatus End(CUnit? target, Vector3 point, bool isCompleted = true)
    {
        Steering.Stop();
        Unit.UseSkill_Unit_Callback(Unit.CurSkillId, target, point, -1, isCompleted);
        return BehaviourStatus.Success;
    }

    private BehaviourStatus Abort(string why)
    {
        Log.Warning(why);
        return End(Unit.CurTargetUnit, m_targetPos, isCompleted: false);
    }
}
