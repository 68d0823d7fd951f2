using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>Resolves the location code of an army's skill to troops and soldiers.</summary>
internal static class ArmySkillTargetResolver
{
    private const int WholeCamp = 0;
    private const int StrongestRangedEnemy = 55;

    /// <summary>A location code of this number plus the id of a race selects all own troops of that race.</summary>
    private const int OwnRaceCodeOffset = 100;

    /// <summary>A location code of this number plus the id of a race selects the first enemy troop of that race.</summary>
    private const int EnemyRaceCodeOffset = 200;

    /// <summary>
    /// Returns the soldiers to which an army grants a skill when the troops are placed. The skill's location code selects them;
    /// <paramref name="camp"/> is the army's camp. Codes for a race of the enemy select none.
    /// </summary>
    public static IEnumerable<CUnit> SelectGrantReceivers(int locationCode, int camp, Troops troops) =>
        locationCode == WholeCamp ? troops.Values.Where(troop => troop.Camp == camp).SelectMany(troop => troop.UnitsMap.Values)
        : RaceOf(locationCode, EnemyRaceCodeOffset) is null
            ? SelectTroops(locationCode, camp, troops).SelectMany(troop => SelectSoldiers(locationCode, troop))
            : [];

    /// <summary>
    /// Returns the soldiers to which an army grants a skill when their troop joins during the fight. The skill's location code selects
    /// them; the code for a whole camp selects none. The troop's camp is not checked, so it also receives skills of the other army.
    /// </summary>
    public static IEnumerable<CUnit> SelectLateGrantReceivers(int locationCode, CTroop troop) =>
        (FindSupportedRule(locationCode) is not null && locationCode != StrongestRangedEnemy)
        || RaceOf(locationCode, OwnRaceCodeOffset) == troop.Race
            ? SelectSoldiers(locationCode, troop)
            : [];

    /// <summary>
    /// Returns the troops that a location code selects for a camp: all own troops of a race, or at most one troop for all other codes.
    /// </summary>
    public static IEnumerable<CTroop> SelectTroops(int locationCode, int camp, Troops troops)
    {
        if (FindSupportedRule(locationCode) is { } rule)
            return rule.ChooseTroop(camp, troops) is { } chosen ? [chosen] : [];
        return RaceOf(locationCode, OwnRaceCodeOffset) is { } race
            ? troops.Values.Where(troop => troop.Camp == camp && troop.Race == race)
            : troops.Values.Where(troop => troop.Camp == CampIds.Other(camp) && troop.Race == RaceOf(locationCode, EnemyRaceCodeOffset))
                .Take(1);
    }

    /// <summary>Returns the soldiers that a location code selects in a troop: either all of them, or at most one.</summary>
    public static IEnumerable<CUnit> SelectSoldiers(int locationCode, CTroop troop)
    {
        if (FindSupportedRule(locationCode) is not { MemberSelection: not TroopMemberSelectionMode.WholeTroop } rule)
            return troop.UnitsMap.Values;
        return rule.ChooseUnit(troop) is { } unit ? [unit] : [];
    }

    /// <summary>
    /// Returns the rule of a location code, or null if army skills do not support the code. Commanders' skills support more codes.
    /// </summary>
    public static TargetLocationRule? FindSupportedRule(int locationCode) =>
        locationCode is 51 or 54 or 55 or 56 or 58 ? TargetLocationRule.Of(locationCode) : null;

    private static int? RaceOf(int locationCode, int offset) =>
        (Army_Race)(locationCode - offset) is >= Army_Race.Army_Human and <= Army_Race.Army_Nagas ? locationCode - offset : null;
}
