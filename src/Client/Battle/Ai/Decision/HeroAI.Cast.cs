namespace GameHost;

/// <summary>Casts the selected skill, alone or together with the other units of the same fetter (a group within a troop).</summary>
public partial class HeroAI
{
    private const int MinGroupSize = 2;

    private Dictionary<uint, CUnit>? cooperateDic;

    /// <summary>Whether several units of a troop must cast the skill together.</summary>
    public static bool IsGroupSkill(BattleSequenceSkillInfo skill) =>
        (ConditionType)skill._conditionType is ConditionType.Cooperate_Skill or ConditionType.Zoarium_Skill;

    /// <summary>Applies the effect unit that precedes the skill, if it has one, to the unit itself.</summary>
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
    /// Makes all active units of this unit's fetter (a group within the troop) cast their group skills together,
    /// even if these are not ready, and starts the cooldown of the whole fetter. Returns false if the unit is alone.
    /// </summary>
    public bool CastAsGroup(BattleSequenceSkillInfo skill, CUnit target)
    {
        var (kind, group) = ((ConditionType)skill._conditionType, FindGroup());
        if (group.Count < MinGroupSize)
            return false;
        foreach (var member in group.Values)
            if (!member.UnitIsEffective())
                member.AI?.JoinCast(kind, target, isCalled: member != unit);
        // The cooldown starts for the whole fetter: a unit that was stunned or charging would otherwise start a second group cast.
        foreach (var comrade in unit.m_Troop!.UnitsMap.Values)
            if (comrade.m_fetter == unit.m_fetter)
                comrade.AI?.StartGroupCooldown(kind);
        return true;
    }

    /// <summary>Resets the counter that triggers the skill, such as the number of the unit's attacks. Called after each cast.</summary>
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

    /// <summary>Interrupts the unit's current skill and stops its effects and sounds.</summary>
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

    private bool IsGroupAlive()
    {
        var group = FindGroup();
        foreach (var member in group.Values)
            if (member.UnitIsDead())
                return false;
        return group.Count >= MinGroupSize;
    }

    /// <summary>
    /// Whether the troop still has an inactive companion into which the skill can merge the group. Without one, the merged units would be
    /// lost for nothing. Always true for skills that do not merge units.
    /// </summary>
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
