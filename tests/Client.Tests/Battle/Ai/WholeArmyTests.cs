/*
 * Fights one battle between two mixed armies and samples it once a second until it is over. Each
 * valid target must run exactly one behaviour tree, and must attack or move again before
 * MaxIdleSeconds have passed. For this, lastSeen holds, per unit id, the last sample in which its
 * attack count or place changed.
 */
using System.Numerics;
using GameHost;
using Xunit;

public sealed class WholeArmyTests
{
    private const int MaxIdleSeconds = 12;

    [Fact]
    public void Mixed_armies_leave_no_unit_idle_or_without_a_tree()
    {
        var (own, enemy) = (TestBattle.Army(301, 201, 302, 503, 501, 502), TestBattle.Army(304, 202, 305, 103, 303, 402));
        using var battle = new TestBattle($"{{ field = 'ruins', own = {{ {own} }}, enemy = {{ {enemy} }}, seconds = 0 }}").Fight();
        Dictionary<uint, (int Attacks, Vector3 Place, int Second)> lastSeen = [];
        for (var second = 0; !battle.Logic.IsOverFight; second++, battle.Seconds(1))
        {
            Assert.InRange(second, 0, 240);
            foreach (var (id, unit) in battle.Logic.GetBattleUnitMap().Where(entry => entry.Value.IsValidTarget()))
            {
                Assert.Single(unit.ArrayBehaviorTree, tree => tree is { IsOn: true });
                // A unit seen for the first time, or one that has attacked or moved, restarts its
                // idle time at this second.
                if (!lastSeen.TryGetValue(id, out var last) || (last.Attacks, last.Place) != (unit.m_attackCount, unit.Position))
                    lastSeen[id] = last = (unit.m_attackCount, unit.Position, second);
                Assert.True(second - last.Second < MaxIdleSeconds, $"{unit.Describe()} is stuck in {TwoTroopBattle.RunningTree(unit)}");
            }
        }
        battle.Seconds(2); // death reactions of the last casualties may still be running
        Assert.Equal(0, battle.Logic.m_skillLogic.EnergyBalls.InUse);
    }
}
