using Engine;
using GameHost;
using Xunit;

public sealed class GateTests
{
    private const string Walkers = """
        for _, row in ipairs(SoldierRows) do
          if row.id == 3051 or row.id == 3052 then row.AIScriptName = "SimpleAI" end
        end
        """;

    [Theory]
    [InlineData("HandlerMagicTower = { GetCurDifficultyArenaData = function(model) return model == 3052 and 50 or 10 end }", 870)]
    [InlineData("HandlerMagicTower = nil", 1000)]
    public void Attackers_walk_around_obstacles_to_the_gate_while_defenders_hold(string script, int gateLeft)
    {
        using var battle = new TestBattle("{ kind = Battle.Kind.Defence, field = 'pass', enemy = { [2] = 305 }, seconds = 0 }", Walkers);
        battle.Run(script);
        var gate = new SceneObject("Gate") { Position = new(-6f, 0f, 0f) }.Add<CBaseBuilding>();
        gate.initBuildingData(new BuildingDataInfo { radius = 1f, buildingCamp = CampIds.Self, buildingHp = 1000 }, battle.Director);
        battle.Logic.m_BuildingManager!.GetBuildingDic().Add(0, gate);
        var posts = battle.Soldiers(Camp.Self).Select(unit => (unit.Position.X, unit.Position.Z)).ToList();
        battle.ExpectsErrors = gateLeft == 1000;
        battle.Fight().StepUntil(() => battle.Soldiers(Camp.Enemy).All(unit => unit.UnitIsDead()), seconds: 30);

        Assert.Equal(gateLeft, gate.GetCurHp());
        Assert.Equal(posts, battle.Soldiers(Camp.Self).Select(unit => (unit.Position.X, unit.Position.Z)));
    }
}
