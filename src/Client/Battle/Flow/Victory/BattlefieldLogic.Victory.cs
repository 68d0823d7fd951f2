using Engine;

namespace GameHost;

// Victory conditions.
public sealed partial class BattlefieldLogic
{
    private const int Undecided = 0;

    /// <summary>Camp that has won the current wave. The wave continues for a moment if that camp must rise for the next one.</summary>
    private int waveWinner;

    public float GetBattleFightingTime() => input.m_BattleVictoryCondition?.fightingTime ?? 0f;

    /// <summary>
    /// Returns the camp of the last rule that is met. If no troops are left on the field, the enemy wins regardless of the rules.
    /// </summary>
    private int CheckVictoryCondition(BattleVictoryCondition? condition)
    {
        if (TroopObjDic.Count == 0)
            return CampIds.Enemy;
        if (condition?.mVictoryConditionInfoList is not { } rules)
            return Undecided;
        var winner = Undecided;
        foreach (var rule in rules)
            if (rule?.conditionTypeList is not null && IsAchieveCondition(rule, condition))
                winner = rule.camp;
        return winner;
    }

    /// <summary>
    /// True when the rule has known conditions and all are met. Evaluates them in order and stops at the first that is not met, because a
    /// condition can have side effects.
    /// </summary>
    private bool IsAchieveCondition(BattleVictoryConditionInfo rule, BattleVictoryCondition condition)
    {
        var holds = false;
        foreach (var test in rule.conditionTypeList)
        {
            if (IsConditionMet((VictoryConditionKind)test, rule.camp, condition) is not { } result)
                continue;
            if (!result)
                return false;
            holds = true;
        }
        return holds;
    }

    private bool? IsConditionMet(VictoryConditionKind kind, int camp, BattleVictoryCondition condition)
    {
        var (own, opponent) = (camp == CampIds.Self ? CampIds.Self : CampIds.Enemy, CampIds.Other(camp));
        return kind switch
        {
            VictoryConditionKind.OpponentsDead => UnitIsAllDead(opponent),
            VictoryConditionKind.TimeUp => CurBattleTime >= condition.fightingTime,
            VictoryConditionKind.SpecialOpponentFallen => SpecialUnitIsDead(opponent, condition.specialTarget, condition.percent),
            VictoryConditionKind.OpposingBuildingsDestroyed => m_BuildingManager?.BuildingIsAllDead(opponent) ?? true,
            VictoryConditionKind.OwnBuildingsDestroyed => m_BuildingManager?.BuildingIsAllDead(own) ?? true,
            VictoryConditionKind.OwnTroopsDead => UnitIsAllDead(own),
            VictoryConditionKind.TroopsWipedOut => lostTroops[CampIds.Other(own)].Count >= condition.killCount,
            VictoryConditionKind.ReliefWipedOut => lostRelief[CampIds.Other(own)].Count >= condition.killReliefCount,
            _ => null,
        };
    }

    private bool UnitIsAllDead(int camp)
    {
        foreach (var troop in new CampTroopEnumerator(TroopObjDic, camp))
            if (!troop.IsAllDie)
                return false;
        return true;
    }

    /// <summary>Whether a camp has nobody left but the dead whose reaction to their death is still to come, such as rising again.</summary>
    private bool IsOnlyRising(int camp)
    {
        var isRising = false;
        foreach (var troop in new CampTroopEnumerator(TroopObjDic, camp))
        {
            if (BattleToolkits.FindAnyActiveUnitByTroop(troop.UnitsMap) is not null)
                return false;
            isRising |= !troop.IsAllDie;
        }
        return isRising;
    }

    private bool SpecialUnitIsDead(int camp, int kind, float fraction)
    {
        var hasFallen = false;
        foreach (var troop in new CampTroopEnumerator(TroopObjDic, camp))
            hasFallen |= !troop.WipeOut && HasUnitBelowHealth(troop, kind, fraction);
        if (!hasFallen)
            return false;
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
            if (troop.Camp == camp)
                troop.SetDead();
        return true;
    }

    private static bool HasUnitBelowHealth(CTroop troop, int kind, float fraction)
    {
        foreach (var unit in troop.UnitsMap.Values)
        {
            if (unit.m_modeId == kind && (float)unit.CurHp / unit.MaxHp <= fraction)
                return true;
        }
        return false;
    }
}
