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
            return Camps.Enemy;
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
            if (Holds((VictoryTest)test, rule.camp, condition) is not { } result)
                continue;
            if (!result)
                return false;
            holds = true;
        }
        return holds;
    }

    private bool? Holds(VictoryTest test, int camp, BattleVictoryCondition condition)
    {
        var (own, opponent) = (camp == Camps.Self ? Camps.Self : Camps.Enemy, Camps.Other(camp));
        return test switch
        {
            VictoryTest.OpponentsDead => UnitIsAllDead(opponent),
            VictoryTest.TimeUp => CurBattleTime >= condition.fightingTime,
            VictoryTest.SpecialOpponentFallen => SpecialUnitIsDead(opponent, condition.specialTarget, condition.percent),
            VictoryTest.OpposingBuildingsDestroyed => m_BuildingManager?.BuildingIsAllDead(opponent) ?? true,
            VictoryTest.OwnBuildingsDestroyed => m_BuildingManager?.BuildingIsAllDead(own) ?? true,
            VictoryTest.OwnTroopsDead => UnitIsAllDead(own),
            VictoryTest.TroopsWipedOut => lostTroops[Camps.Other(own)].Count >= condition.killCount,
            VictoryTest.ReliefWipedOut => lostRelief[Camps.Other(own)].Count >= condition.killReliefCount,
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

    private bool SpecialUnitIsDead(int camp, int kind, float share)
    {
        var hasFallen = false;
        foreach (var troop in new TroopsOfCamp(TroopObjDic, camp))
            hasFallen |= !troop.WipeOut && HasWeakened(troop, kind, share);
        if (!hasFallen)
            return false;
        foreach (var troop in Snapshot.Of(TroopObjDic.Values))
            if (troop.Camp == camp)
                troop.SetDead();
        return true;
    }

    private static bool HasWeakened(CTroop troop, int kind, float share)
    {
        foreach (var unit in troop.UnitsMap.Values)
        {
            if (unit.m_modeId == kind && (float)unit.CurHp / unit.MaxHp <= share)
                return true;
        }
        return false;
    }
}
