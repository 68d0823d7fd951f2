using Engine;

namespace GameHost;

// Who has won.
public sealed partial class BattlefieldLogic
{
    private const int Undecided = 0;

    public float GetBattleFightingTime() => input.m_BattleVictoryCondition?.fightingTime ?? 0f;

    /// <summary>The camp of the last rule that holds. Whatever they say, the player has lost when nobody is left on the field.</summary>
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

    /// <summary>All its tests hold, of which it needs one that is known. They are made in their order until one fails.</summary>
    private bool IsAchieveCondition(BattleVictoryConditionInfo rule, BattleVictoryCondition condition)
    {
        var holds = false;
        foreach (var test in rule.conditionTypeList)
        {
            if (Holds((VictoryConditionKind)test, rule.camp, condition) is not { } result)
                continue;
            if (!result)
                return false;
            holds = true;
        }
        return holds;
    }

    private bool? Holds(VictoryConditionKind kind, int camp, BattleVictoryCondition condition)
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
        foreach (var troop in new TroopsOfCamp(TroopObjDic, camp))
            if (!troop.IsAllDie)
                return false;
        return true;
    }

    private bool SpecialUnitIsDead(int camp, int kind, float fraction)
    {
        var hasFallen = false;
        foreach (var troop in new TroopsOfCamp(TroopObjDic, camp))
            hasFallen |= !troop.WipeOut && HasWeakened(troop, kind, fraction);
        if (!hasFallen)
            return false;
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
            if (troop.Camp == camp)
                troop.SetDead();
        return true;
    }

    private static bool HasWeakened(CTroop troop, int kind, float fraction)
    {
        foreach (var unit in troop.UnitsMap.Values)
        {
            if (unit.m_modeId == kind && (float)unit.CurHp / unit.MaxHp <= fraction)
                return true;
        }
        return false;
    }
}
