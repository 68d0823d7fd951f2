/*
 * Gives skill movements a common frame: Act passes the target to Move, or gives up if there is
 * none. Both outcomes go through End, which stops the soldier before it calls him back.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Brings a soldier to a point during his skill clip, and tells him how that came out.</summary>
public abstract class SkillMove : TaskWithSetup
{
    protected Vector3 m_targetPos;

    protected sealed override BehaviourStatus Act() =>
        Unit.CurTargetUnit is { } target ? Move(target) : GiveUp("null == m_unit || null == m_unit.CurTargetUnit ");

    protected abstract BehaviourStatus Move(CUnit target);

    protected Vector3 AtOwnHeight(Vector3 point) => point with { Y = Owner.Position.Y };

    protected BehaviourStatus GiveUpInWrongClip() => GiveUp("HerJumpTo  Updatte m_unit.GetActionName() = " + Status.GetActionName());

    protected BehaviourStatus End(CUnit? target, Vector3 point, bool isDone = true)
    {
        Steering.Stop();
        Unit.UseSkill_Unit_Callback(Unit.CurSkillId, target, point, -1, isDone);
        return BehaviourStatus.Success;
    }

    /// <summary>
    /// Giving up also returns success; only isDone tells the soldier the difference. The point is
    /// whatever m_targetPos holds by then.
    /// </summary>
    private BehaviourStatus GiveUp(string why)
    {
        Log.Warning(why);
        return End(Unit.CurTargetUnit, m_targetPos, isDone: false);
    }
}
