using Engine;

namespace GameHost;

/// <summary>Aims skills: one rule for each destination type. A rule that succeeds has set the unit's target or aim point.</summary>
public partial class HeroAI
{
    private int EnemyCamp => CampIds.Other(unit.m_camp);

    public virtual bool CanUseSkillId_Opposite(int skillId) => FindSkill(skillId) is { } skill && (DesType)skill._destinationType switch
    {
        DesType.All => true,
        DesType.Self => AimAt(unit),
        DesType.Enemy_MaxHarmer => AimAt(WorstAttacker()),
        DesType.Enemy_DIR => AimAt(Find(skill)) && AimTowardsTarget(RadiusOf(skill)),
        DesType.Enemy_MinHp => AimAt(Weakest(UnitsInArea(skill, RangeOf(skill), EnemyCamp), leadersOnly: false)),
        DesType.Opposite_MinimumHp_Unit_Require_Leader => AimAt(WeakestLeaderOrOther(UnitsInArea(skill, RangeOf(skill), EnemyCamp))),
        DesType.Enemy_Dis => AimAt(FirstOf(UnitsInArea(skill, RadiusOf(skill), EnemyCamp), Army_Type.Army_Shoot, Army_Type.Army_Magic)),
        DesType.Friend_Defensive_Troop => AimAt(FirstOf(UnitsInArea(skill, RadiusOf(skill), unit.m_camp), Army_Type.Army_Defensive)),
        DesType.Enemy_Farthest_Troop => AimAtFarthestTroop(),
        DesType.Enemy_MaxATK_Troop => AimAtAnyOf(StrongestTroop()),
        DesType.Enemy_SecondATK_Troop => AimAtAnyOf(StrongestTroop(except: StrongestTroop())),
        DesType.StrikeBack => unit.m_strikeBackTarget is { } attacker && Reaches(attacker, RangeOf(skill)) && AimAt(attacker),
        DesType.Opposite_Troop_Max_Amount_Unit_Max_Hp => AimAtLargestTroop(),
        _ => AimForEitherCamp(skill),
    };

    public virtual bool CanUseSkillId_Friendly(int skillId) => FindSkill(skillId) is { } skill && (DesType)skill._destinationType switch
    {
        DesType.Self or DesType.Friend => true,
        DesType.Friend_Troop_Min_Hp_Unit_Min_Hp => AimAtWeakestFriend(),
        _ => AimForEitherCamp(skill),
    };

    /// <summary>Whether a skill for both sides has a target. Unlike the other rules, this one does not set the unit's target.</summary>
    public virtual bool CanUseSkillId_Both(int skillId) => FindSkill(skillId) is { } skill && (DesType)skill._destinationType switch
    {
        DesType.All => true,
        DesType.Enemy => Find(skill, skill._destinationCount) is not null,
        _ => false,
    };

    private bool AimForEitherCamp(BattleSequenceSkillInfo skill) => (DesType)skill._destinationType switch
    {
        DesType.Enemy or DesType.Opposite_Troop_Unit_Require_Leader => AimAt(Find(skill, skill._destinationCount)),
        DesType.Opposite_Troop_Unit_Require_LittleArmor => AimAt(Find(skill)),
        DesType.Enemy_LittleArmor_Leader => AimAt(Find(skill, prefersLeaders: true)),
        DesType.Friend_Troop_Center => AimAtOwnTroop(),
        _ => false,
    };

    private bool AimAt(CUnit? target)
    {
        if (target is not null)
            unit.CurTargetUnit = target;
        return target is not null;
    }

    private bool AimTowardsTarget(float distance)
    {
        var from = unit.Position;
        var point = from + (unit.CurTargetUnit!.Position - from).Normalized() * distance;
        unit.m_curTargetPos = point with { Y = unit.m_curTargetPos.Y };
        return true;
    }

    private float RangeOf(BattleSequenceSkillInfo skill) => RadiusOf(skill) + unit.m_radius;

    private CUnit? Find(BattleSequenceSkillInfo skill, int minCount = 1, bool prefersLeaders = false) =>
        unit.FindSkillTarget(skill._sid, RangeOf(skill), (DesType)skill._destinationType, EnemyCamp, minCount, prefersLeaders);

    /// <summary>
    /// Returns the living units of a camp in the area of a skill, centred on this unit. The next search overwrites the returned dictionary.
    /// </summary>
    private Dictionary<uint, CUnit> UnitsInArea(BattleSequenceSkillInfo skill, float radius, int camp)
    {
        var dicTarget = Battlefield.GetScratchMap();
        Battlefield.m_skillLogic.GetDestinationObjects(
            unit.Position, skill._rect, radius, dicTarget, unit.Owner, camp, 0, (CollectionAnchors)skill._collectionAnchors);
        foreach (var (id, unit) in dicTarget)
            if (unit.UnitIsDead() || unit.m_camp != camp)
                dicTarget.Remove(id);
        return dicTarget;
    }

    private static CUnit? WeakestLeaderOrOther(Dictionary<uint, CUnit> units) =>
        Weakest(units, leadersOnly: true) ?? Weakest(units, leadersOnly: false);

    private static CUnit? Weakest(Dictionary<uint, CUnit> units, bool leadersOnly)
    {
        var (weakest, min) = ((CUnit?)null, int.MaxValue);
        foreach (var unit in units.Values)
        {
            if (unit.CurHp < min && (!leadersOnly || unit.m_leader >= 1))
                (weakest, min) = (unit, unit.CurHp);
        }
        return weakest;
    }

    /// <summary>
    /// Returns the first unit that belongs to one of the given army types. If there is none, returns the first unit of any type.
    /// </summary>
    private static CUnit? FirstOf(Dictionary<uint, CUnit> units, params ReadOnlySpan<Army_Type> kinds)
    {
        CUnit? first = null;
        foreach (var unit in units.Values)
        {
            first ??= unit;
            foreach (var kind in kinds)
                if (unit.m_numbering == (int)kind)
                    return unit;
        }
        return first;
    }

    /// <summary>
    /// Returns the living enemy that has dealt the most damage to this unit; null if there is none. Damage is stored as negative numbers,
    /// so the lowest sum wins.
    /// </summary>
    private CUnit? WorstAttacker()
    {
        if (unit.Unit_Void())
            return null;
        var (worst, lowest) = ((CUnit?)null, 0);
        foreach (var (uid, harm) in unit.m_harmValueDic)
        {
            if (Battlefield.FindUnit_By_ID(uid) is not { } attacker || !attacker.IsValidTarget() || attacker.m_camp != EnemyCamp)
                continue;
            if (worst is null || harm < lowest)
                (worst, lowest) = (attacker, harm);
        }
        return worst;
    }
}
