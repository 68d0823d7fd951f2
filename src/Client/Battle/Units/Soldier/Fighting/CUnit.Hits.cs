using Engine;

namespace GameHost;

/// <summary>Processes the hits on the soldier, in its own step.</summary>
public partial class CUnit
{
    /// <summary>Attacker type that is reported for a change of HP without an attacker, such as life steal.</summary>
    private const int NoAttackerType = 99;

    /// <summary>True while a change of the soldier's HP by a helpful effect unit, such as a heal, is being calculated.</summary>
    public bool IsBeingHelped { get; private set; }

    /// <summary>Applies all hits that the soldier has received since its last step, and removes expired effects.</summary>
    protected void ProcessHits()
    {
        if (FightInfo.Count == 0)
        {
            RemoveExpiredEffects();
            return;
        }
        for (var i = 0; i < FightInfo.Count; i++) // a callback may add another hit
            ProcessHit((BattleHarmInfo)FightInfo[i]);
        RemoveAllFightInfo();
    }

    /// <summary>Applies a hit that has landed. Its effects then belong to the <see cref="BufferManager"/>.</summary>
    public void UpdateFightInfoDetail(BattleHarmInfo info)
    {
        m_EffectManager?.RefershEffect(EffectType.EMomentAnimator, info, m_skipStatus);
        sounds?.onHitSoundPlay3D(info.soundStr, info.soundPriority);
        var (sender, hpBefore) = (info.Sender.FindUnit(BFLogic), CurHp);

        m_BufferManager.UpdateFightInfoDetai(info);
        m_BufferManager.UpdateSkillDamagePercentInfo(info);
        IsBeingHelped = info.type != BATTLEFIGHT_TYPE.Harm;
        Attributes.UpdateHp(ref info.hp, info.harmType, new HitSource
        {
            Sender = sender,
            Hero = info.Sender.FindHero(BFLogic),
            TrapCamp = info.Sender.TrapCamp,
            Sid = info._skillSid,
            SenderType = info._uTypeS,
            ArmorBreakValue = (float)info._armorBreakValue + (float)info._armorBreakPercent * DefUpdate,
            PhysicalBonus = info._additionalDamagePercent_Phy,
            MagicBonus = info._additionalDamagePercent_Mag,
        });
        IsBeingHelped = false;

        m_BufferManager.UpdateFightInfoDetail_Attribute(info);
        m_BufferManager.UpdateFightInfoDetail_Attribute();
        m_BufferManager.UpdateFightInfoDetail_Sequelaee(info);
        m_BufferManager.UpdateFightInfoDetail_Sequelaee();

        SkillHarmSenderCallback(sender, info._skillSid);
        UpdateFightInfoDetailExt(CurHp - hpBefore, sender, (WarriorType)info._uTypeS, info._skillSid);
    }

    public void SkillHarmSenderCallback(CUnit? nSender, int skillId) =>
        nSender?.m_BufferManager.UpdateAttributeHarmCount(nSender.uID, skillId);

    /// <summary>Notifies both sides of a hit that has taken HP.</summary>
    public void UpdateFightInfoDetailExt(int hpOffset, CUnit? nSender, WarriorType nTypeS, int skillId)
    {
        if (hpOffset >= 0)
            return;
        if (m_leader > 0)
            tint?.SetColorChange(EColorType.EHitColor);
        if (!UnitIsDead())
        {
            Attributes.UpdateCounterattack(hpOffset, this, nSender, nTypeS);
            Attributes.UpdateHiterCallback(this, nSender, nTypeS, skillId);
        }
        if (nSender?.UnitIsDead() == false)
            nSender.UpdateHarmCallback(this, skillId);
    }

    /// <summary>Life steal: heals the soldier after its hit has taken HP from <paramref name="target"/>.</summary>
    public virtual void DamageCallback(int offset, int skillId, CUnit target, SBuffType nDamageBuffType, Harm_Type harm_Type)
    {
        int percent = Math.Max(0, mPhySuckBloodPercent), value = Math.Max(0, mPhySuckBloodValue);
        if (harm_Type != Harm_Type.Physics || percent + value == 0 || !HasLifeSteal(skillId))
            return;
        var heal = (int)(Math.Abs((long)offset) * percent / 100) + value;
        Attributes.ChangeHp(heal, Harm_Type.Real, this, skillId, NoAttackerType);
    }

    /// <summary>Records the soldier's values before a hit.</summary>
    public void UpdateBaseUnitInfoStruct(bool imiss, out BaseUnitInfoStruct snapshot) =>
        snapshot = new() { b_miss = imiss, b_hp = CurHp, b_mp = CurMp, b_morale = m_Morale, b_crit = m_critStatus };

    /// <summary>Calculates how a hit has changed the recorded values.</summary>
    public void UpdateBaseUnitInfoStruct(BaseUnitInfoStruct snapshot, out BaseUnitInfoStruct change) => change = new()
    {
        b_miss = snapshot.b_miss,
        b_hp = CurHp - snapshot.b_hp,
        b_mp = CurMp - snapshot.b_mp,
        b_morale = m_Morale - snapshot.b_morale,
        b_crit = m_critStatus,
    };

    public void HpChangeEvent() => BattleEventsLister.Instance.NotifyEventsCallback(BattleEventsEnum.EUnitHpChange, this);

    /// <summary>
    /// Whether hits of this skill heal a soldier that has life steal. Those of the common attack and of its addition skill do; if there is
    /// no addition skill, those of all skills.
    /// </summary>
    private bool HasLifeSteal(int skillId) =>
        skillId == m_InitiativenessManager.GetCommonSkill()?._sid
        || m_InitiativenessManager.GetCommonSkill_Addition() is not { } addition || skillId == addition._sid;

    private void ProcessHit(BattleHarmInfo hit)
    {
        using var cause = new RoutineContext(hit.Cause);
        m_critStatus = false;
        var isMiss = Attributes.UpdateDodgeCount(hit);
        UpdateBaseUnitInfoStruct(isMiss, out var before);
        var isShielded = Invincible() || Unit_Hide();
        if (isMiss)
        {
            RemoveExpiredEffects();
            DodgeCallback();
        }
        if (isMiss || isShielded)
            RemoveFightInfoBufList(hit);
        else
            UpdateFightInfoDetail(hit);

        if (isShielded || uiPanelManager is null)
            return;
        UpdateBaseUnitInfoStruct(before, out var change);
        uiPanelManager.UpdateFightInfoSummary(change, hit._isShowNum, hit._isShowHpBar, m_skipStatus);
    }

    private void RemoveExpiredEffects()
    {
        m_BufferManager.UpdateFightInfoDetail_Attribute();
        m_BufferManager.UpdateFightInfoDetail_Sequelaee();
    }
}
