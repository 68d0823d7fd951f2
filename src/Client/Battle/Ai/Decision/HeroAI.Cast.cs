namespace GameHost;

/// <summary>Has the chosen skill cast, by the soldier alone or with those who share his fetter.</summary>
public partial class HeroAI
{
    private const int MinGroupSize = 2;

    private Dictionary<uint, CUnit>? cooperateDic;

    public static bool IsCastTogether(BattleSequenceSkillInfo skill) =>
        (ConditionType)skill._conditionType is ConditionType.Cooperate_Skill or ConditionType.Zoarium_Skill;

    /// <summary>Runs the effect unit on the soldier that goes before a skill of his book, if it has one.</summary>
    public void Prepare(int sid)
    {
        if (FindSkill(sid) is { _nBattleSkillInfoBy: >= 1 and var uid })
            unit.AddOneBattleSkill_Pre(unit, unit.Position, false, uid, 0f, 0);
    }

    public void Cast(int sid, CUnit? target)
    {
        if (!unit.UseSkill_Unit(sid, target, -1, true, null))
            return;
        unit.UseSkillEvent(sid, unit);
        unit.m_skillCount++;
    }

    /// <summary>
    /// Every member of the group casts his own skill of that kind, ready or not. Then all who share the fetter rest: one who was stunned
    /// or on a charge would otherwise call the others again, in the middle of their cast. False for a soldier who is alone.
    /// </summary>
    public bool CastTogether(BattleSequenceSkillInfo skill, CUnit target)
    {
        var (kind, group) = ((ConditionType)skill._conditionType, FindGroup());
        if (group.Count < MinGroupSize)
            return false;
        foreach (var member in group.Values)
            if (!member.UnitIsEffective())
                member.AI?.JoinCast(kind, target, isCalled: member != unit);
        foreach (var comrade in unit.m_Troop!.UnitsMap.Values)
            if (comrade.m_fetter == unit.m_fetter)
                comrade.AI?.StartGroupCooldown(kind);
        return true;
    }

    /// <summary>What a skill has been waiting for is counted from nothing again.</summary>
    public void ResetCounterOf(int sid)
    {
        var condition = (ConditionType?)FindSkill(sid)?._conditionType;
        if (condition == ConditionType.ATK_COUNT)
            unit.m_attackCount = 0;
        else if (condition == ConditionType.Skill_Frequency)
            unit.m_skillFrequency = 0;
        else if (condition == ConditionType.Skill_COUNT)
            unit.m_skillCount = 0;
    }

    /// <summary>Breaks off his own cast, with all that is seen and heard of it.</summary>
    public bool BreakInSelfCurSkill()
    {
        unit.BreakInSkill("BreakInSelfCurSkill", true);
        unit.GetEffectManager()?.StopAllEffectByType(EffectType.EBodyEffect);
        unit.GetEffectManager()?.StopAllActionEventEffect();
        unit.GetUnitSoundManager()?.OnAnimatorSoundStop3D(unit.CurSkillId);
        return true;
    }

    private void JoinCast(ConditionType kind, CUnit target, bool isCalled)
    {
        var sid = FirstSkillOf(kind);
        Prepare(sid);
        if (isCalled)
        {
            unit.RemoveSuppressStatus();
            unit.UseCooperateSkill("CooperateStart", true);
            unit.GetInitiativenessManager().ReplenishEnergy(sid, -1, 0);
        }
        unit.CurSkillId = sid;
        unit.UseSkill_Unit(sid, target, -1, true, null);
    }

    private void StartGroupCooldown(ConditionType kind) =>
        unit.GetInitiativenessManager().Update_Unit_CD_Time_Cur(FirstSkillOf(kind), 0f, 0f);

    private bool HasWholeGroup()
    {
        var group = FindGroup();
        foreach (var member in group.Values)
            if (member.UnitIsDead())
                return false;
        return group.Count >= MinGroupSize;
    }

    /// <summary>Without a companion who still sleeps, they would give themselves up for nothing.</summary>
    private bool HasCompanionFor(BattleSequenceSkillInfo skill)
    {
        if ((ConditionType)skill._conditionType != ConditionType.Zoarium_Skill)
            return true;
        foreach (var comrade in unit.m_Troop!.UnitsMap.Values)
            if (comrade.IsCompanion && !comrade.Activate() && !comrade.UnitIsDead())
                return true;
        return false;
    }

    private Dictionary<uint, CUnit> FindGroup()
    {
        (cooperateDic ??= []).Clear();
        BattleToolkits.FindUnit_With_Fetter(cooperateDic, unit.m_Troop!.UnitsMap, unit.m_fetter, isForce: false);
        return cooperateDic;
    }
}
