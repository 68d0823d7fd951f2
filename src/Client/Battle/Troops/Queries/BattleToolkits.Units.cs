using System.Numerics;
using Engine;
using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>
/// Selects units and troops by rules. Candidates are checked in the order of their map, and of equal candidates the first wins. Type 0
/// selects the highest value, any other type the lowest. A filter contains candidates to skip. Results are added to output collections,
/// which are never cleared.
/// </summary>
public static partial class BattleToolkits
{
    private static readonly Units NoUnits = [];

    /// <summary>
    /// Collects units of the same fetter, dead or alive. Skips charging and jumping units unless forced. Returns false for an empty map.
    /// </summary>
    public static bool FindUnit_With_Fetter(Units found, Units? units, int fetter, bool isForce)
    {
        foreach (var (uid, unit) in units ?? NoUnits)
            if (unit.m_fetter == fetter && (isForce || !IsRushing(unit)))
                found[uid] = unit;
        return units is { Count: > 0 };
    }

    /// <summary>Returns the id with the most hatred, if above 0, or with the least; 0 if there is none.</summary>
    public static uint FindUnit_With_Hatred(Dictionary<uint, int>? hatred, int type)
    {
        if (hatred is null)
            return 0;
        var tracker = type == 0 ? new BestCandidateTracker<uint>(0) : BestCandidateTracker<uint>.Minimum;
        foreach (var (uid, value) in hatred)
            tracker.Offer(uid, value);
        return tracker.Winner;
    }

    /// <summary>Collects shooters and casters.</summary>
    public static void FindUnit_With_LittleArmor(Units found, Units? units)
    {
        foreach (var (uid, unit) in units ?? NoUnits)
            if (IsRanged(unit.m_numbering))
                found[uid] = unit;
    }

    /// <summary>
    /// Returns the unit with the highest rank from <paramref name="leastRank"/> up, dead or alive; the last if several are equal.
    /// </summary>
    public static CUnit? FindUnit_With_Leader(Units? units, int leastRank)
    {
        CUnit? leader = null;
        foreach (var unit in (units ?? NoUnits).Values)
            if (unit.m_leader >= leastRank)
                (leader, leastRank) = (unit, unit.m_leader);
        return leader;
    }

    public static CUnit? FindUnit_With_AttackValue(Units? units, int type)
    {
        var tracker = BestCandidateTracker<CUnit>.OfType(type);
        ConsiderUnits(ref tracker, units, null, static unit => AttackOf(unit));
        return tracker.Winner;
    }

    public static CUnit? FindUnit_With_Hp(Units? units, int type, Units? filter)
    {
        var tracker = BestCandidateTracker<CUnit>.OfType(type);
        ConsiderUnits(ref tracker, units, filter, static unit => unit.CurHp is > 0 and var hp ? hp : double.NaN);
        return tracker.Winner;
    }

    public static CUnit? FindUnit_With_ATK(Troops? troops, int camp, int type, Units? filter) =>
        BestOfCamp(troops, camp, type, filter, static unit => AttackOf(unit));

    public static CUnit? FindUnit_With_Lost_Hp(Troops? troops, int camp, int type, Units? filter) =>
        BestOfCamp(troops, camp, type, filter, static unit => unit.MaxHp - unit.CurHp);

    /// <summary>Returns the first unit that is alive and active.</summary>
    public static CUnit? FindAnyActiveUnitByTroop(Units? units)
    {
        foreach (var unit in (units ?? NoUnits).Values)
            if (IsFighting(unit))
                return unit;
        return null;
    }

    /// <summary>Returns the farthest unit whose recorded killer was a leader or, if there is none, the farthest of the others.</summary>
    public static CUnit? FindUnit_Farthest_Priority_leader(Units? units, CUnit? sender)
    {
        if (sender is null)
            return null;
        var (first, second) = (BestCandidateTracker<CUnit>.Maximum, BestCandidateTracker<CUnit>.Maximum);
        foreach (var unit in (units ?? NoUnits).Values)
        {
            var rank = unit.m_Foe_Unit._leader;
            if (IsUsable(unit) && rank >= 0)
                (rank > 0 ? ref first : ref second).Offer(unit, Distance(unit, sender.Owner.Position));
        }
        return first.Winner ?? second.Winner;
    }

    public static CUnit? FindUnit_Farthest(Units? units, Vector3 from, Units? filter)
    {
        var tracker = BestCandidateTracker<CUnit>.Maximum;
        foreach (var (uid, unit) in units ?? NoUnits)
            if (IsUsable(unit) && filter?.ContainsKey(uid) != true)
                tracker.Offer(unit, Distance(unit, from));
        return tracker.Winner;
    }

    /// <summary>
    /// Whether the unit is alive and active, not waiting to be summoned. Only such units count towards their troop's strength.
    /// </summary>
    internal static bool IsFighting(CUnit unit) => unit.Exists() && !unit.UnitIsDead() && unit.Activate();

    internal static int AttackOf(CUnit unit) => unit.Atk + unit.AtkExt;

    private static bool IsUsable(CUnit unit) => unit.Exists() && !unit.UnitIsDead() && !unit.Unit_Void();

    private static bool IsRushing(CUnit unit) => unit.m_assault || unit.m_SudenStrike || unit.m_jump || unit.m_raid;

    private static bool IsRanged(int armyType) => (Army_Type)armyType is Army_Type.Army_Shoot or Army_Type.Army_Magic;

    private static float Distance(CUnit unit, Vector3 from) => Vector2.Distance(unit.Owner.Position.ToGround(), from.ToGround());

    /// <summary>
    /// Rates the living, targetable units and offers them to <paramref name="tracker"/>, which keeps the best. A unit with a score of
    /// NaN is never selected.
    /// </summary>
    /// <param name="excluded">Units to skip; null for none.</param>
    private static void ConsiderUnits(ref BestCandidateTracker<CUnit> tracker, Units? units, Units? excluded, Func<CUnit, double> score)
    {
        foreach (var (uid, unit) in units ?? NoUnits)
            if (IsUsable(unit) && excluded?.ContainsKey(uid) != true)
                tracker.Offer(unit, score(unit));
    }

    private static CUnit? BestOfCamp(Troops? troops, int camp, int type, Units? filter, Func<CUnit, double> score)
    {
        var tracker = BestCandidateTracker<CUnit>.OfType(type);
        foreach (var troop in new CampTroopEnumerator(troops, camp))
            ConsiderUnits(ref tracker, troop.UnitsMap, filter, score);
        return tracker.Winner;
    }
}
