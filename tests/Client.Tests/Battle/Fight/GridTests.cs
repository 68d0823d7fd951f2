/*
 * Puts real soldiers into a grid of their own and checks which of them its cells and its area
 * queries find. The constructor fixes the soldier's sizes, on which all the distances in the tests
 * depend. Put places a unit, and Around, InCellsAt and Finds run a query into the shared
 * dictionary found. The battle only supplies the units and is never started, so they move only
 * when a test moves them.
 */
using System.Numerics;
using GameHost;
using Xunit;

/// <summary>Real soldiers in a separate grid, before their battle has started.</summary>
public sealed class GridTests : IDisposable
{
    private readonly TestBattle battle = new(own: [101], enemy: [101]);
    private readonly BattleGridMgr grid = new(128, 128, 4, 4);
    private readonly Dictionary<uint, CUnit> found = [];
    private readonly CUnit soldier;

    public GridTests()
    {
        soldier = battle.Soldiers(Camp.Self)[0];
        // The first value is the body radius of 1, which the circle, sector and wide rectangle
        // queries add to their reach.
        soldier.m_AttributeManager.SetUnitRHAGP(1f, 2f, 0f, 10f, 1);
        soldier.m_AttributeManager.SetCollisionRadius(0.3f);
        grid.SetMaxRadius(1.5f);
    }

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Grid_stores_each_unit_in_one_cell_and_removes_it_completely()
    {
        // The grid reaches from -64 to 64, so 64 is already outside and even a circle that covers
        // it finds nothing.
        Put(soldier, 64f, 0f);
        Assert.Equal(0, Around(63f, 0f, 5f));
        Put(soldier, -200f, 0f);
        Assert.Equal(0u, soldier.m_gridIndexX);
        Put(soldier, 63.9f, 0f);
        // (63.9 + 64) / 4 is 31.97, which falls into the last column, 31.
        Assert.Equal(31u, soldier.m_gridIndexX);

        soldier.Owner.Position = new Vector3(10f, 0f, 10f);
        grid.Update();
        Assert.Equal((1, 0), (Around(10f, 10f, 1f), InCellsAt(63f, 0f)));

        // The soldier moves after the grid's last update, even out of the grid.
        soldier.Owner.Position = new Vector3(70f, 0f, 10f);
        grid.Update();
        // The soldier stays in his last cell when he leaves the grid. Removal must therefore go by
        // the stored cell and not by his position.
        Assert.Equal(1, InCellsAt(10f, 10f));
        grid.RemoveObjFromCell(soldier);
        Assert.Equal(0, InCellsAt(10f, 10f));
    }

    [Fact]
    public void Circle_queries_find_living_and_dead_units_of_the_requested_camp()
    {
        var (enemy, leftOver) = (battle.Soldiers(Camp.Enemy)[0], battle.Soldiers(Camp.Enemy)[1]);
        Put(soldier, 3.5f, 0f);
        // The body radius of 1 closes the gap: 2.5 + 1 just reaches 3.5, while 2.4 + 1 does not.
        Assert.Equal((1, 0), (Around(0f, 0f, 2.5f), Around(0f, 0f, 2.4f)));
        Put(enemy, 0f, 0f);
        enemy.m_AttributeManager.SetCurHp(0);
        Assert.Equal((2, 1), (Around(0f, 0f, 3f), Around(0f, 0f, 3f, CampIds.Enemy)));

        // A leftover entry shows that the query empties the dictionary itself, and the inactive
        // soldier must be left out as well.
        found[7] = leftOver;
        soldier.m_AttributeManager.SetActivate(false);
        grid.CollectRound(0f, 0f, 3f, found, CampIds.Both);
        Assert.Equal([enemy], found.Values);

        // Queries and updates must not allocate. The calls above have already grown the dictionary
        // to the size needed.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Around(0f, 0f, 3f);
        grid.Update();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Sector_and_rectangle_queries_include_units_touching_their_edges()
    {
        // The sector opens by 90° to the north; the square stands on a corner, and its edges are 7.07 from the middle.
        Vector3 north = new(0f, 0f, 10f), east = new(10f, 0f, 0f);
        (float X, float Z, bool Sector, bool Centre, bool Body, bool Narrow)[] cases =
        [
            (1f, 5f, true, true, true, true),
            (4f, 3f, true, true, true, true),
            (5f, 3f, false, true, true, true),
            (6f, 4f, false, true, true, true),
            (5.3f, 5.9f, true, false, true, false),
            (-5.5f, -6.1f, false, false, false, false),
            (10.8f, 0.1f, false, false, true, false),
            (11.2f, 0.1f, false, false, false, false),
        ];
        // For example, (4, 3) lies outside the sector but only 0.71 from its edge, so a body of
        // radius 1 touches it. (5.3, 5.9) is 0.85 outside the square, which is enough for the body
        // but not for the narrow check.
        foreach (var (x, z, sector, centre, body, narrow) in cases)
        {
            Put(soldier, x, z);
            Assert.Equal((x, z, sector, centre, body, narrow), (x, z,
                Finds(() => grid.CollectSector(default, 10f, 90f, (north - east) * 0.7f, (north + east) * 0.7f, north, found, 0)),
                Finds(() => grid.CollectRect(north, east, -north, -east, found)),
                Finds(() => grid.checkRoundAndRectIsCollision(north, east, -north, -east, default, found, false, 0, 0)),
                Finds(() => grid.checkRoundAndRectIsCollision(north, east, -north, -east, default, found, true, 0, 0))));
        }

        Put(soldier, 1f, 1f);
        // With 2 set here, a check that passes 2 still hits the unit, while 3 and 77 do not.
        soldier.m_AttributeManager.SetStopCollision(2);
        Assert.False(Finds(() => grid.checkRoundAndRectIsCollision(north, east, -north, -east, default, found, false, 0, 77)));
        Assert.True(BattleGridMgr.UnitIsCollisionRect(north, east, -north, -east, default, soldier, false, CampIds.Self, 2));
        Assert.False(BattleGridMgr.UnitIsCollisionRect(north, east, -north, -east, default, soldier, false, CampIds.Self, 3));
    }

    private void Put(CUnit unit, float x, float z)
    {
        unit.Owner.Position = new Vector3(x, 0f, z);
        grid.AddObjToCell(unit);
    }

    private bool Finds(Action query)
    {
        // Cleared first, so that the result can't come from the query before.
        found.Clear();
        query();
        return found.Count > 0;
    }

    private int Around(float x, float z, float radius, int camp = CampIds.Both)
    {
        found.Clear();
        grid.CollectRound(x, z, radius, found, camp);
        return found.Count;
    }

    private int InCellsAt(float x, float z)
    {
        found.Clear();
        // Equal corners select a single cell, whose units are returned wherever they really stand.
        grid.CollectCells(x, z, x, z, found);
        return found.Count;
    }
}
