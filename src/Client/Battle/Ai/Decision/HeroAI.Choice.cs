using Engine;

namespace GameHost;

/// <summary>Selects the skill to cast. Accepting a skill also aims it and makes it the unit's current skill.</summary>
public partial class HeroAI
{
    private SummonLimitCheck? check;

    /// <summary>Returns the usable skill with the highest priority (the first in the skill book if equal), or 0.</summary>
    public virtual int CanUseSkill()
    {
        var (chosen, best) = (0, -1);
        foreach (var (sid, skill) in skillMap)
        {
            if (best != -1 && best >= skill._skillPriority || !IsReady(sid) || !CanCast(skill))
                continue;
            if (CheckSkillCondition(skill, sid) && !IsMovementSkillBlocked(skill) && TrySelect(skill, sid))
                (chosen, best) = (sid, Math.Max(best, skill._skillPriority));
        }
        return chosen;
    }

    /// <summary>Returns the last usable skill among those that can be cast while stunned or silenced, or 0.</summary>
    public virtual int CanUseForciblySkill()
    {
        var chosen = 0;
        foreach (var (sid, skill) in skillMap)
        {
            if (!IsForcible(skill) || !IsReady(sid) || !CanCast(skill))
                continue;
            if (IsMovementSkillBlocked(skill))
                Log.Info("IsHaveMoveType and isBinding");
            else if (CheckSkillCondition(skill, sid) && TrySelect(skill, sid))
                chosen = sid;
        }
        return chosen;
    }

    /// <summary>Whether the skill's trigger condition is met and the battlefield has room for the units it summons.</summary>
    public virtual bool CheckSkillCondition(BattleSequenceSkillInfo skillInfo, int skillId) =>
        FindSkill(skillId) is not { } skill || IsTriggered(skillInfo, (ConditionType)skill._conditionType) && HasSummonCapacityFor(skill);

    /// <summary>Whether the unit can cast the skill now. If so, also aims the skill: sets the unit's target or aim point.</summary>
    public virtual bool CanUseSkillId(int skillId)
    {
        if (FindSkill(skillId) is not { } skill || !IsReady(skillId) || !CanCast(skill))
            return false;
        return (Nocuity)skill._nocuity switch
        {
            Nocuity.Opposite => CanUseSkillId_Opposite(skillId),
            Nocuity.Friendly => CanUseSkillId_Friendly(skillId),
            Nocuity.Both => CanUseSkillId_Both(skillId),
            _ => false,
        };
    }

    /// <summary>
    /// Whether the unit cannot cast the skill because it is stunned or silenced. Always false for skills that ignore these states.
    /// </summary>
    public bool IsForbidden(BattleSequenceSkillInfo skill) => !IsForcible(skill) && (unit.Unmovable() || unit.Forbidden_magic());

    private static bool IsForcible(BattleSequenceSkillInfo skill) => skill._utype == (int)SkillsType.forcibly;

    private bool IsReady(int sid) => unit.Get_Unit_CD_Time_Cur(sid) <= 0;

    private bool CanCast(BattleSequenceSkillInfo skill) => !unit.Cooperate() && unit.Activate()
        && !IsForbidden(skill) && (IsForcible(skill) || !unit.UnAffect() && !unit.UnUseSkill());

    /// <summary>
    /// Whether the unit cannot cast the skill because the skill would move it, but the unit is rooted, or runs to the gate without a
    /// behaviour tree that could carry out the movement.
    /// </summary>
    private bool IsMovementSkillBlocked(BattleSequenceSkillInfo skill) => unit.m_binding && skill._moveType != (int)MoveType.Normal_Move
        || unit.FollowsGateLane() && unit.m_AIScriptName == AIScriptsName.SimpleAI_Name
            && BehaviourTreeByMoveType.RequestFor((MoveType)skill._moveType) != SkillTreeChangeType.None;

    private bool TrySelect(BattleSequenceSkillInfo skill, int sid)
    {
        if (IsGroupSkill(skill) && !(IsGroupAlive() && HasCompanionFor(skill)) || !CanUseSkillId(sid))
            return false;
        unit.CurSkillId = sid;
        return true;
    }

    private bool HasSummonCapacityFor(BattleSequenceSkillInfo skill) =>
        skill._utypeMini != (int)SkillsTypeMini.Summon
        || (check ??= new SummonLimitCheck()).CanSummon(skill, Battlefield.SupportDic);

    private bool IsTriggered(BattleSequenceSkillInfo skill, ConditionType condition) => condition switch
    {
        ConditionType.DEATH_TRIGGER => unit.UnitIsDead() && skill._enable,
        ConditionType.COUNT_LIMIT_ONE => skill._enable,
        ConditionType.STRIKE_BACK => unit.m_strikeBackTarget.IsAlive(),
        ConditionType.Skill_Frequency => HasCounted(unit.m_skillFrequency, skill._skillFrequency),
        ConditionType.Skill_COUNT => HasCounted(unit.m_skillCount, skill._skillCount),
        ConditionType.ATK_COUNT => HasCounted(unit.m_attackCount, skill._atkFrequency),
        ConditionType.DEF_COUNT => HasCounted(unit.m_harm_phy, skill._defFrequency),
        ConditionType.DoubleHitPoint => HasCounted(unit.doubleHitPoint, skill._atkFrequency),
        ConditionType.HP_CHANGE_SELF => HasLost(unit.MaxHp - unit.CurHp, skill),
        ConditionType.HP_REDUCE_RATE => HasLost(-unit.m_hp_reduce, skill),
        _ => true,
    };

    private static bool HasCounted(int count, int needed) => needed <= 0 || count >= needed;

    private bool HasLost(int hp, BattleSequenceSkillInfo skill) => hp >= -(skill._hpChange / 100f * unit.MaxHp);
}
