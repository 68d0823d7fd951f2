/*
 * Checks how units find their way to an enemy: round or through friends, past obstacles, to
 * another target when blocked, and without running on the spot. Small scenes put single units at
 * exact coordinates and release one of them, often waiting for its first attack as proof of
 * arrival. Two tests run larger troops instead, one comparing fingerprints of equal fights and one
 * counting stuck runners. The last tests cover agent priorities and the simple AI that works
 * without a behaviour tree.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class SteeringTests
{
    [Theory]
    [InlineData(25, true)]
    [InlineData(19, false)]
    public void Units_walk_around_standing_friends_unless_they_can_push_them(int firmness, bool goesAround)
    {
        using var battle = new TwoTroopBattle();
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 12));
        // Five friends form a wall from x = -2 to 2 at half the distance. Walking round it takes
        // the unit beyond 2.5 sideways, while pushing through friends of firmness 19 keeps it
        // closer to the middle.
        for (var i = 1; i <= 5; i++)
            battle.Place(battle.Own[i], i - 3, 6).GetAttributeManager().SetStopCollision(firmness);
        var widest = 0f;
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() =>
        {
            widest = MathF.Max(widest, MathF.Abs(me.Position.X));
            return me.Additions.Count > 0;
        }, seconds: 6);

        Assert.Equal((goesAround, enemy), (widest > 2.5f, me.CurTargetUnit));
        // The unit stops just inside a distance of 2 and does not run up against the enemy.
        Assert.InRange(Vector3.Distance(me.Position, enemy.Position), 1.9f, 2f);
        Assert.Equal(UnitAiFindPath.BattleObstacle + CampIds.Self, me.Owner.Layer);
    }

    [Fact]
    public void Blocked_units_turn_to_the_gap_closest_to_their_target()
    {
        using var battle = new TwoTroopBattle();
        var me = battle.Place(battle.Own[0], 0, 0);
        for (var i = 1; i <= 7; i++)
        {
            // The friends stand from -90 to 90 degrees in steps of 30, at a distance of 1.8, and
            // close off the half circle ahead.
            var position = YawMath.Rotate(Vector2.UnitY, 30f * (i - 4)) * 1.8f;
            battle.Place(battle.Own[i], position.X, position.Y);
        }
        Assert.Equal(9f, DetourFinder.Find(new BlockingUnitSensor(me), Vector2.UnitY, angleToTarget: -20f));

        // Only the friends at -30, 0 and 30 degrees remain. Both sides are now equally open at 54
        // degrees, so the sign of the angle to the target decides between them.
        Array.ForEach([1, 2, 6, 7], i => battle.Place(battle.Own[i], -20, 2 * i));
        Assert.Equal(-54f, DetourFinder.Find(new BlockingUnitSensor(me), Vector2.UnitY, angleToTarget: -20f));
        Assert.Equal(54f, DetourFinder.Find(new BlockingUnitSensor(me), Vector2.UnitY, angleToTarget: 20f));
    }

    [Fact]
    public void Surrounded_units_push_friends_slightly_aside()
    {
        using var battle = new TwoTroopBattle();
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 9));
        // Seven friends on a circle of 1.4 stand about 1.2 apart, center to center. The spread
        // runs the query at once, so they are in place and their positions noted before the unit
        // is released.
        Vector3[] positions = [.. battle.Own.Skip(1).Take(7).Select((friend, i) =>
        {
            var position = YawMath.Rotate(Vector2.UnitY, 360f / 7 * i) * 1.4f;
            return battle.Place(friend, position.X, position.Y).Position;
        })];
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 6);

        Assert.Equal(enemy, me.CurTargetUnit);
        Assert.All(battle.Own.Skip(1).Take(7).Zip(positions), friend =>
            Assert.InRange(Vector3.Distance(friend.First.Position, friend.Second), 0f, 2f));
    }

    [Fact]
    public void Slow_units_with_a_clear_path_push_nobody()
    {
        using var battle = new TwoTroopBattle(soldier: "speed = 1.8");
        var me = battle.Place(battle.Own[0], 0, 0);
        battle.Place(battle.Enemy[0], 0, 12);
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() =>
        {
            // Checked each time the condition is evaluated, not just at the end, because a short
            // push would otherwise go unnoticed.
            Assert.False(me.Steering.CurrentMove.IsPushingThrough);
            return me.Position.Z > 6f;
        }, seconds: 6);
    }

    [Fact]
    public void Units_with_a_behaviour_tree_skip_the_simple_AI()
    {
        // Equal seeds make the two fights comparable: starting or stopping the simple AI must not
        // change the fingerprint of units that have a tree.
        Assert.Equal(FightWith(simpleMinds: true), FightWith(simpleMinds: false));

        static string[] FightWith(bool simpleMinds)
        {
            using var battle = new TestBattle("{ own = { [2] = 101, [6] = 101 }, enemy = { [3] = 101, [7] = 101 } }").Fight(seed: 1);
            foreach (var soldier in battle.Logic.GetBattleUnitMap().Values)
                soldier.Owner.Get<SimpleAI>()?.SetSimpleAiIsStart(simpleMinds);
            battle.Seconds(12);
            return battle.Fingerprint();
        }
    }

    [Fact]
    public void Blocked_units_switch_to_a_reachable_enemy()
    {
        using var battle = new TwoTroopBattle();
        var me = battle.Place(battle.Own[0], 0, 0);
        var hidden = battle.Place(battle.Enemy[0], 0, 5);
        var open = battle.Place(battle.Enemy[1], 7, 0);
        // The friend at 1.2 blocks the straight way to the hidden enemy, while the way to the
        // other one, 7 to the side, is free.
        battle.Place(battle.Own[1], 0, 1.2f);
        me.CurTargetUnit = hidden;
        TwoTroopBattle.Release(me);
        battle.Battle.Steps(3);

        Assert.Same(open, me.CurTargetUnit);
    }

    [Fact]
    public void Fully_blocked_units_detour_towards_the_enemy_ahead()
    {
        using var battle = new TwoTroopBattle();
        var me = battle.Place(battle.Own[0], 0, 0);
        var aside = battle.Place(battle.Enemy[0], 8, 5);
        var ahead = battle.Place(battle.Enemy[1], 0, 6);
        // This friend stands 2 away, in line with the enemy aside: 1.06 / 1.7 and 5 / 8 are both
        // about 0.62. The next one blocks the line to the enemy ahead.
        battle.Place(battle.Own[1], 1.7f, 1.06f);
        battle.Place(battle.Own[2], 0.1f, 3f);
        me.CurTargetUnit = aside;
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() => me.CurTargetUnit == ahead, seconds: 1);

        // The nearer friend is on the right, so the detour has to lead to the left.
        Assert.True(me.Owner.Forward.X < 0f);
    }

    [Theory]
    [InlineData("pass", 0f)]
    [InlineData("ruins", 10.5f)]
    public void Enemies_separated_by_an_obstacle_reach_each_other(string field, float z)
    {
        using var drill = new TwoTroopBattle(battle: $"field = '{field}'");
        var (me, enemy) = (drill.Place(drill.Own[0], -7, z), drill.Place(drill.Enemy[0], 7, z));
        drill.Battle.Seconds(2);
        Array.ForEach([me, enemy], TwoTroopBattle.Release);
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 8);

        // Both start on the same z, so leaving that line by more than 2 proves a way round the
        // obstacle.
        Assert.True(MathF.Abs(me.Position.Z - z) > 2f);
    }

    /// <summary>Each case is four numbers: x and z of the unit, then those of its enemy.</summary>
    [Theory]
    [InlineData("pass", new[] { 3f, -1.2f, -6.4f, 2f, -1.5f, 3f, 2.5f, -3.5f, -1.5f, -2.6f, 8.4f, -3.4f })]
    [InlineData("ruins", new[] { -3f, 14.1f, 12f, -4f, -3f, -14f, 10.3f, -9.5f, -2.5f, 10.5f, -1.3f, 14.6f })]
    public void Units_next_to_obstacles_and_wall_corners_find_a_path(string field, float[] cases)
    {
        using var drill = new TwoTroopBattle(battle: $"field = '{field}'");
        drill.Battle.Seconds(2);
        var enemy = drill.Enemy[0];
        // Twelve numbers make three cases, each with a fresh unit against the same enemy.
        foreach (var (i, at) in cases.Chunk(4).Index())
        {
            var me = drill.Place(drill.Own[i], at[0], at[1]);
            drill.Place(enemy, at[2], at[3]);
            me.Owner.Rotation = UnitTurnEasing.LookRotation(me.Position, enemy.Position);
            TwoTroopBattle.Release(me);
            drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 9);
            me.m_BehaviorTreeReady = true;
            // Parks the finished unit far outside, each on its own spot, so that it does not stand
            // in the way of the next case.
            drill.Place(me, -40, -2f * i);
        }
    }

    [Fact]
    public void Friends_next_to_obstacles_are_passed_on_the_open_side()
    {
        using var drill = new TwoTroopBattle(battle: "field = 'pass'");
        drill.Battle.Seconds(2);
        foreach (var (i, z) in new[] { 3.2f, 4.2f, 5.2f }.Index())
            drill.Place(drill.Own[i + 1], -0.5f, z);
        var (me, enemy) = (drill.Place(drill.Own[0], -4, 2), drill.Place(drill.Enemy[0], 6, 1));
        me.Owner.Rotation = UnitTurnEasing.LookRotation(me.Position, enemy.Position);
        TwoTroopBattle.Release(me);
        drill.Battle.StepUntil(() => me.Position.X > 0f, seconds: 5);

        // Ending beyond 5.2 means the unit went round the outermost friend and did not squeeze
        // past the first one at 3.2.
        Assert.True(me.Position.Z > 5.2f);
    }

    [Fact]
    public void Few_units_run_in_place_in_a_melee()
    {
        using var battle = new TestBattle("{ own = { [2] = 101, [6] = 101 }, enemy = { [3] = 101, [7] = 101 } }").Fight();
        var (running, stuck) = (0, 0);
        for (var second = 0; second < 15; second++)
        {
            // Starts each round with all units and their positions, then drops those seen standing
            // at one of ten looks, five steps apart. Whoever is left ran throughout, and counts as
            // stuck if he got less than 1 away. Removing entries while enumerating works because
            // current .NET lets Dictionary.Remove leave its enumerators valid.
            var runners = battle.Logic.GetBattleUnitMap().Values.ToDictionary(unit => unit, unit => unit.Position);
            for (var look = 0; look < 10; look++, battle.Steps(5))
                foreach (var stopped in runners.Keys.Where(unit => !unit.GetStatusManager().UnitIsRun()))
                    runners.Remove(stopped);
            running += runners.Count;
            stuck += runners.Count(runner => Vector3.Distance(runner.Key.Position, runner.Value) < 1f);
        }
        // The lower bound keeps the share meaningful; with 300 runners at most 12 may be stuck,
        // which is 4 percent.
        Assert.InRange(running, 300, 1500);
        Assert.InRange(stuck, 0, running / 25);
    }

    [Fact]
    public void Agent_priority_follows_the_units_action()
    {
        using var battle = new TwoTroopBattle(soldier: "moveCollision = 20, stopCollision = 25");
        var me = battle.Own[0];
        var agent = me.Owner.Get<NavAgent>()!;
        battle.Battle.Seconds(2);
        (Action, int Priority, bool Yields)[] doings =
        [
            (() => { }, 24, true),
            (() => me.GetStatusManager().PlayRun(MoveType.Normal_Move), 29, true),
            (() => me.m_SudenStrike = true, 10, true),
            (() => me.GetAttributeManager().SetStopCollision(40), 7, true),
            (() => me.m_ghost = true, 49, false),
            (() => me.m_assault = true, 0, false),
        ];
        foreach (var (begin, priority, yields) in doings)
        {
            begin();
            // Some steps have to pass before the agent takes over the new state.
            battle.Battle.Steps(7);
            Assert.Equal((true, priority, yields), (agent.Enabled, agent.Priority, agent.AvoidsOthers));
        }

        me.GetAttributeManager().SetLeader(5);
        battle.Battle.Steps(7);
        Assert.False(agent.Enabled);
    }

    [Fact]
    public void Simple_AI_casts_walks_and_attacks_without_a_tree()
    {
        using var battle = new TwoTroopBattle(
            "{}", """AIScriptName = "SimpleAI", baseBehaviorTree1 = "null", baseBehaviorTree2 = "null" """);
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 8));
        TwoTroopBattle.MakeReady(me, 1);
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() => me.Additions.Count == 2, seconds: 8);

        // Two attacks have been made by now, so the single entry shows that the skill was cast
        // once and sent no callback.
        Assert.Equal([("cast", enemy)], me.Notifications);
    }
}
