using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

// Queries for a single troop return its id, or 0 if there is none.
public static partial class BattleToolkits
{
    /// <summary>Shared list for the ids of one query. Clear it before the query, and read it before the next one.</summary>
    public static List<uint> TempUInt { get; } = [];

    public static void Demanded_Troop_Camp(Troops found, int camp, Troops? troops)
    {
        foreach (var troop in new CampTroopEnumerator(troops, camp))
            found[troop.Tid] = troop;
    }

    public static void Demanded_Troop_All(int camp, Troops? troops, List<uint> found) =>
        AddIds(found, camp, troops, null, static _ => true);

    /// <summary>Collects the troops of shooters and casters.</summary>
    public static void Demanded_Troop_Career_Long(List<uint> found, int camp, Troops? troops, Troops? filter) =>
        AddIds(found, camp, troops, filter, static troop => IsRanged(troop.ArmyType));

    public static void Demanded_Troop_Career_Near(List<uint> found, int camp, Troops? troops, Troops? filter) =>
        AddIds(found, camp, troops, filter, static troop =>
            (Army_Type)troop.ArmyType is Army_Type.Army_Aggressivity or Army_Type.Army_Defensive or Army_Type.Army_Surprise);

    public static void Demanded_Troop_Defensive(List<uint> found, int camp, Troops? troops, Troops? filter) =>
        AddIds(found, camp, troops, filter, static troop => (Army_Type)troop.ArmyType == Army_Type.Army_Defensive);

    public static void Demanded_Troop_Race(List<uint> found, int camp, Army_Race race, Troops? troops, Troops? filter)
    {
        foreach (var troop in new CampTroopEnumerator(troops, camp, filter))
            if ((Army_Race)troop.Race == race)
                found.Add(troop.Tid);
    }

    /// <summary>Collects the ids of the camp's units, not troops, with at least this rank, dead or alive.</summary>
    public static void Demanded_Troop_MilitaryRank(List<uint> found, int camp, MilitaryRank rank, Troops? troops)
    {
        foreach (var troop in new CampTroopEnumerator(troops, camp))
            foreach (var (uid, unit) in troop.UnitsMap)
                if (unit.m_leader >= (int)rank)
                    found.Add(uid);
    }

    /// <summary>Returns the first usable unit of the last troop that has one. Not random, despite its name.</summary>
    public static CUnit? Demanded_Troop_Random_Unit(int camp, Troops? troops)
    {
        CUnit? found = null;
        foreach (var troop in new CampTroopEnumerator(troops, camp))
            found = FirstUsable(troop.UnitsMap) ?? found;
        return found;
    }

    /// <summary>Same as <see cref="Demanded_Troop_Random_Unit"/>, but keeps <paramref name="unit"/> if there is no usable unit.</summary>
    public static void Demanded_Troop_Camp_Random_Unit(ref CUnit? unit, int camp, Troops? troops) =>
        unit = Demanded_Troop_Random_Unit(camp, troops) ?? unit;

    public static uint Demanded_Troop_Max_Atk(List<uint> among, Troops troops) =>
        BestListed(BestCandidateTracker<uint>.Maximum, among, troops, null, static record => record.AttackValue);

    public static uint Demanded_Troop_Max_Atk(int camp, Troops? troops, Troops? filter = null, uint except = 0)
    {
        var tracker = BestCandidateTracker<uint>.Maximum;
        foreach (var troop in new CampTroopEnumerator(troops, camp, filter))
            if (troop.Tid != except)
                tracker.Offer(troop.Tid, troop.TroopsData_Record.AttackValue);
        return tracker.Winner;
    }

    public static uint Demanded_Troop_Max_Amount(List<uint> among, Troops troops, Troops? filter) =>
        BestListed(new BestCandidateTracker<uint>(0), among, troops, filter, static record => record.UnitCount);

    /// <summary>Finds the troop with the most units. Shooters and casters count twice.</summary>
    public static uint Demanded_Troop_Max_Amount(int camp, Troops? troops, Troops? filter) => BestTroop(
        new BestCandidateTracker<uint>(0), camp, troops, filter,
        static record => record.UnitCount * (IsRanged(record.ArmyType) ? 2 : 1));

    public static uint Demanded_Troop_Max_Hp(int camp, Troops? troops, Troops? filter) =>
        BestTroop(new BestCandidateTracker<uint>(0), camp, troops, filter, static record => record.CtroopHp);

    /// <summary>Finds the troop with the least health that is still alive.</summary>
    public static uint Demanded_Troop_Min_Hp(int camp, Troops? troops, Troops? filter) => BestTroop(
        BestCandidateTracker<uint>.Minimum, camp, troops, filter,
        static record => record.CtroopHp > 0 ? record.CtroopHp : double.NaN);

    /// <summary>Finds the troop of the enemy unit that is farthest from <paramref name="sender"/>.</summary>
    public static uint Demanded_Farthest_Troop(Units? units, CUnit sender)
    {
        var tracker = BestCandidateTracker<uint>.Maximum;
        foreach (var unit in (units ?? NoUnits).Values)
            if (IsUsable(unit) && unit.m_camp != sender.m_camp)
                tracker.Offer(unit.tID, Distance(unit, sender.Owner.Position));
        return tracker.Winner;
    }

    private static CUnit? FirstUsable(Units units)
    {
        foreach (var unit in units.Values)
            if (IsUsable(unit))
                return unit;
        return null;
    }

    private static void AddIds(List<uint> found, int camp, Troops? troops, Troops? filter, Func<CTroop, bool> fits)
    {
        foreach (var troop in new CampTroopEnumerator(troops, camp, filter))
            if (fits(troop))
                found.Add(troop.Tid);
    }

    private static uint BestTroop(
        BestCandidateTracker<uint> tracker, int camp, Troops? troops, Troops? filter, Func<CTroopsData, double> score)
    {
        foreach (var troop in new CampTroopEnumerator(troops, camp, filter))
            tracker.Offer(troop.Tid, score(troop.TroopsData_Record));
        return tracker.Winner;
    }

    private static uint BestListed(
        BestCandidateTracker<uint> tracker, List<uint> candidates, Troops troops, Troops? filter, Func<CTroopsData, double> score)
    {
        foreach (var tid in candidates)
            if (troops.TryGetValue(tid, out var troop) && filter?.ContainsKey(tid) != true)
                tracker.Offer(tid, score(troop.TroopsData_Record));
        return tracker.Winner;
    }
}
