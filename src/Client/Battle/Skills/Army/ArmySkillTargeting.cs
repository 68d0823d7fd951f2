using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>Resolves the location code of an army's skill to troops and soldiers.</summary>
internal static class ArmySkillTargeting
{
    private const int WholeCamp = 0;
    private const int StrongestRangedEnemy = 55;

    // Location codes for all troops of a race, on the own side or the enemy's: this number plus the id of the race.
    private const int OwnRaceCodeOffset = 100;
    private const int EnemyRaceCodeOffset = 200;

    /// <summary>Returns the soldiers to whom an army skill of <paramref name="camp"/> is granted when the troops are placed.</summary>
    public static IEnumerable<CUnit> SelectGrantReceivers(int locationCode, int camp, Troops troops) =>
        locationCode == WholeCamp ? troops.Values.Where(troop => troop.Camp == camp).SelectMany(troop => troop.UnitsMap.Values)
        : RaceOf(locationCode, EnemyRaceCodeOffset) is null
            ? SelectTroops(locationCode, camp, troops).SelectMany(troop => SelectSoldiers(locationCode, troop))
            : [];

    /// <summary>
    /// Returns the soldiers of a troop joining later to whom an army skill is granted, whichever camp the troop belongs to.
    /// </summary>
    public static IEnumerable<CUnit> SelectLateGrantReceivers(int locationCode, CTroop troop) =>
        (FindSupportedRule(locationCode) is not null && locationCode != StrongestRangedEnemy)
        || RaceOf(locationCode, OwnRaceCodeOffset) == troop.Race
            ? SelectSoldiers(locationCode, troop)
            : [];

    /// <summary>Returns the troops that a location code selects: all of a race on the own side, otherwise at most one.</summary>
    public static IEnumerable<CTroop> SelectTroops(int locationCode, int camp, Troops troops)
    {
        if (FindSupportedRule(locationCode) is { } rule)
            return rule.ChooseTroop(camp, troops) is { } chosen ? [chosen] : [];
        return RaceOf(locationCode, OwnRaceCodeOffset) is { } race
            ? troops.Values.Where(troop => troop.Camp == camp && troop.Race == race)
            : troops.Values.Where(troop => troop.Camp == CampIds.Other(camp) && troop.Race == RaceOf(locationCode, EnemyRaceCodeOffset))
                .Take(1);
    }

    /// <summary>Returns the soldiers that a location code selects in a troop: one, or all.</summary>
    public static IEnumerable<CUnit> SelectSoldiers(int locationCode, CTroop troop)
    {
        if (FindSupportedRule(locationCode) is not { MemberChoice: not TroopMemberSelection.WholeTroop } rule)
            return troop.UnitsMap.Values;
        return rule.ChooseUnit(troop) is { } unit ? [unit] : [];
    }

    /// <summary>
    /// Returns the location rule of a code that army skills support. Null for all other codes, including some that commanders can use.
    /// </summary>
    public static TargetLocationRule? FindSupportedRule(int locationCode) =>
        locationCode is 51 or 54 or 55 or 56 or 58 ? TargetLocationRule.Of(locationCode) : null;

    private static int? RaceOf(int locationCode, int offset) =>
        (Army_Race)(locationCode - offset) is >= Army_Race.Army_Human and <= Army_Race.Army_Nagas ? locationCode - offset : null;
}
