using Engine;

namespace GameHost;

/// <summary>Chooses and aims a skill; if there is one he stands still for it.</summary>
public class HeroCanUseSkill : SoldierTask
{
    /// <summary>Steps for which he does not ask again after he has found nothing. When a blow is over he asks at once.</summary>
    public int Rest;

    private int restLeft;

    protected virtual int Choose() => Mind.CanUseSkill();

    protected sealed override TreeStatus Act()
    {
        if (ChooseUnlessResting() is not (> 0 and var sid))
            return TreeStatus.Failure;
        if (SkillFamilies.Of(sid) != SkillFamily.Morale)
            Unit.StopAction("m_unit.AI.CanUseSkill()", false);
        Steering.Stop();
        return TreeStatus.Success;
    }

    private int ChooseUnlessResting()
    {
        if (Status.IsBusy())
            restLeft = 0;
        else if (restLeft > 0)
            restLeft--;
        else if (Choose() is > 0 and var sid)
            return sid;
        else
            restLeft = Rest;
        return 0;
    }
}

public sealed class HeroCanUseForciblySkill : HeroCanUseSkill
{
    protected override int Choose() => Mind.CanUseForciblySkill();
}

/// <summary>A task about the skill that he has chosen, or about the addition to his common attack.</summary>
public abstract class SkillTask : SoldierTask
{
    public bool m_IsAdditionSkill;

    protected BattleSequenceSkillInfo? Skill => !m_IsAdditionSkill ? CurrentSkill
        : Unit.GetInitiativenessManager().GetCommonSkill_Addition() is { _battleSkillInfoVec: not null } addition ? addition : null;
}

public sealed class HeroUseSkill : SkillTask
{
    protected override TreeStatus Act()
    {
        if (Skill is not { } skill || Status.IsBusy() || Unit.UnitIsDead() || Mind.IsForbidden(skill))
            return TreeStatus.Failure;
        if (m_IsAdditionSkill)
            Unit.CurSkillId = skill._sid;
        else if (!Mind.CanUseSkillId(Unit.CurSkillId))
            return TreeStatus.Failure;
        if (!Cast((Nocuity)skill._nocuity))
            return TreeStatus.Failure;
        Mind.ResetCounterOf(Unit.CurSkillId);
        return TreeStatus.Success;
    }

    private bool Cast(Nocuity side)
    {
        if (side is not (Nocuity.Opposite or Nocuity.Friendly or Nocuity.Both))
            return true;
        var target = side == Nocuity.Opposite ? Unit.CurTargetUnit : Unit;
        if (side == Nocuity.Opposite)
            Mind.CanAttack(ref target); // takes away a target that is out of play
        if (target is null)
            return false;
        if (side != Nocuity.Both && CurrentSkill is { } inBook && HeroAI.IsCastTogether(inBook))
            return Mind.CastTogether(inBook, target);
        Mind.Prepare(Unit.CurSkillId);
        Mind.Cast(Unit.CurSkillId, target);
        return true;
    }
}

/// <summary>The skill moves him; if so he has asked for the tree that does it.</summary>
public sealed class HeroIsSkillChangeType : SkillTask
{
    protected override TreeStatus Act()
    {
        if (Skill is not { } skill)
            return TreeStatus.Failure;
        Unit.UnitSkillTreeChangeType = SkillTrees.RequestFor((MoveType)skill._moveType);
        return Is(Unit.UnitSkillTreeChangeType != SkillTreeChangeType.None);
    }
}

/// <summary>Breaks off a cast. Fails in any case.</summary>
public sealed class HeroBreakInCurSkill : SoldierTask
{
    protected override TreeStatus Act()
    {
        if (Status.isInSkilling())
            Mind.BreakInSelfCurSkill();
        return TreeStatus.Failure;
    }
}

/// <summary>Tells the soldier that the movement of his skill is over.</summary>
public sealed class HeroSkillCallback : SoldierDeed
{
    protected override void Do() => Unit.UseSkill_Unit_Callback(Unit.CurSkillId, null, Owner.Position, -1, false);
}
