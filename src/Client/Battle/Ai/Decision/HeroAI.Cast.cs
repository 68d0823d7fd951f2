namespace GameHost;

/// <summary>Has the chosen skill cast, by the soldier alone or with those who share his fetter.</summary>
public partial class HeroAI
{
    private const int SmallestGroup = 2;

    private Dictionary<uint, CUnit>? m_CooperateDic;

    public static bool IsCastTogether(BattleSequenceSkillInfo skill) =>
        (ConditionType)skill._conditionType is ConditionType.Cooperate_Skill or ConditionType.Zoarium_Skill;

    /// <summary>Runs the effect unit on the soldier that goes before a skill of his book, if it has one.</summary>
    public void Prepare(int sid)
    {
        if (FindSkill(sid) is { _nBattleSkillInfoBy: >= 1 and var uid })
            m_unit.AddOneBattleSkill_Pre(m_unit, m_unit.Position, false, uid, 0f, 0);
    }

    public void Cast(int sid, CUnit? target)
    {
        if (!m_unit.UseSkill_Unit(sid, target, -1, true, null))
            return;
        m_unit.UseSkillEvent(sid, m_unit);
        attributes.SetSkillCount(attributes.GetSkillCount() + 1);
    }

    /// <summary>Every member of the group casts his own skill of that kind, ready or not. False for a soldier who is alone.</summary>
    public bool CastTogether(BattleSequenceSkillInfo skill, CUnit target)
    {
        var group = FindGroup();
        if (group.Count < SmallestGroup)
            return false;
        foreach (var member in group.Values)
            member.AI?.JoinCast((ConditionType)skill._conditionType, target, isCalled: member != m_unit);
        return true;
    }

    /// <summary>What a skill has been waiting for is counted from nothing again.</summary>
    public void ResetCounterOf(int sid)
    {
        var condition = (ConditionType?)FindSkill(sid)?._conditionType;
        if (condition == ConditionType.ATK_COUNT)
            attributes.SetAttackCount(0);
        else if (condition == ConditionType.Skill_Frequency)
            attributes.SetSkillFrequency(0);
        else if (condition == ConditionType.Skill_COUNT)
            attributes.SetSkillCount(0);
    }

    /// <summary>Breaks off his own cast, with all that is seen and heard of it.</summary>
    public bool BreakInSelfCurSkill()
    {
        m_unit.BreakInSkill("BreakInSelfCurSkill", true);
        m_unit.GetEffectManager()?.StopAllEffectByType(EffectType.EBodyEffect);
        m_unit.GetEffectManager()?.StopAllActionEventEffect();
        m_unit.GetUnitSoundManager()?.OnAnimatorSoundStop3D(m_unit.CurSkillId);
        return true;
    }

    private void JoinCast(ConditionType kind, CUnit target, bool isCalled)
    {
        var sid = FirstSkillOf(kind);
        Prepare(sid);
        if (isCalled)
        {
            m_unit.RemoveSuppressStatus();
            m_unit.UseCooperateSkill("CooperateStart", true);
            m_unit.GetInitiativenessManager().ReplenishEnergy(sid, -1, 0);
        }
        m_unit.CurSkillId = sid;
        m_unit.UseSkill_Unit(sid, target, -1, true, null);
    }

    private bool HasWholeGroup()
    {
        var group = FindGroup();
        foreach (var member in group.Values)
            if (member.UnitIsDead())
                return false;
        return group.Count >= SmallestGroup;
    }

    private Dictionary<uint, CUnit> FindGroup()
    {
        (m_CooperateDic ??= []).Clear();
        BattleToolkits.FindUnit_With_Fetter(m_CooperateDic, attributes.GetTroop()!.UnitsMap, attributes.GetFetter(), isForce: false);
        return m_CooperateDic;
    }
}
