using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class SkillMoveTests
{
    [Theory]
    [InlineData("Skill_Assault, actionTime_1 = 4", 6.8f)]
    [InlineData("Skill_Raid, actionTime_1 = 4", 6f)]
    [InlineData("Skill_Jump_Behind, actionTime_2 = 0.5", 7.5f)]
    [InlineData("Skill_Jump_Front, actionTime_2 = 0", 8.5f)]
    public void A_skill_brings_him_to_his_target_and_hands_him_back_to_the_attack(string move, float arrival)
    {
        using var drill = new Drill($"{{ moveType = Move.{move} }}");
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 8));
        enemy.GetAttributeManager().SetLeader(5); // has no agent, and so pushes nobody
        Cast(drill, me, until: "arrived");

        Assert.Equal([("cast", enemy), ("arrived", enemy)], me.Told);
        Assert.Equal(arrival, me.Position.Z, 0.35f);
        Assert.Equal(BehaviorTreeType.Attack, Drill.RunningTree(me));
    }

    [Theory]
    [InlineData(4f, 6f)]
    [InlineData(0.5f, 1.75f)]
    public void He_slides_until_the_skill_reaches_his_target_or_its_clip_is_over(float clip, float arrival)
    {
        using var drill = new Drill(
            $"{{ moveType = Move.Skill_Move, destinationType = Aim.Enemy_MaxATK_Troop, radius = 1, actionTime_1 = {clip} }}");
        var me = drill.Place(drill.Own[0], 0, 0);
        drill.Place(drill.Battle.Soldiers(Camp.Enemy).Cast<CProbe>().First(), 0, 8);
        Cast(drill, me, until: "cast");
        Assert.Equal(BehaviorTreeType.SkillSword, Drill.RunningTree(me));

        drill.Battle.StepUntil(() => Drill.RunningTree(me) == BehaviorTreeType.Attack, seconds: 3);
        Assert.Equal(arrival, me.Position.Z, 0.2f);
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 5);
    }

    [Fact]
    public void Who_is_stopped_by_a_rock_and_hides_does_not_stay_in_it()
    {
        using var drill = new Drill("""
            { moveType = Move.Skill_Jump_Behind, actionTime_2 = 0.9, delay_logic = 0.45,
              effects = { Strike { Harm(1) }, With({ nocuity = Kinds.Nocuity.Self }, Bless { Hide(3) }) } }
            """, battle: "field = 'ruins'");
        var me = drill.Place(drill.Own[0], -5.5f, 10.5f);
        drill.Place(drill.Enemy[0], 5, 10.5f);
        Cast(drill, me, until: "arrived");
        drill.Battle.Seconds(0.5f);

        Assert.True(me.Unit_Hide());
        Assert.True(Game.Current.Navigation.FindNearest(me.Position, 0.2f, -1, out _));
    }

    [Fact]
    public void A_leap_back_leads_away_from_the_middle_of_the_field()
    {
        using var drill = new Drill("{ moveType = Move.Skill_Jump_Back, actionTime_2 = 0.5, assaultDistance = 5 }");
        var me = drill.Place(drill.Own[0], -3, 4);
        drill.Place(drill.Enemy[0], -9, 4);
        Cast(drill, me, until: "arrived");

        Assert.Equal(0f, Vector2.Distance(new Vector2(-6, 8), me.Position.OnGround()), 0.25f);
    }

    [Theory]
    [InlineData(false, 3f)]
    [InlineData(true, 1f)]
    public void A_channelled_skill_is_called_back_once_when_it_ends_or_is_broken_off(bool isBroken, float seconds)
    {
        using var drill = new Drill("{ moveType = Move.ChannelSkill, actionTime_1 = 3, breakIn = 1 }");
        var me = drill.Place(drill.Own[0], 0, 0);
        drill.Place(drill.Enemy[0], 0, 1.5f);
        Cast(drill, me, until: "cast");
        drill.Battle.Seconds(seconds - 0.1f);
        Assert.Equal(BehaviorTreeType.ChannelSkill, Drill.RunningTree(me));

        if (isBroken)
            me.AI!.BreakInSelfCurSkill();
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 1);
        Assert.Equal(["cast", "gave up"], me.Told.Select(told => told.What));
    }

    [Fact]
    public void A_charge_touches_each_enemy_before_him_once_and_ends_at_a_defender()
    {
        using var drill = new Drill("{ moveType = Move.SuddenStrike }", "moveCollision = 30");
        var (me, first) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 3));
        var defender = drill.Place(drill.Enemy[1], 0, 7);
        drill.Place(drill.Enemy[2], 0, 10);
        defender.GetAttributeManager().SetNumbering((int)Army_Type.Army_Defensive);
        Cast(drill, me, until: "end");

        Assert.Equal([("cast", first), ("touched", first), ("touched", defender), ("end", me)], me.Told);
    }

    [Fact]
    public void A_charge_that_gets_nowhere_ends()
    {
        using var drill = new Drill("{ moveType = Move.SuddenStrike }");
        var me = drill.Place(drill.Own[0], 0, 0);
        drill.Place(drill.Enemy[0], 0, 8);
        Cast(drill, me, until: "cast");
        var held = me.Position;
        drill.Battle.StepUntil(() =>
        {
            me.Owner.Position = held;
            return me.WasTold("end");
        }, seconds: 3);
    }

    [Fact]
    public void Three_hops_touch_an_enemy_three_times_and_one_against_the_edge_of_the_field_ends_too()
    {
        using var drill = new Drill(
            "{ moveType = Move.FixedDistanceAssault, assaultTimes = 3, assaultDistance = 6, collisionRadius = 0.5 }");
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 3));
        enemy.GetAttributeManager().SetLeader(5);
        Cast(drill, me, until: "end");
        Assert.Equal(["cast", "touched", "touched", "touched last", "end"], me.Told.Select(told => told.What));

        me.Told.Clear();
        me.Skill_Unit_List()[Drill.Skill(1)]._assaultDistance = 1000f;
        Cast(drill, me, until: "end");
    }

    [Fact]
    public void A_taunt_draws_him_from_his_target_and_a_stun_stops_him()
    {
        using var drill = new Drill();
        var (me, taunter) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 9, 0));
        drill.Place(drill.Enemy[1], 0, 1.5f);
        me.GetAttributeManager().SetTauntInfo(true, taunter);
        Drill.Release(me);
        drill.Battle.Seconds(1);
        Assert.Empty(me.Additions);
        Assert.True(me.GetProvider<UnitAiFindPath>()!.GetIsCurMoveType(MoveType.Taunt_Move));
        Assert.True(me.UnUseSkill());

        taunter.CurHp = 0;
        drill.Battle.Steps(2);
        Assert.Equal((drill.Enemy[1], false), (me.CurTargetUnit, me.UnUseSkill()));

        me.GetAttributeManager().SetFaint(true);
        drill.Battle.Steps(2);
        var stance = (me.Position.OnGround(), me.Owner.Rotation);
        drill.Place(taunter, -9, 0);
        drill.Battle.Seconds(1);
        Assert.Equal(stance, (me.Position.OnGround(), me.Owner.Rotation));
    }

    [Theory]
    [InlineData(0f, 8f, 0f, 16f)]
    [InlineData(-6f, 0f, 6f, 0f)]
    public void Charmed_he_stands_beside_the_charmer_and_before_a_rock(float x, float z, float charmersX, float charmersZ)
    {
        using var drill = new Drill(battle: "field = 'pass'");
        drill.Battle.Seconds(2);
        var (me, charmer) = (drill.Place(drill.Own[0], x, z), drill.Place(drill.Enemy[0], charmersX, charmersZ));
        (me.CurTargetUnit, me.CharmTargetUnit) = (charmer, charmer);
        me.GetAttributeManager().SetCharmStatus(true);
        me.ChangeBehaviorTree(BehaviorTreeType.Charm);
        var (begin, place, onTheSpot, longest) = (me.Position, me.Position, 0, 0);
        for (var step = 0; step < 250; step++)
        {
            drill.Battle.Steps(1);
            var runsOnTheSpot = me.GetStatusManager().UnitIsRun() && Vector3.Distance(me.Position, place) < 0.5f;
            (place, onTheSpot) = runsOnTheSpot ? (place, onTheSpot + 1) : (me.Position, 0);
            longest = Math.Max(longest, onTheSpot);
        }
        Assert.InRange(Vector3.Distance(begin, me.Position), 2f, 8f);
        Assert.InRange(longest, 0, 25);

        drill.Place(charmer, charmersX, charmersZ + 8f);
        drill.Battle.StepUntil(() => Vector3.Distance(place, me.Position) > 2f, seconds: 2);
    }

    [Fact]
    public void Charmed_he_follows_the_charmer_and_afterwards_fights_again()
    {
        using var drill = new Drill();
        var (me, charmer) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 9));
        drill.Place(drill.Enemy[1], 1.5f, 0);
        (me.CurTargetUnit, me.CharmTargetUnit) = (charmer, charmer);
        me.GetAttributeManager().SetCharmStatus(true);
        me.ChangeBehaviorTree(BehaviorTreeType.Charm);
        Drill.Release(me);
        drill.Battle.StepUntil(() => Vector3.Distance(me.Position, charmer.Position) < 1.2f, seconds: 4);
        Assert.Empty(me.Additions);

        me.GetAttributeManager().SetCharmStatus(false);
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 2);
    }

    [Fact]
    public void A_healer_who_has_aimed_at_a_friend_goes_on_fighting_with_one_set_of_trees()
    {
        using var drill = new Drill("{ destinationType = Aim.Friend_Troop_Min_Hp_Unit_Min_Hp, effects = { Bless {} } }");
        var (me, enemy) = (drill.Place(drill.Own[1], 0, 0), drill.Place(drill.Enemy[0], 0, 1.5f));
        me.AddLogicAI(null);
        Cast(drill, me, until: "cast");
        drill.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 3);

        Assert.Same(enemy, me.CurTargetUnit);
        Assert.Single(me.Owner.GetBelow<BehaviourTree>(), tree => tree.IsOn);
    }

    private static void Cast(Drill drill, CProbe caster, string until)
    {
        drill.Battle.Seconds(2);
        Drill.MakeReady(caster, 1);
        Drill.Release(caster);
        drill.Battle.StepUntil(() => caster.WasTold(until), seconds: 20);
    }
}
