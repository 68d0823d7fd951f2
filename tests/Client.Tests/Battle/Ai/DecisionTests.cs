/*
 * Checks how a unit's AI decides: which skill it may use, whom it aims at, whether the target is
 * in reach, and when attacks carry an addition. Most tests place a unit and an enemy in a
 * TwoTroopBattle built from Lua skill rows, make skills ready, change attributes, and ask the AI
 * directly. The others release the unit, let the battle run and read what the recording units
 * noted. Skills are addressed by number, starting at 1 in the order of the rows.
 */
using System.Numerics;
using GameHost;
using Xunit;

public sealed class DecisionTests
{
    [Fact]
    public void AI_picks_the_ready_skill_with_the_highest_priority_that_the_units_state_allows()
    {
        using var battle = new TwoTroopBattle("""
            { skillPriority = 5 }, { skillPriority = 5 }, { skillPriority = 7, moveType = Move.Skill_Jump }, { skillPriority = 9 },
            { utype = Kinds.SkillsType.forcibly }
            """);
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 5));
        Assert.Equal(0, me.AI!.CanUseSkill());

        // Skills 1 and 2 tie at priority 5, and the first is expected to win. Skill 4 has priority
        // 9 but is never made ready, so it must not be chosen.
        Array.ForEach([1, 2, 5], n => TwoTroopBattle.MakeReady(me, n));
        // The tuple is evaluated from left to right, so CanUseSkill has set the current target
        // before it is read.
        Assert.Equal((TwoTroopBattle.Skill(1), enemy), (me.AI.CanUseSkill(), me.CurTargetUnit));
        TwoTroopBattle.MakeReady(me, 3);
        Assert.Equal((TwoTroopBattle.Skill(3), TwoTroopBattle.Skill(3)), (me.AI.CanUseSkill(), me.CurSkillId));

        // Binding rules out skill 3, which jumps, so the choice falls from priority 7 back to
        // skill 1.
        me.GetAttributeManager().SetBinding(true);
        Assert.Equal(TwoTroopBattle.Skill(1), me.AI.CanUseSkill());
        // Fainting blocks the ordinary skills too and leaves only skill 5, the forcibly type.
        me.GetAttributeManager().SetFaint(true);
        Assert.Equal((TwoTroopBattle.Skill(5), TwoTroopBattle.Skill(5)), (me.AI.CanUseSkill(), me.AI.CanUseForciblySkill()));
    }

    [Fact]
    public void Triggered_skills_wait_for_their_condition()
    {
        using var battle = new TwoTroopBattle("{ atkFrequency = 2, skillCount = 2, hpChange = -30 }");
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 5));
        var skill = TwoTroopBattle.MakeReady(me, 1);
        var his = me.GetAttributeManager();
        var fallen = battle.Enemy[1];
        // A dead unit as strike-back target must not satisfy STRIKE_BACK; the row below then swaps
        // in a living one.
        fallen.CurHp = 0;
        (ConditionType, Action Almost, Action Enough)[] triggers =
        [
            (ConditionType.ATK_COUNT, () => his.SetAttackCount(1), () => his.SetAttackCount(2)),
            (ConditionType.Skill_COUNT, () => his.SetSkillCount(1), () => his.SetSkillCount(2)),
            (ConditionType.COUNT_LIMIT_ONE, () => skill._enable = false, () => skill._enable = true),
            (ConditionType.STRIKE_BACK, () => me.m_strikeBackTarget = fallen, () => me.m_strikeBackTarget = enemy),
            (ConditionType.HP_CHANGE_SELF, () => his.SetHp(71, 100), () => his.SetHp(69, 100)),
            (ConditionType.Cooperate_Skill, () => his.SetFetter(7), () => battle.Own[1].GetAttributeManager().SetFetter(7)),
            (ConditionType.DEATH_TRIGGER, () => { }, () => his.SetCurHp(0)),
        ];
        foreach (var (condition, almost, enough) in triggers)
        {
            skill._conditionType = (int)condition;
            almost();
            // The condition stands on both sides only so that a failure message names the row.
            Assert.Equal((condition, 0), (condition, me.AI!.CanUseSkill()));
            enough();
            Assert.Equal((condition, TwoTroopBattle.Skill(1)), (condition, me.AI.CanUseSkill()));
        }
    }

    [Fact]
    public void Each_destination_type_selects_its_target()
    {
        using var battle = new TwoTroopBattle("{}");
        var me = battle.Place(battle.Own[0], 0, 0);
        // Distances from the unit at the origin are 3 for near, 6 for weak, 7 for archer and 8 for
        // leader, so a rule that picks the wrong enemy shows up.
        var (near, weak) = (battle.Place(battle.Enemy[0], 3, 0), battle.Place(battle.Enemy[1], 0, 6));
        var archer = battle.Place(battle.Enemy[2], -7, 0);
        var leader = battle.Place(battle.Enemy[^1], 0, -8);
        var wounded = battle.Own[3];
        weak.GetAttributeManager().SetCurHp(10);
        wounded.GetAttributeManager().SetCurHp(10);
        archer.GetAttributeManager().SetNumbering((int)Army_Type.Army_Shoot);
        me.m_strikeBackTarget = battle.Enemy[5];
        // Harm is stored as negative numbers, so the greatest harmer is the archer with -50, not
        // near with -5.
        me.GetAttributeManager().GetHarmValueDic().Add(near.uID, -5);
        me.GetAttributeManager().GetHarmValueDic().Add(archer.uID, -50);
        var skill = TwoTroopBattle.MakeReady(me, 1);
        (Nocuity, DesType, bool, CUnit?)[] rules =
        [
            (Nocuity.Opposite, DesType.Enemy, true, near),
            (Nocuity.Opposite, DesType.Enemy_MinHp, true, weak),
            (Nocuity.Opposite, DesType.Enemy_Dis, true, archer),
            (Nocuity.Opposite, DesType.Enemy_MaxHarmer, true, archer),
            (Nocuity.Opposite, DesType.Opposite_MinimumHp_Unit_Require_Leader, true, leader),
            (Nocuity.Opposite, DesType.Enemy_Farthest_Troop, true, battle.Enemy[^2]),
            (Nocuity.Opposite, DesType.Enemy_SecondATK_Troop, false, null),
            (Nocuity.Opposite, DesType.StrikeBack, false, null),
            (Nocuity.Opposite, DesType.Friend, false, null),
            (Nocuity.Friendly, DesType.Friend_Troop_Min_Hp_Unit_Min_Hp, true, wounded),
            (Nocuity.Both, DesType.Enemy, true, null),
            (Nocuity.Opposite, DesType.Enemy_DIR, true, near),
        ];
        foreach (var (side, aim, holds, target) in rules)
        {
            skill._nocuity = (int)side;
            skill._destinationType = (int)aim;
            // Without this reset, a target left by the previous row could pass for the result of
            // this one.
            me.CurTargetUnit = null;
            Assert.Equal((aim, holds, target), (aim, me.AI!.CanUseSkillId(skill._sid), me.CurTargetUnit));
        }
        // Relies on Enemy_DIR being the last row: its aim point lies at x = 10, in the direction
        // of near but well beyond his place at x = 3.
        Assert.Equal(10f, me.m_curTargetPos.X, 0.01f);
    }

    [Fact]
    public void Skill_range_is_measured_on_the_ground_to_the_targets_edge()
    {
        // A radius of 9999 is not used as a distance; the last assertion expects the attack
        // distance of 2 in its place.
        using var battle = new TwoTroopBattle("{ radius = 9999 }");
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Enemy[0]);
        me.GetAttributeManager().SetAttackDistance(2f);
        me.CurTargetUnit = enemy;

        // Reach is 2 plus 0.5 to the target's edge, so 2.5 still counts and 2.51 does not. The
        // height of 9 must not matter. Passing true is more lenient and still accepts 2.51.
        enemy.Owner.Position = new Vector3(2.5f, 9f, 0f);
        Assert.True(me.AI!.IsInAttackDistance(false));
        enemy.Owner.Position = new Vector3(2.51f, 0f, 0f);
        Assert.Equal((false, true), (me.AI.IsInAttackDistance(false), me.AI.IsInAttackDistance(true)));
        Assert.Equal(2f, me.AI.GetSkillRadius(TwoTroopBattle.Skill(1)));
    }

    [Fact]
    public void Addition_skills_trigger_by_attack_count_or_by_distance()
    {
        using var battle = new TwoTroopBattle(
            "{ utype = Kinds.SkillsType.Initiative_Addition, conditionType = When.ATK_COUNT, atkFrequency = 3 }",
            attack: $"additionTable = {{ {{ aid = {TwoTroopBattle.Skill(1)} }} }}");
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 1.5f));
        var book = me.GetInitiativenessManager();
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() => me.Additions.Count == 8);
        // With a frequency of 3, three plain attacks (-1) come before one with the addition at
        // index 0, and then the count starts again.
        Assert.Equal([-1, -1, -1, 0, -1, -1, -1, 0], me.Additions);

        // Clearing the addition's own condition takes the attack count out of play, so that
        // distance decides from here on.
        book.GetCommonSkill_Addition()!._conditionType = 0;
        book.GetCommonSkill()._conditionType = (int)ConditionType.DISTANCE_PROBABILITY;
        book.GetCommonSkill()._probabilityChange = 3_040_010;
        // The expected share is about 40 percent at distance 1.5 and 10 percent at 3.5. For 1000
        // independent draws at 40 percent the standard deviation is about 15, so a band of 50 to
        // each side rarely fails by chance.
        Assert.InRange(AdditionsInAThousand(), 350, 450);
        battle.Place(enemy, 0, 3.5f);
        Assert.InRange(AdditionsInAThousand(), 70, 130);

        int AdditionsInAThousand() => Enumerable.Range(0, 1000).Count(_ => AttackAdditionSelector.SelectFor(me, enemy) == 0);
    }

    [Fact]
    public void Fetter_group_casts_together_when_one_member_is_ready()
    {
        using var battle = new TwoTroopBattle("{ conditionType = When.Cooperate_Skill }");
        var (me, enemy) = (battle.Place(battle.Own[0], 0, 0), battle.Place(battle.Enemy[0], 0, 5));
        // Three members share fetter 7, but only the first one's skill is made ready.
        Array.ForEach(battle.Own[..3], member => member.GetAttributeManager().SetFetter(7));
        TwoTroopBattle.MakeReady(me, 1);
        TwoTroopBattle.Release(me);
        battle.Battle.Steps(5);

        // Filtering the whole troop and comparing with the first three also proves that nobody
        // outside the group has cast.
        Assert.Equal(battle.Own[..3], battle.Own.Where(unit => unit.Notifications.Contains(("cast", enemy))));
        Assert.All(battle.Own[..3], member => Assert.True(member.GetStatusManager().isInSequenceSkill()));
        // A joint cast must not add to the count that Skill_COUNT conditions use.
        Assert.Equal(0, me.GetAttributeManager().GetSkillCount());
    }

    [Fact]
    public void Members_that_missed_a_joint_cast_share_its_cooldown()
    {
        using var battle = new TwoTroopBattle("{ conditionType = When.Cooperate_Skill }");
        var me = battle.Place(battle.Own[0], 0, 0);
        var stunned = battle.Own[1];
        var charging = battle.Own[2];
        battle.Place(battle.Enemy[0], 0, 5);
        stunned.GetAttributeManager().SetFaint(true);
        charging.m_assault = true;
        // Readying the whole troop first means that a cooldown above zero at the end comes from
        // the joint cast, also for the stunned and the charging member who took no part.
        Array.ForEach(battle.Own, member => TwoTroopBattle.MakeReady(member, 1));
        TwoTroopBattle.Release(me);
        battle.Battle.StepUntil(() => me.WasNotified("cast"), seconds: 1f);
        Assert.Equal((false, false), (stunned.iActionSkilling, charging.WasNotified("cast")));
        Assert.All(battle.Own, member => Assert.True(member.Get_Unit_CD_Time_Cur(TwoTroopBattle.Skill(1)) > 0));
    }
}
