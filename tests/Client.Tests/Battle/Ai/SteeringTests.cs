using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class SteeringTests
{
    [Theory]
    [InlineData(25, true)]
    [InlineData(19, false)]
    public void He_walks_around_standing_friends_unless_he_can_push_them_aside(int firmness, bool goesAround)
    {
        using var drill = new Drill();
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 12));
        for (var i = 1; i <= 5; i++)
            drill.Place(drill.Own[i], i - 3, 6).GetAttributeManager().SetStopCollision(firmness);
        var widest = 0f;
        Drill.Release(me);
        drill.Battle.StepUntil(() =>
        {
            widest = MathF.Max(widest, MathF.Abs(me.Position.X));
            return me.Additions.Count > 0;
        }, seconds: 6);

        Assert.Equal((goesAround, enemy), (widest > 2.5f, me.CurTargetUnit));
        Assert.InRange(Vector3.Distance(me.Position, enemy.Position), 1.9f, 2f);
        Assert.Equal(UnitAiFindPath.BattleObstacle + Camps.Self, me.Owner.Layer);
    }

    [Fact]
    public void Hemmed_in_he_turns_to_the_right_and_else_to_the_gap_that_is_closest_to_his_target()
    {
        using var drill = new Drill();
        var me = drill.Place(drill.Own[0], 0, 0);
        for (var i = 1; i <= 7; i++)
        {
            var place = Yaw.Turned(Vector2.UnitY, 30f * (i - 4)) * 1.8f;
            drill.Place(drill.Own[i], place.X, place.Y);
        }
        Assert.Equal(9f, Detour.Find(new Lookout(me), Vector2.UnitY, toTarget: -20f));

        Array.ForEach([1, 2, 6, 7], i => drill.Place(drill.Own[i], -20, 2 * i));
        Assert.Equal(-54f, Detour.Find(new Lookout(me), Vector2.UnitY, toTarget: -20f));
        Assert.Equal(54f, Detour.Find(new Lookout(me), Vector2.UnitY, toTarget: 20f));
    }

    [Fact]
    public void Friends_who_hem_him_in_are_pushed_a_little_aside()
    {
        using var drill = new Drill();
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 9));
        Vector3[] places = [.. drill.Own.Skip(1).Take(7).Select((friend, i) =>
        {
            var place = Yaw.Turned(Vector2.UnitY, 360f / 7 * i) * 1.4f;
            return drill.Place(friend, place.X, place.Y).Position;
        })];
        Drill.Release(me);
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 6);

        Assert.Equal(enemy, me.CurTargetUnit);
        Assert.All(drill.Own.Skip(1).Take(7).Zip(places), friend =>
            Assert.InRange(Vector3.Distance(friend.First.Position, friend.Second), 0f, 2f));
    }

    [Fact]
    public void Whoever_is_slow_but_has_a_free_way_pushes_nobody()
    {
        using var drill = new Drill(soldier: "speed = 1.8");
        var me = drill.Place(drill.Own[0], 0, 0);
        drill.Place(drill.Enemy[0], 0, 12);
        Drill.Release(me);
        drill.Battle.StepUntil(() =>
        {
            Assert.False(me.Steering.Walk.IsShouldering);
            return me.Position.Z > 6f;
        }, seconds: 6);
    }

    [Fact]
    public void Who_follows_his_tree_has_no_second_mind()
    {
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
    public void With_his_way_blocked_he_takes_an_enemy_whom_he_can_get_at()
    {
        using var drill = new Drill();
        var (me, hidden, open) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 5), drill.Place(drill.Enemy[1], 7, 0));
        drill.Place(drill.Own[1], 0, 1.2f);
        me.CurTargetUnit = hidden;
        Drill.Release(me);
        drill.Battle.Steps(3);

        Assert.Same(open, me.CurTargetUnit);
    }

    [Fact]
    public void With_all_ways_blocked_he_takes_the_enemy_before_him_and_makes_his_detour_for_that_one()
    {
        using var drill = new Drill();
        var (me, aside, ahead) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 8, 5), drill.Place(drill.Enemy[1], 0, 6));
        drill.Place(drill.Own[1], 1.7f, 1.06f);
        drill.Place(drill.Own[2], 0.1f, 3f);
        me.CurTargetUnit = aside;
        Drill.Release(me);
        drill.Battle.StepUntil(() => me.CurTargetUnit == ahead, seconds: 1);

        Assert.True(me.Owner.Forward.X < 0f);
    }

    [Theory]
    [InlineData("pass", 0f)]
    [InlineData("ruins", 10.5f)]
    public void Enemies_with_an_obstacle_right_between_them_find_each_other(string field, float z)
    {
        using var drill = new Drill(battle: $"field = '{field}'");
        var (me, enemy) = (drill.Place(drill.Own[0], -7, z), drill.Place(drill.Enemy[0], 7, z));
        drill.Battle.Seconds(2);
        Array.ForEach([me, enemy], Drill.Release);
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 8);

        Assert.True(MathF.Abs(me.Position.Z - z) > 2f);
    }

    /// <summary>Each case is where he stands and where his enemy does, as x and z.</summary>
    [Theory]
    [InlineData("pass", new[] { 3f, -1.2f, -6.4f, 2f, -1.5f, 3f, 2.5f, -3.5f, -1.5f, -2.6f, 8.4f, -3.4f })]
    [InlineData("ruins", new[] { -3f, 14.1f, 12f, -4f, -3f, -14f, 10.3f, -9.5f, -2.5f, 10.5f, -1.3f, 14.6f })]
    public void Who_stands_against_a_rock_or_in_the_step_of_a_wall_finds_the_way_around_it(string field, float[] cases)
    {
        using var drill = new Drill(battle: $"field = '{field}'");
        drill.Battle.Seconds(2);
        var enemy = drill.Enemy[0];
        foreach (var (i, at) in cases.Chunk(4).Index())
        {
            var me = drill.Place(drill.Own[i], at[0], at[1]);
            drill.Place(enemy, at[2], at[3]);
            me.Owner.Rotation = Turn.Towards(me.Position, enemy.Position);
            Drill.Release(me);
            drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 9);
            me.m_BehaviorTreeReady = true;
            drill.Place(me, -40, -2f * i);
        }
    }

    [Fact]
    public void Friends_who_stand_against_a_rock_are_passed_on_their_open_side()
    {
        using var drill = new Drill(battle: "field = 'pass'");
        drill.Battle.Seconds(2);
        foreach (var (i, z) in new[] { 3.2f, 4.2f, 5.2f }.Index())
            drill.Place(drill.Own[i + 1], -0.5f, z);
        var (me, enemy) = (drill.Place(drill.Own[0], -4, 2), drill.Place(drill.Enemy[0], 6, 1));
        me.Owner.Rotation = Turn.Towards(me.Position, enemy.Position);
        Drill.Release(me);
        drill.Battle.StepUntil(() => me.Position.X > 0f, seconds: 5);

        Assert.True(me.Position.Z > 5.2f);
    }

    [Fact]
    public void In_a_melee_hardly_anybody_runs_on_the_spot()
    {
        using var battle = new TestBattle("{ own = { [2] = 101, [6] = 101 }, enemy = { [3] = 101, [7] = 101 } }").Fight();
        var (running, stuck) = (0, 0);
        for (var second = 0; second < 15; second++)
        {
            var runners = battle.Logic.GetBattleUnitMap().Values.ToDictionary(unit => unit, unit => unit.Position);
            for (var look = 0; look < 10; look++, battle.Steps(5))
                foreach (var stopped in runners.Keys.Where(unit => !unit.GetStatusManager().UnitIsRun()))
                    runners.Remove(stopped);
            running += runners.Count;
            stuck += runners.Count(runner => Vector3.Distance(runner.Key.Position, runner.Value) < 1f);
        }
        Assert.InRange(running, 300, 1500);
        Assert.InRange(stuck, 0, running / 25);
    }

    [Fact]
    public void His_agent_pushes_by_what_he_is_doing()
    {
        using var drill = new Drill(soldier: "moveCollision = 20, stopCollision = 25");
        var me = drill.Own[0];
        var agent = me.Owner.Get<NavAgent>()!;
        drill.Battle.Seconds(2);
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
            drill.Battle.Steps(7);
            Assert.Equal((true, priority, yields), (agent.Enabled, agent.Priority, agent.AvoidsOthers));
        }

        me.GetAttributeManager().SetLeader(5);
        drill.Battle.Steps(7);
        Assert.False(agent.Enabled);
    }

    [Fact]
    public void The_simple_mind_casts_walks_and_strikes_without_trees()
    {
        using var drill = new Drill("{}", """AIScriptName = "SimpleAI", baseBehaviorTree1 = "null", baseBehaviorTree2 = "null" """);
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 8));
        Drill.MakeReady(me, 1);
        Drill.Release(me);
        drill.Battle.StepUntil(() => me.Additions.Count == 2, seconds: 8);

        Assert.Equal([("cast", enemy)], me.Told);
    }
}
