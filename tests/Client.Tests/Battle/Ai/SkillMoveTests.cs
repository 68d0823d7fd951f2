/*
 * Checks skills that move their caster, such as assaults, jumps, slides, charges and hops, and
 * states that take over his movement, such as taunt, stun and charm. Many tests go through Cast,
 * which lets the battle settle, readies skill 1, releases the caster and runs until he has noted a
 * given event. They then compare position, running behaviour tree and the noted sequence. Going
 * back to normal fighting is usually seen by the first entry in Additions.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class SkillMoveTests
{
    /// <summary>
    /// The target stands at z = 8. The assault stops 1.2 short of it and the raid 2 short;
    /// Jump_Behind lands at 7.5, on the caster's side, and Jump_Front at 8.5, past the target. The
    /// tolerance of 0.35 keeps the two jumps apart.
    /// </summary>
    [Theory]
    [InlineData("Skill_Assault, actionTime_1 = 4", 6.8f)]
    [InlineData("Skill_Raid, actionTime_1 = 4", 6f)]
    [InlineData("Skill_Jump_Behind, actionTime_2 = 0.5", 7.5f)]
    [InlineData("Skill_Jump_Front, actionTime_2 = 0", 8.5f)]
    public void Movement_skills_reach_the_target_and_return_to_attacking(string move, float arrival)
    {
        using var battle = new TwoTroopBattle($"{{ moveType = Move.{move} }}");
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 8));
        enemy.GetAttributeManager().SetLeader(5); // a leader has no agent, so it pushes nobody
        Cast(battle, me, until: "arrived");

        // Comparing the whole list also rules out a second callback.
        Assert.Equal([("cast", enemy), ("arrived", enemy)], me.Notifications);
        Assert.Equal(arrival, me.Position.Z, 0.35f);
        Assert.Equal(BehaviorTreeType.Attack, TwoTroopBattle.RunningTree(me));
    }

    /// <summary>
    /// Whichever comes first ends the slide. In half a second the unit covers 1.75, which is 3.5
    /// per second; at that speed 6 takes about 1.7 seconds, so a clip of 4 seconds is not the limit
    /// and the range is.
    /// </summary>
    [Theory]
    [InlineData(4f, 6f)]
    [InlineData(0.5f, 1.75f)]
    public void Sliding_ends_in_skill_range_or_with_the_clip(float clip, float arrival)
    {
        using var battle = new TwoTroopBattle(
            $"{{ moveType = Move.Skill_Move, destinationType = Aim.Enemy_MaxATK_Troop, radius = 1, actionTime_1 = {clip} }}");
        var me = battle.Place(battle.Own[0], 0, 0);
        battle.Place(battle.Battle.Soldiers(Camp.Enemy).Cast<CRecordingUnit>().First(), 0, 8);
        Cast(battle, me, until: "cast");
        Assert.Equal(BehaviorTreeType.SkillSword, TwoTroopBattle.RunningTree(me));

        battle.Battle.StepUntil(() => TwoTroopBattle.RunningTree(me) == BehaviorTreeType.Attack, seconds: 3);
        Assert.Equal(arrival, me.Position.Z, 0.2f);
        battle.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 5);
    }

    [Fact]
    public void Units_hidden_during_a_blocked_move_do_not_end_inside_obstacles()
    {
        // The logic delay of 0.45 falls halfway into the jump of 0.9 seconds, so the unit is
        // hidden while still on its way.
        using var drill = new TwoTroopBattle("""
            { moveType = Move.Skill_Jump_Behind, actionTime_2 = 0.9, delay_logic = 0.45,
              effects = { Strike { Harm(1) }, With({ nocuity = Kinds.Nocuity.Self }, Bless { Hide(3) }) } }
            """, battle: "field = 'ruins'");
        var me = drill.Place(drill.Own[0], -5.5f, 10.5f);
        drill.Place(drill.Enemy[0], 5, 10.5f);
        Cast(drill, me, until: "arrived");
        drill.Battle.Seconds(0.5f);

        Assert.True(me.Unit_Hide());
        // A walkable point must lie within 0.2 of where the hidden unit ended up.
        Assert.True(Game.Current.Navigation.FindNearest(me.Position, 0.2f, -1, out _));
    }

    [Fact]
    public void Backward_leaps_lead_away_from_the_field_center()
    {
        using var battle = new TwoTroopBattle("{ moveType = Move.Skill_Jump_Back, actionTime_2 = 0.5, assaultDistance = 5 }");
        var me = battle.Place(battle.Own[0], -3, 4);
        battle.Place(battle.Enemy[0], -9, 4);
        Cast(battle, me, until: "arrived");

        // The start (-3, 4) is 5 from the center, so a leap of 5 straight outwards doubles it to
        // (-6, 8). Leaping away from the enemy at (-9, 4) would end at (2, 4) instead.
        Assert.Equal(0f, Vector2.Distance(new Vector2(-6, 8), me.Position.ToGround()), 0.25f);
    }

    [Theory]
    [InlineData(false, 3f)]
    [InlineData(true, 1f)]
    public void Channelled_skills_call_back_once_when_finished_or_interrupted(bool isBroken, float seconds)
    {
        using var battle = new TwoTroopBattle("{ moveType = Move.ChannelSkill, actionTime_1 = 3, breakIn = 1 }");
        var me = battle.Place(battle.Own[0], 0, 0);
        battle.Place(battle.Enemy[0], 0, 1.5f);
        Cast(battle, me, until: "cast");
        // Stops a tenth of a second before the end or the interruption, to show that the
        // channelling is still going on.
        battle.Battle.Seconds(seconds - 0.1f);
        Assert.Equal(BehaviorTreeType.ChannelSkill, TwoTroopBattle.RunningTree(me));

        if (isBroken)
            me.AI!.BreakInSelfCurSkill();
        battle.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 1);
        // The callback carries false in both cases, so even a channel that ran its full time is
        // noted as "gave up", and only once.
        Assert.Equal(["cast", "gave up"], me.Notifications.Select(notification => notification.What));
    }

    [Fact]
    public void Charges_hit_each_enemy_once_and_stop_at_defenders()
    {
        using var battle = new TwoTroopBattle("{ moveType = Move.SuddenStrike }", "moveCollision = 30");
        var (me, first) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 3));
        var defender = battle.Place(battle.Enemy[1], 0, 7);
        battle.Place(battle.Enemy[2], 0, 10);
        defender.GetAttributeManager().SetNumbering((int)Army_Type.Army_Defensive);
        Cast(battle, me, until: "end");

        // The defender at 7 is touched but ends the charge, so the enemy at 10 is missing from the
        // list. The end reports the caster himself, not an enemy.
        Assert.Equal([("cast", first), ("touched", first), ("touched", defender), ("end", me)], me.Notifications);
    }

    [Fact]
    public void Stuck_charges_end()
    {
        using var battle = new TwoTroopBattle("{ moveType = Move.SuddenStrike }");
        var me = battle.Place(battle.Own[0], 0, 0);
        battle.Place(battle.Enemy[0], 0, 8);
        Cast(battle, me, until: "cast");
        var held = me.Position;
        // The condition puts the unit back each time it is evaluated, so the charge never gains
        // ground and has to end for some other reason than arriving.
        battle.Battle.StepUntil(() =>
        {
            me.Owner.Position = held;
            return me.WasNotified("end");
        }, seconds: 3);
    }

    /// <summary>
    /// A hop of 6 towards an enemy 3 away ends 3 beyond him, so the next one can hit him again.
    /// Three hops give two "touched" and one "touched last".
    /// </summary>
    [Fact]
    public void Each_hop_hits_its_target_and_ends_at_the_field_edge()
    {
        using var battle = new TwoTroopBattle(
            "{ moveType = Move.FixedDistanceAssault, assaultTimes = 3, assaultDistance = 6, collisionRadius = 0.5 }");
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 3));
        enemy.GetAttributeManager().SetLeader(5);
        Cast(battle, me, until: "end");
        Assert.Equal(["cast", "touched", "touched", "touched last", "end"], me.Notifications.Select(notification => notification.What));

        // The old "end" would satisfy the next wait at once if it stayed in the list.
        me.Notifications.Clear();
        // No hop of 1000 fits on the field, so this one can only end at the edge.
        me.Skill_Unit_List()[TwoTroopBattle.Skill(1)]._assaultDistance = 1000f;
        Cast(battle, me, until: "end");
    }

    [Fact]
    public void Taunts_change_the_target_and_stuns_stop_movement()
    {
        using var battle = new TwoTroopBattle();
        var (me, taunter) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 9, 0));
        battle.Place(battle.Enemy[1], 0, 1.5f);
        me.GetAttributeManager().SetTauntInfo(true, taunter);
        TwoTroopBattle.Release(me);
        battle.Battle.Seconds(1);
        // An enemy stands 1.5 away, yet the taunted unit walks towards the taunter at 9 without
        // attacking.
        Assert.Empty(me.Additions);
        Assert.True(me.GetProvider<UnitAiFindPath>()!.GetIsCurMoveType(MoveType.Taunt_Move));
        Assert.True(me.UnUseSkill());

        taunter.CurHp = 0;
        battle.Battle.Steps(2);
        Assert.Equal((battle.Enemy[1], false), (me.CurTargetUnit, me.UnUseSkill()));

        me.GetAttributeManager().SetFaint(true);
        battle.Battle.Steps(2);
        // Rotation is part of the comparison because a stunned unit must not turn either when the
        // taunter appears on the other side.
        var stance = (me.Position.ToGround(), me.Owner.Rotation);
        battle.Place(taunter, -9, 0);
        battle.Battle.Seconds(1);
        Assert.Equal(stance, (me.Position.ToGround(), me.Owner.Rotation));
    }

    /// <summary>
    /// In the first case the charmer stands 8 away; in the second he is 12 away with the obstacles
    /// of the pass between them, so the unit has to stop early.
    /// </summary>
    [Theory]
    [InlineData(0f, 8f, 0f, 16f)]
    [InlineData(-6f, 0f, 6f, 0f)]
    public void Charmed_units_stop_next_to_the_charmer_or_at_obstacles(float x, float z, float charmersX, float charmersZ)
    {
        using var drill = new TwoTroopBattle(battle: "field = 'pass'");
        drill.Battle.Seconds(2);
        var (me, charmer) = (drill.Place(drill.Own[0], x, z), drill.Place(drill.Enemy[0], charmersX, charmersZ));
        (me.CurTargetUnit, me.CharmTargetUnit) = (charmer, charmer);
        me.GetAttributeManager().SetCharmStatus(true);
        me.ChangeBehaviorTree(BehaviorTreeType.Charm);
        var begin = me.Position;
        var position = me.Position;
        var onTheSpot = 0;
        var longest = 0;
        for (var step = 0; step < 250; step++)
        {
            drill.Battle.Steps(1);
            // The reference position moves along only when the unit stands still or has got at
            // least 0.5 away from it. Running without getting that far raises the counter, and the
            // longest such run may last 25 of the 250 steps.
            var runsOnTheSpot = me.GetStatusManager().UnitIsRun() && Vector3.Distance(me.Position, position) < 0.5f;
            (position, onTheSpot) = runsOnTheSpot ? (position, onTheSpot + 1) : (me.Position, 0);
            longest = Math.Max(longest, onTheSpot);
        }
        Assert.InRange(Vector3.Distance(begin, me.Position), 2f, 8f);
        Assert.InRange(longest, 0, 25);

        // Moving the charmer 8 further on shows that stopping was not final: the unit must set off
        // again.
        drill.Place(charmer, charmersX, charmersZ + 8f);
        drill.Battle.StepUntil(() => Vector3.Distance(position, me.Position) > 2f, seconds: 2);
    }

    [Fact]
    public void Charmed_units_follow_the_charmer_and_then_resume_fighting()
    {
        using var battle = new TwoTroopBattle();
        var (me, charmer) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 9));
        // This enemy is within reach from the start, so the empty Additions below show that charm
        // holds back attacks.
        battle.Place(battle.Enemy[1], 1.5f, 0);
        (me.CurTargetUnit, me.CharmTargetUnit) = (charmer, charmer);
        me.GetAttributeManager().SetCharmStatus(true);
        me.ChangeBehaviorTree(BehaviorTreeType.Charm);
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() => Vector3.Distance(me.Position, charmer.Position) < 1.2f, seconds: 4);
        Assert.Empty(me.Additions);

        // Only the status is cleared here; the unit has to leave the charm tree by itself.
        me.GetAttributeManager().SetCharmStatus(false);
        battle.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 2);
    }

    [Fact]
    public void Healers_resume_fighting_with_a_single_behaviour_tree()
    {
        using var battle = new TwoTroopBattle("{ destinationType = Aim.Friend_Troop_Min_Hp_Unit_Min_Hp, effects = { Bless {} } }");
        var (me, enemy) = (battle.Place(battle.Own[1], 0, 0), battle.Place(battle.Enemy[0], 0, 1.5f));
        // Adding the AI once more must not leave a second tree running, which the last assertion
        // checks.
        me.AddLogicAI(null);
        Cast(battle, me, until: "cast");
        battle.Battle.StepUntil(() => me.Additions.Count > 0, seconds: 3);

        // The skill was aimed at a friend, so the target must have changed back to the enemy.
        Assert.Same(enemy, me.CurTargetUnit);
        Assert.Single(me.Owner.GetInSubtree<BehaviourTree>(), tree => tree.IsOn);
    }

    /// <summary>
    /// Runs two seconds before the release, so units have to be placed beforehand. The skill is
    /// made ready before the caster is released, so that his first decision can already choose it.
    /// The event must be one of the labels CRecordingUnit writes, as another would never match.
    /// </summary>
    private static void Cast(TwoTroopBattle battle, CRecordingUnit caster, string until)
    {
        battle.Battle.Seconds(2);
        TwoTroopBattle.MakeReady(caster, 1);
        TwoTroopBattle.Release(caster);
        battle.Battle.StepUntil(() => caster.WasNotified(until), seconds: 20);
    }
}
