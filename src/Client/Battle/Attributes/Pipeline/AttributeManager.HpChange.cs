namespace GameHost;

/// <summary>Last step of a hit: changes the unit's health and notifies others.</summary>
public sealed partial class AttributeManager
{
    /// <summary>Records a change of health and triggers the passive skills that react to it.</summary>
    public void UpdateHpFluctuate(int HpCur, int HpMax, int offsetHp, CUnit? sender)
    {
        if (offsetHp == 0)
            return;
        if (offsetHp > 0)
            mUnit.m_hp_add += offsetHp;
        else
            RecordDamage(offsetHp, sender);
        mUnit.HpChangeCallback();
    }

    /// <summary>
    /// Notifies others of a health change: both commanders, whose heroes gain energy by damage, and the unit that dealt the damage.
    /// </summary>
    public void DamageCallback(int sid, int hpOffset, CUnit? sender, CHero? hero, SBuffType nDamageBuffType, Harm_Type harm_Type)
    {
        if (Battlefield is not { } battlefield)
            return;
        battlefield.GetHeroScript(CampIds.Self)?.DamageCallback(sid, hpOffset, mUnit.m_camp, sender, hero);
        battlefield.GetHeroScript(CampIds.Enemy)?.DamageCallback(sid, hpOffset, mUnit.m_camp, sender, hero);
        if (hpOffset < 0)
            sender?.DamageCallback(hpOffset, sid, mUnit, nDamageBuffType, harm_Type);
    }

    /// <summary>Credits <paramref name="sender"/> with killing <paramref name="victim"/>.</summary>
    public void UpdateStructDown(CUnit sender, CUnit victim, int sid)
    {
        sender.Attributes.SetStruckDownCount(sender.m_struckDownCount + 1);
        if (sid > 0)
            AddTo(sender.m_skillStruckDownCount, sid, 1);
        sender.UpdateStructDown(victim, sid);
    }

    /// <summary>Lets the receiver of a hit strike back at its sender. Only melee hits can be countered.</summary>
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

    /// <summary>
    /// Changes the unit's health by an amount that has already passed all modifiers, adds it to the battle report, and triggers
    /// the reactions to damage. The report counts damage only up to the remaining health, and no healing of a unit at full health.
    /// </summary>
    private void ApplyHpChange(int offset, in HitSource source)
    {
        var (hp, maxHp) = (mUnit.CurHp, mUnit.MaxHp);
        ApplyToLinkedPartner((float)hp / maxHp);
        var lost = offset < 0 ? Math.Max(offset, -hp) : 0;
        var healed = offset < 0 ? 0 : hp >= maxHp ? hp - maxHp : offset;
        SetCurHp((int)((float)offset + hp));
        if (Battlefield?.m_BattlefieldReports is { } report)
        {
            report.UpdateHarmValue(offset < 0 ? lost : healed, source.Sender, source.Hero, source.TrapCamp);
            report.UpdateDefenseValue(lost, mUnit);
            report.UpdateSkillInfo_Camp(source.Sid, lost, healed, source.Sender, source.Hero);
        }
        // A heal passes 0 here: it triggers no passive skill.
        UpdateHpFluctuate(hp, maxHp, lost, source.Sender);
    }

    /// <summary>
    /// Sets the health of the unit's linked partner, such as the boss of its troop, to the same fraction of its maximum. This runs before
    /// the hit is applied, so the partner's health always lags one hit behind.
    /// </summary>
    private void ApplyToLinkedPartner(float fraction)
    {
        if (mUnit.m_sharedUnit is { } partner && !partner.UnitIsDead() && Battlefield?.FindUnit_By_ID(partner.uID) == partner)
            partner.CurHp = (int)(fraction * partner.MaxHp);
    }

    private void RecordDamage(int lost, CUnit? sender)
    {
        mUnit.SetFirstGetHurtTime(Battlefield?.StepsFought ?? 0);
        mUnit.m_hp_reduce += lost;
        mUnit.mHpReduceTotal += lost;
        mUnit.InjuredCallback();
        mUnit.UnderAttackCallback(sender);
        AddTo(mUnit.m_harmValueDic, sender?.uID ?? 0, lost);
        mUnit.GetPassivenessManager().DoConditionPassivitySkill(PassiveResultsType.Conditions_GetHurt_OnTime);
    }

    /// <summary>
    /// Records which unit killed this one, and credits that unit with the kill. If the killer is dead too, no killer is recorded.
    /// </summary>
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
