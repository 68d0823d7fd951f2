using Engine;

namespace GameHost;

/// <summary>Selects and aims a skill. If there is one, the unit stops for it and the task succeeds.</summary>
public class HeroCanUseSkill : SoldierTask
{
    /// <summary>
    /// Number of steps for which the task does not search again after it has found no usable skill.
    /// An attack or a cast ends this wait early.
    /// </summary>
    public int RetrySteps;

    private int stepsUntilRetry;

    protected virtual int Choose() => Ai.CanUseSkill();

    protected sealed override BehaviourStatus Act()
    {
        if (ChooseUnlessWaiting() is not (> 0 and var sid))
            return BehaviourStatus.Failure;
        if (SkillSourceKindLookup.Of(sid) != SkillSourceKind.Morale)
            Unit.StopAction("m_unit.AI.CanUseSkill()", false);
        Steering.Stop();
        return BehaviourStatus.Success;
    }

    private int ChooseUnlessWaiting()
    {
        if (Status.IsAttackingOrCasting())
            stepsUntilRetry = 0;
        else if (stepsUntilRetry > 0)
            stepsUntilRetry--;
        else if (Choose() is > 0 and var sid)
            return sid;
        else
            stepsUntilRetry = RetrySteps;
        return 0;
    }
}

public sealed class HeroCanUseForciblySkill : HeroCanUseSkill
{
    protected override int Choose() => Ai.CanUseForciblySkill();
}

/// <summary>Base of tasks that concern the selected skill or the addition to the common attack.</summary>
public abstract class SkillTaskBase : SoldierTask
{
    public bool m_IsAdditionSkill;

    protected BattleSequenceSkillInfo? Skill => !m_IsAdditionSkill ? CurrentSkill
        : Unit.GetInitiativenessManager().GetCommonSkill_Addition() is { _battleSkillInfoVec: not null } addition ? addition : null;
}

public sealed class HeroUseSkill : SkillTaskBase
{
    protected override BehaviourStatus Act()
    {
        if (Skill is not { } skill || Status.IsAttackingOrCasting() || Unit.UnitIsDead() || Ai.IsForbidden(skill))
            return BehaviourStatus.Failure;
        if (m_IsAdditionSkill)
            Unit.CurSkillId = skill._sid;
        else if (!Ai.CanUseSkillId(Unit.CurSkillId))
            return BehaviourStatus.Failure;
        if (!Cast((Nocuity)skill._nocuity))
            return BehaviourStatus.Failure;
        Ai.ResetCounterOf(Unit.CurSkillId);
        return BehaviourStatus.Success;
    }

    private bool Cast(Nocuity side)
    {
        if (side is not (Nocuity.Opposite or Nocuity.Friendly or Nocuity.Both))
            return true;
        var target = side == Nocuity.Opposite ? Unit.CurTargetUnit : Unit;
        if (side == Nocuity.Opposite)
            Ai.CanAttack(ref target); // sets an invalid target to null
        if (target is null)
            return false;
        if (side != Nocuity.Both && CurrentSkill is { } inBook && HeroAI.IsGroupSkill(inBook))
            return Ai.CastAsGroup(inBook, target);
        Ai.Prepare(Unit.CurSkillId);
        Ai.Cast(Unit.CurSkillId, target);
        return true;
    }
}

/// <summary>Succeeds if the skill moves the unit, and requests the behaviour tree that carries out the movement.</summary>
public sealed class HeroIsSkillChangeType : SkillTaskBase
{
    protected override BehaviourStatus Act()
    {
        if (Skill is not { } skill)
            return BehaviourStatus.Failure;
        Unit.UnitSkillTreeChangeType = BehaviourTreeByMoveType.RequestFor((MoveType)skill._moveType);
        return Is(Unit.UnitSkillTreeChangeType != SkillTreeChangeType.None);
    }
}

/// <summary>Interrupts the current skill. Always fails, so that the tree continues.</summary>
public sealed class HeroBreakInCurSkill : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (Status.isInSkilling())
            Ai.BreakInSelfCurSkill();
        return BehaviourStatus.Failure;
    }
}

/// <summary>Notifies the unit that the movement of its skill has ended.</summary>
public sealed class HeroSkillCallback : AlwaysSucceedingSoldierTask
{
    protected override void Execute() => Unit.UseSkill_Unit_Callback(Unit.CurSkillId, null, Owner.Position, -1, false);
}
