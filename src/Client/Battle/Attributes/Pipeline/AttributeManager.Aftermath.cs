namespace GameHost;

/// <summary>The end of a hit: his health changes, and all are told who want to know.</summary>
public sealed partial class AttributeManager
{
    /// <summary>Counts a change of his health, and lets his passive skills answer it.</summary>
    public void UpdateHpFluctuate(int HpCur, int HpMax, int offsetHp, CUnit? sender)
    {
        if (offsetHp == 0)
            return;
        if (offsetHp > 0)
            mUnit.m_hp_add += offsetHp;
        else
            CountLoss(offsetHp, sender);
        mUnit.HpChangeCallback();
    }

    /// <summary>Damage charges the heroes of both commanders, and can feed its sender.</summary>
    public void DamageCallback(int sid, int hpOffset, CUnit? sender, CHero? hero, SBuffType nDamageBuffType, Harm_Type harm_Type)
    {
        if (Battlefield is not { } battlefield)
            return;
        battlefield.GetHeroScript(CampIds.Self)?.DamageCallback(sid, hpOffset, mUnit.m_camp, sender, hero);
        battlefield.GetHeroScript(CampIds.Enemy)?.DamageCallback(sid, hpOffset, mUnit.m_camp, sender, hero);
        if (hpOffset < 0)
            sender?.DamageCallback(hpOffset, sid, mUnit, nDamageBuffType, harm_Type);
    }

    /// <summary>Credits a kill to <paramref name="sender"/>.</summary>
    public void UpdateStructDown(CUnit sender, CUnit victim, int sid)
    {
        sender.Attributes.SetStruckDownCount(sender.m_struckDownCount + 1);
        if (sid > 0)
            AddTo(sender.m_skillStruckDownCount, sid, 1);
        sender.UpdateStructDown(victim, sid);
    }

    /// <summary>Only one who struck from near can be struck back.</summary>
    public void UpdateCounterattack(int hpOffset, CUnit nReceiver, CUnit? nSender, WarriorType nTypeS)
    {
        if (nTypeS == WarriorType.Near_Distance_Warrior && nSender is not null)
            nReceiver.UpdateCounterattack(nSender);
    }

    public void UpdateHiterCallback(CUnit nReceiver, CUnit? nSender, WarriorType nTypeS, int skillId)
    {
        if (nSender is not null)
            nReceiver.UpdateHiterCallback(nSender, nTypeS, skillId);
    }

    /// <summary>The report counts no more damage than he had health, and no heal on one who is unhurt.</summary>
    private void Apply(int offset, CUnit? sender, CHero? hero, int trapCamp, int sid)
    {
        var (hp, maxHp) = (mUnit.CurHp, mUnit.MaxHp);
        ApplyToLinkedPartner((float)hp / maxHp);
        var lost = offset < 0 ? Math.Max(offset, -hp) : 0;
        var healed = offset < 0 ? 0 : hp >= maxHp ? hp - maxHp : offset;
        SetCurHp((int)((float)offset + hp));
        if (Battlefield?.m_BattlefieldReports is { } report)
        {
            report.UpdateHarmValue(offset < 0 ? lost : healed, sender, hero, trapCamp);
            report.UpdateDefenseValue(lost, mUnit);
            report.UpdateSkillInfo_Camp(sid, lost, healed, sender, hero);
        }
        UpdateHpFluctuate(hp, maxHp, lost, sender);
    }

    /// <summary>Who shares his life follows one hit behind, as long as he lives and stands on this battlefield.</summary>
    private void ApplyToLinkedPartner(float fraction)
    {
        if (mUnit.m_sharedUnit is { } partner && !partner.UnitIsDead() && Battlefield?.FindUnit_By_ID(partner.uID) == partner)
            partner.CurHp = (int)(fraction * partner.MaxHp);
    }

    private void CountLoss(int lost, CUnit? sender)
    {
        mUnit.SetFirstGetHurtTime(Battlefield?.StepsFought ?? 0);
        mUnit.m_hp_reduce += lost;
        mUnit.mHpReduceTotal += lost;
        mUnit.InjuredCallback();
        mUnit.UnderAttackCallback(sender);
        AddTo(mUnit.m_harmValueDic, sender?.uID ?? 0, lost);
        mUnit.GetPassivenessManager().DoConditionPassivitySkill(PassiveResultsType.Conditions_GetHurt_OnTime);
    }

    /// <summary>The dead get no credit.</summary>
    private void RecordKiller(CUnit? sender, int sid)
    {
        if (sender is null || sender.UnitIsDead())
        {
            UpdateFoeUnit(0, 0, 0, 0, sid);
            return;
        }
        UpdateFoeUnit(sender.uID, sender.tID, sender.m_leader, sender.m_camp, sid);
        UpdateStructDown(sender, mUnit, sid);
    }

    private void AnnounceDeath()
    {
        mUnit.UnitDeadCallback();
        Battlefield?.m_BuildingManager?.UnitDeadCallback(mUnit.m_camp);
        Battlefield?.UnitDeadEvent(mUnit, mUnit.m_camp, mUnit.m_Race, Owner.Position);
    }
}
