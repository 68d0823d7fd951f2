using System.Numerics;
using GameHost;
using Xunit;

public sealed class WholeArmyTests
{
    private const int LongestIdleSeconds = 12;

    [Fact]
    public void In_a_battle_of_all_sorts_nobody_is_left_without_a_tree_or_stands_about()
    {
        var (own, enemy) = (TestBattle.Army(301, 201, 302, 503, 501, 502), TestBattle.Army(304, 202, 305, 103, 303, 402));
        using var battle = new TestBattle($"{{ field = 'ruins', own = {{ {own} }}, enemy = {{ {enemy} }}, seconds = 0 }}").Fight();
        Dictionary<uint, (int Attacks, Vector3 Place, int Second)> lastSeen = [];
        for (var second = 0; !battle.Logic.IsOverFight; second++, battle.Seconds(1))
        {
            Assert.InRange(second, 0, 240);
            foreach (var (id, unit) in battle.Logic.GetBattleUnitMap().Where(entry => entry.Value.IsInPlay()))
            {
                Assert.Single(unit.ArrayBehaviorTree, tree => tree is { IsOn: true });
                if (!lastSeen.TryGetValue(id, out var last) || (last.Attacks, last.Place) != (unit.m_attackCount, unit.Position))
                    lastSeen[id] = last = (unit.m_attackCount, unit.Position, second);
                Assert.True(second - last.Second < LongestIdleSeconds, $"{unit.Describe()} is stuck in {Drill.RunningTree(unit)}");
            }
        }
        battle.Seconds(2); // the last who fell may still have a deed to do
        Assert.Equal(0, battle.Logic.m_skillLogic.EnergyBalls.InUse);
    }
}
