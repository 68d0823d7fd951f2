using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>Resolves the location code of an army's skill to troops and soldiers.</summary>
internal static class ArmySkillTargeting
{
    private const int WholeCamp = 0;
    private const int StrongestRangedEnemy = 55;

    // Location codes for all troops of a race, on the own side or the enemy's: this number plus the id of the race.
    private const int OwnRace = 100;
    private const int EnemyRace = 200;

    /// <summary>Returns the soldiers to whom an army skill of <paramref name="camp"/> is granted when the troops are placed.</summary>
    public static IEnumerable<CUnit> Learners(int code, int camp, Troops troops) =>
        code == WholeCamp ? troops.Values.Where(troop => troop.Camp == camp).SelectMany(troop => troop.UnitsMap.Values)
        : RaceOf(code, EnemyRace) is null ? SelectTroops(code, camp, troops).SelectMany(troop => SelectSoldiers(code, troop))
        : [];

    /// <summary>
    /// Returns the soldiers of a troop joining later to whom an army skill is granted, whichever camp the troop belongs to.
    /// </summary>
    public static IEnumerable<CUnit> LateLearners(int code, CTroop troop) =>
        (RuleOf(code) is not null && code != StrongestRangedEnemy) || RaceOf(code, OwnRace) == troop.Race ? SelectSoldiers(code, troop)
        : [];

    /// <summary>Returns the troops that a location code selects: all of a race on the own side, otherwise at most one.</summary>
    public static IEnumerable<CTroop> SelectTroops(int code, int camp, Troops troops)
    {
        if (RuleOf(code) is { } rule)
            return rule.ChooseTroop(camp, troops) is { } chosen ? [chosen] : [];
        return RaceOf(code, OwnRace) is { } race
            ? troops.Values.Where(troop => troop.Camp == camp && troop.Race == race)
            : troops.Values.Where(troop => troop.Camp == CampIds.Other(camp) && troop.Race == RaceOf(code, EnemyRace)).Take(1);
    }

    /// <summary>Returns the soldiers that a location code selects in a troop: one, or all.</summary>
    public static IEnumerable<CUnit> SelectSoldiers(int code, CTroop troop)
    {
        if (RuleOf(code) is not { MemberChoice: not TroopMemberChoice.WholeTroop } rule)
            return troop.UnitsMap.Values;
        return rule.ChooseUnit(troop) is { } unit ? [unit] : [];
    }

    /// <summary>
    /// Returns the location rule of a code that army skills support. Null for all other codes, including some that commanders can use.
    /// </summary>
    public static TargetLocationRule? RuleOf(int code) => code is 51 or 54 or 55 or 56 or 58 ? TargetLocationRule.Of(code) : null;

    private static int? RaceOf(int code, int first) =>
        (Army_Race)(code - first) is >= Army_Race.Army_Human and <= Army_Race.Army_Nagas ? code - first : null;
}
