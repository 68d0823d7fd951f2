using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>Whom the location code of an army's skill means.</summary>
internal static class ArmySkillTargeting
{
    private const int WholeCamp = 0;
    private const int StrongestRangedEnemy = 55;

    // The race is added to these.
    private const int OwnRace = 100;
    private const int EnemyRace = 200;

    /// <summary>Who learns a skill of this camp when the troops are placed.</summary>
    public static IEnumerable<CUnit> Learners(int code, int camp, Troops troops) =>
        code == WholeCamp ? troops.Values.Where(troop => troop.Camp == camp).SelectMany(troop => troop.UnitsMap.Values)
        : RaceOf(code, EnemyRace) is null ? TroopsMeant(code, camp, troops).SelectMany(troop => SoldiersMeant(code, troop))
        : [];

    /// <summary>Who learns it in a troop that joins later, of whichever camp.</summary>
    public static IEnumerable<CUnit> LateLearners(int code, CTroop troop) =>
        (RuleOf(code) is not null && code != StrongestRangedEnemy) || RaceOf(code, OwnRace) == troop.Race ? SoldiersMeant(code, troop) : [];

    /// <summary>One troop, or all of a race on the own side.</summary>
    public static IEnumerable<CTroop> TroopsMeant(int code, int camp, Troops troops)
    {
        if (RuleOf(code) is { } rule)
            return rule.ChooseTroop(camp, troops) is { } chosen ? [chosen] : [];
        return RaceOf(code, OwnRace) is { } race
            ? troops.Values.Where(troop => troop.Camp == camp && troop.Race == race)
            : troops.Values.Where(troop => troop.Camp == CampIds.Other(camp) && troop.Race == RaceOf(code, EnemyRace)).Take(1);
    }

    /// <summary>One soldier of a troop that is meant, or all.</summary>
    public static IEnumerable<CUnit> SoldiersMeant(int code, CTroop troop)
    {
        if (RuleOf(code) is not { Pick: not TroopMemberChoice.WholeTroop } rule)
            return troop.UnitsMap.Values;
        return rule.ChooseUnit(troop) is { } unit ? [unit] : [];
    }

    /// <summary>Armies know only some of the commanders' rules.</summary>
    public static LocationRule? RuleOf(int code) => code is 51 or 54 or 55 or 56 or 58 ? LocationRule.Of(code) : null;

    private static int? RaceOf(int code, int first) =>
        (Army_Race)(code - first) is >= Army_Race.Army_Human and <= Army_Race.Army_Nagas ? code - first : null;
}
