/*
 * Checks the queries in BattleToolkits that pick a unit or troop by health, rank, distance,
 * hatred, size or attack. Each test sets up a TestBattle without starting the fight, writes chosen
 * values straight into units or troop records, and compares the picks. The values contain ties,
 * zeros and opposite rankings, so changing one can move several expected results.
 */
using GameHost;
using Xunit;
using static GameHost.BattleToolkits;

public sealed class TargetQueryTests
{
    [Fact]
    public void Ties_pick_the_first_unit_but_the_last_leader()
    {
        using var battle = new TestBattle(own: [101], enemy: [101]);
        var (a, b, c) = battle.Soldiers(Camp.Self) is [var first, var second, var third, ..] ? (first, second, third) : default;
        Dictionary<uint, CUnit> units = new() { [1] = a, [2] = b, [3] = c };
        foreach (var (unit, hp, rank, struckBy) in new[] { (a, 0, 3, 1), (b, 30, 1, 1), (c, 30, 3, 0) })
        {
            unit.m_AttributeManager.SetCurHp(hp);
            unit.m_AttributeManager.SetLeader(rank);
            unit.m_Foe_Unit._leader = struckBy;
        }
        c.Owner.Position += new System.Numerics.Vector3(0f, 0f, 40f);

        // Unit a has no health and is passed over. b and c tie at 30, so both modes give b, and c
        // comes out once b is excluded.
        Assert.Equal([b, b, c],
            [FindUnit_With_Hp(units, 0, null), FindUnit_With_Hp(units, 1, null), FindUnit_With_Hp(units, 1, new() { [2] = b })]);
        Assert.Equal([c, null], [FindUnit_With_Leader(units, 2), FindUnit_With_Leader(units, 4)]);
        // c is 40 away and wins by distance alone; with leader priority b wins, which unlike c has
        // 1 as its struckBy value.
        Assert.Equal([c, b], [FindUnit_Farthest(units, a.Owner.Position, null), FindUnit_Farthest_Priority_leader(units, a)]);
        Assert.Same(b, FindUnit_With_Lost_Hp(battle.Director.TroopObjDic, CampIds.Self, 0, null));
        Dictionary<uint, int> hatred = new() { [8] = -5, [9] = 0 };
        // Key 0 means no match: mode 0 takes neither -5 nor 0, while mode 1 takes the lower value
        // under key 8.
        Assert.Equal((0u, 8u), (FindUnit_With_Hatred(hatred, 0), FindUnit_With_Hatred(hatred, 1)));
    }

    [Fact]
    public void Troop_queries_stay_within_their_camp()
    {
        using var battle = new TestBattle(own: [201, 401, 301], enemy: [101]);
        var troops = battle.Director.TroopObjDic;
        var shields = Of(201);
        var archers = Of(401);
        var riders = Of(301);
        foreach (var (troop, count, hp, attack) in new[] { (shields, 10, 500, 7), (archers, 6, 900, 9), (riders, 0, 0, 8) })
        {
            troop.TroopsData_Record.UnitCount = count;
            troop.TroopsData_Record.CtroopHp = hp;
            troop.TroopsData_Record.AttackValue = attack;
        }

        // The camp overload picks the archers with 6 soldiers and 900 health, the list overload
        // the shields with 10 and 500.
        Assert.Equal(archers.Tid, Demanded_Troop_Max_Amount(CampIds.Self, troops, null));
        Assert.Equal(shields.Tid, Demanded_Troop_Max_Amount([archers.Tid, 5, shields.Tid], troops, null));
        Assert.Equal(0u, Demanded_Troop_Max_Amount([riders.Tid], troops, null));
        Assert.Equal(riders.Tid, Demanded_Troop_Max_Atk(CampIds.Self, troops, null, except: archers.Tid));
        // Riders have the lowest health, 0, but are skipped, which leaves 500 against 900.
        Assert.Equal(shields.Tid, Demanded_Troop_Min_Hp(CampIds.Self, troops, null));
        Assert.Same(battle.Troops(Camp.Self)[^1].UnitsMap.Values.First(), Demanded_Troop_Random_Unit(CampIds.Self, troops));
        List<uint> near = [];
        Demanded_Troop_Career_Near(near, CampIds.Self, troops, new() { [shields.Tid] = shields });
        Assert.Equal([riders.Tid], near);

        CTroop Of(int kind) => battle.Troops(Camp.Self).Single(troop => troop.Cid == kind);
    }
}
