/*
 * Runs scripted battles with one enemy building each, and checks how that building acts on the
 * fight. With wraps the building's values in a script for two small armies, and TestBattle plays
 * it in simulated time. The assertions then read the battle report and the building manager.
 */
using GameHost;
using Xunit;

public sealed class BuildingTests
{
    [Fact]
    public void Lairs_spawn_troops_according_to_their_health_also_after_a_restart()
    {
        var riders = string.Join(", ", Enumerable.Repeat("{ 301, delay = 1 }", 5));
        using var battle = new TestBattle(With("lair", $"buildingType = 1, buildingHp = 3, sends = {{ {{}}, {{ {riders} }} }}"));
        for (var attempt = 0; attempt < 2; attempt++, battle.Restart())
        {
            battle.Fight().Seconds(6f);
            var report = battle.Logic.m_BattlefieldReports;
            // Five riders are scripted, but the lair has only 3 health and three support troops
            // are expected.
            Assert.Equal([400000u, 400050u, 400100u],
                battle.Troops(Camp.Enemy).Where(troop => troop.SupportTroop).Select(troop => troop.Tid).Order());
            Assert.Equal((2, 2, 6), (report.GetCurRoundCount(), report.GetMaxRoundCount(), (int)report.GetTotalTime()));
            Assert.Equal(0f, battle.Logic.GetAllEnergyTowerHpPercent());
        }
    }

    [Fact]
    public void Beacons_charge_by_time_and_casualties_until_they_decide_the_battle()
    {
        using var battle =
            new TestBattle(With("beacon", "buildingType = 3, buildingHp = 10, specialTime = 0.5", "victory = { own = { { 4 } } }"));
        var buildings = battle.Fight().Logic.m_BuildingManager!;
        battle.Seconds(1.2f);
        buildings.UnitDeadCallback(CampIds.Self);
        buildings.UnitDeadCallback(CampIds.Enemy);
        // At 0.5 seconds per charge, 1.2 seconds give 2 charges and the two deaths add 2, so 4 of
        // 10 are shown and 0.6 is still missing.
        Assert.Equal(4, buildings.GetTargetBuilding(EBuildingType.EnergyTower, CampIds.Enemy)!.GetCurShowHp());
        Assert.Equal((0.6f, false), (buildings.GetAllEnergyTowerHpPercent(), buildings.BuildingIsAllDead(CampIds.Self)));
        Assert.Equal(Camp.Self, battle.FightToEnd(3.2f));
        // The deaths supplied 2 of the 10 charges, so the other 8 need 8 * 0.5 = 4 seconds.
        Assert.InRange(battle.Logic.CurBattleTime, 4f, 4.1f);
    }

    private static string With(string building, string values, string rules = "") => $$"""
        { own = { [12] = 201 }, enemy = { [12] = 201 },
          buildings = { { modelpath = "Map/battlefield/building/{{building}}", at = { 50, 0 }, buildingCamp = 2, {{values}} } }, {{rules}} }
        """;
}
