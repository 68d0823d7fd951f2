using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>Resolves the location code of an army's skill to troops and soldiers.</summary>
internal static class ArmySkillTargeting
{
    private const int WholeCamp = 0;
    private const int StrongestRangedEnemy = 55;

    // Location codes for troops of a race, on the own side or the enemy's: this number plus the id of the race.
    private const int OwnRace = 100;
    private const int EnemyRace = 200;

    /// <summary>Soldiers that are granted a skill of <paramref name="camp"/> when the troops are placed.</summary>
    public static IEnumerable<CUnit> Learners(int code, int camp, Troops troops) =>
        code == WholeCamp ? troops.Values.Where(troop => troop.Camp == camp).SelectMany(troop => troop.UnitsMap.Values)
        : RaceOf(code, EnemyRace) is null ? SelectTroops(code, camp, troops).SelectMany(troop => SelectSoldiers(code, troop))
        : [];

    /// <summary>Soldiers of a troop joining later that are granted the skill, whichever camp the troop belongs to.</summary>
    public static IEnumerable<CUnit> LateLearners(int code, CTroop troop) =>
        (RuleOf(code) is not null && code != StrongestRangedEnemy) || RaceOf(code, OwnRace) == troop.Race ? SelectSoldiers(code, troop)
        : [];

    /// <summary>The troops that the code selects: all of a race on the own side, otherwise at most one.</summary>
    public static IEnumerable<CTroop> SelectTroops(int code, int camp, Troops troops)
    {
        if (RuleOf(code) is { } rule)
            return rule.ChooseTroop(camp, troops) is { } chosen ? [chosen] : [];
        return RaceOf(code, OwnRace) is { } race
            ? troops.Values.Where(troop => troop.Camp == camp && troop.Race == race)
            : troops.Values.Where(troop => troop.Camp == CampIds.Other(camp) && troop.Race == RaceOf(code, EnemyRace)).Take(1);
    }

    /// <summary>The soldiers that the code selects in a troop: one, or all.</summary>
    public static IEnumerable<CUnit> SelectSoldiers(int code, CTroop troop)
    {
        if (RuleOf(code) is not { MemberChoice: not TroopMemberChoice.WholeTroop } rule)
            return troop.UnitsMap.Values;
        return rule.ChooseUnit(troop) is { } unit ? [unit] : [];
    }

    /// <summary>The location rule of a code. Null for all other codes: armies support only some of the commanders' rules.</summary>
    public static TargetLocationRule? RuleOf(int code) => code is 51 or 54 or 55 or 56 or 58 ? TargetLocationRule.Of(code) : null;

    private static int? RaceOf(int code, int first) =>
        (Army_Race)(code - first) is >= Army_Race.Army_Human and <= Army_Race.Army_Nagas ? code - first : null;
}
