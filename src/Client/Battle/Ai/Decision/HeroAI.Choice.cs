using Engine;

namespace GameHost;

/// <summary>Which skill of the book is to be cast. To accept a skill is also to aim it and to make it the soldier's current one.</summary>
public partial class HeroAI
{
    private SummonCapacity? summonCapacity;

    /// <summary>The usable skill of the highest priority, the first in the book among equals; 0 for none.</summary>
    public virtual int CanUseSkill()
    {
        var (chosen, best) = (0, -1);
        foreach (var (sid, skill) in skillMap)
        {
            if (best != -1 && best >= skill._skillPriority || !IsReady(sid) || !CanCast(skill))
                continue;
            if (CheckSkillCondition(skill, sid) && !IsMovementSkillBlocked(skill) && Accept(skill, sid))
                (chosen, best) = (sid, Math.Max(best, skill._skillPriority));
        }
        return chosen;
    }

    /// <summary>The last usable skill among those that no state can forbid; 0 for none.</summary>
    public virtual int CanUseForciblySkill()
    {
        var chosen = 0;
        foreach (var (sid, skill) in skillMap)
        {
            if (!IsForcible(skill) || !IsReady(sid) || !CanCast(skill))
                continue;
            if (IsMovementSkillBlocked(skill))
                Log.Info("IsHaveMoveType and isBinding");
            else if (CheckSkillCondition(skill, sid) && Accept(skill, sid))
                chosen = sid;
        }
        return chosen;
    }

    /// <summary>Whether what triggers the skill has happened, and there is room for what it summons.</summary>
    public virtual bool CheckSkillCondition(BattleSequenceSkillInfo skillInfo, int skillId) =>
        FindSkill(skillId) is not { } skill || IsTriggered(skillInfo, (ConditionType)skill._conditionType) && HasSummonCapacityFor(skill);

    /// <summary>Whether the skill can be cast now; if so it has been aimed.</summary>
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

    /// <summary>Whether the soldier is stunned or silenced, and the skill is one that this forbids.</summary>
    public bool IsForbidden(BattleSequenceSkillInfo skill) => !IsForcible(skill) && (unit.Unmovable() || unit.Forbidden_magic());

    private static bool IsForcible(BattleSequenceSkillInfo skill) => skill._utype == (int)SkillsType.forcibly;

    private bool IsReady(int sid) => unit.Get_Unit_CD_Time_Cur(sid) <= 0;

    private bool CanCast(BattleSequenceSkillInfo skill) => !unit.Cooperate() && unit.Activate()
        && !IsForbidden(skill) && (IsForcible(skill) || !unit.UnAffect() && !unit.UnUseSkill());

    /// <summary>The skill would move him, and he is bound.</summary>
    private bool IsMovementSkillBlocked(BattleSequenceSkillInfo skill) => skill._moveType != (int)MoveType.Normal_Move && unit.m_binding;

    private bool Accept(BattleSequenceSkillInfo skill, int sid)
    {
        if (IsCastTogether(skill) && !(HasWholeGroup() && HasCompanionFor(skill)) || !CanUseSkillId(sid))
            return false;
        unit.CurSkillId = sid;
        return true;
    }

    private bool HasSummonCapacityFor(BattleSequenceSkillInfo skill) =>
        skill._utypeMini != (int)SkillsTypeMini.Summon || (summonCapacity ??= new SummonCapacity())
        .CanSummon(skill, Battlefield.SupportDic);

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
