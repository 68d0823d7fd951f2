using Engine;

namespace GameHost;

/// <summary>Succeeds if the common attack can hit the current target from here; the unit then stops walking.</summary>
public sealed class HeroCanAttack : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (Unit.CurTargetUnit is not { } target || !target.IsValidTarget() || Ai.CannotAttack() || Status.isInSequenceSkill())
            return BehaviourStatus.Failure;
        var common = Unit.GetInitiativenessManager().GetCommonSkill();
        if (!target.IsFindDestType((DesType)common._destinationType) || !Ai.CheckTargetAndSkillNocuity(common))
            return BehaviourStatus.Failure;
        var reaches = Ai.IsInAttackDistance(true);
        if (reaches)
            Steering.Stop();
        Status.SetIsCanAttack(reaches);
        return Is(reaches);
    }
}

/// <summary>Attacks the current target each time the common attack is ready. Keeps running until the target is lost.</summary>
public sealed class HeroAttackTarget : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        var target = Unit.CurTargetUnit;
        if (!target.Exists() || target.Unit_Void() || Unit.GetInitiativenessManager().GetCommonSkill()._sid == 0)
            return BehaviourStatus.Failure;
        if (Ai.CanAttack(ref target))
            Strike(target!);
        return BehaviourStatus.Running;
    }

    private void Strike(CUnit target)
    {
        Unit.IsOpenRotate = true;
        var addition = AttackAdditionSelector.SelectFor(Unit, target);
        Unit.PlayAttack(target, true, addition);
        var isSpent = addition >= 0
            && AttackAdditionSelector.IsChosenByAttackCount(Unit.GetInitiativenessManager().GetCommonSkill_Addition());
        Unit.m_attackCount = isSpent ? 0 : Unit.m_attackCount + 1;
        ConsumeHaste();
    }

    /// <summary>
    /// Counts an attack, if the unit has an attack speed effect that lasts for a number of attacks,
    /// and ends the effect after the last of them.
    /// </summary>
    private void ConsumeHaste()
    {
        ref var haste = ref Unit.m_atk_speed_ext;
        if (haste.m_key != default && haste.m_MaxCount >= 1 && ++haste.m_count >= haste.m_MaxCount)
            Unit.GetBufferManager().CleanBattleFightInfo_Attribute_Delay_OneFrame(haste.m_key);
    }
}
