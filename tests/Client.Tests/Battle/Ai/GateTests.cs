/*
 * Runs a defence battle in which enemy corps must find their way round obstacles to a gate, while
 * the defenders stay at their posts. The gate is added by hand after the script has run and before
 * the fight starts. Once the attackers are dead, its remaining HP shows how much damage arrived.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class GateTests
{
    /// <summary>
    /// Models ending in 2 do 50 damage and others 10.
    /// </summary>
    private const string Damage =
        "HandlerMagicTower = { GetCurDifficultyArenaData = function(model) return model % 10 == 2 and 50 or 10 end }";

    [Theory]
    [InlineData(305, Damage, 870)] // riders, whose skill would move them
    [InlineData(307, Damage, 870)] // so large that they push each other against the crags
    [InlineData(150, Damage, 840)] // they rise again when they fall
    [InlineData(305, "HandlerMagicTower = nil", 1000)]
    public void Attackers_walk_around_obstacles_to_the_gate_while_defenders_hold(int corps, string script, int gateLeft)
    {
        // Dividing a row id by ten gives its corps, so row 3052 belongs to corps 305 and gets the
        // simple AI.
        using var battle = new TestBattle(
            $"{{ kind = Battle.Kind.Defence, field = 'pass', enemy = {{ [2] = {corps} }}, seconds = 0 }}",
            $"for _, row in ipairs(SoldierRows) do if math.floor(row.id / 10) == {corps} then row.AIScriptName = 'SimpleAI' end end");
        battle.Run(script);
        var gate = new SceneObject("Gate") { Position = new(-6f, 0f, 0f) }.Add<CBaseBuilding>();
        gate.initBuildingData(new BuildingDataInfo { radius = 1f, buildingCamp = CampIds.Self, buildingHp = 1000 }, battle.Director);
        battle.Logic.m_BuildingManager!.GetBuildingDic().Add(0, gate);
        var posts = battle.Soldiers(Camp.Self).Select(unit => (unit.Position.X, unit.Position.Z)).ToList();
        // Without the handler the damage script fails: errors are expected and the gate keeps its
        // full 1000.
        battle.ExpectsErrors = gateLeft == 1000;
        battle.Fight().StepUntil(() => battle.Soldiers(Camp.Enemy).All(unit => unit.UnitIsDead()), seconds: 30);

        Assert.Equal(gateLeft, gate.GetCurHp());
        Assert.Equal(posts, battle.Soldiers(Camp.Self).Select(unit => (unit.Position.X, unit.Position.Z)));
    }
}
