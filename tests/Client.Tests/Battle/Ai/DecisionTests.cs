using System.Numerics;
using GameHost;
using Xunit;

public sealed class DecisionTests
{
    [Fact]
    public void The_ready_skill_of_the_highest_priority_is_chosen_unless_his_state_forbids_it()
    {
        using var drill = new Drill("""
            { skillPriority = 5 }, { skillPriority = 5 }, { skillPriority = 7, moveType = Move.Skill_Jump }, { skillPriority = 9 },
            { utype = Kinds.SkillsType.forcibly }
            """);
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 5));
        Assert.Equal(0, me.AI!.CanUseSkill());

        Array.ForEach([1, 2, 5], n => Drill.MakeReady(me, n));
        Assert.Equal((Drill.Skill(1), enemy), (me.AI.CanUseSkill(), me.CurTargetUnit));
        Drill.MakeReady(me, 3);
        Assert.Equal((Drill.Skill(3), Drill.Skill(3)), (me.AI.CanUseSkill(), me.CurSkillId));

        me.GetAttributeManager().SetBinding(true);
        Assert.Equal(Drill.Skill(1), me.AI.CanUseSkill());
        me.GetAttributeManager().SetFaint(true);
        Assert.Equal((Drill.Skill(5), Drill.Skill(5)), (me.AI.CanUseSkill(), me.AI.CanUseForciblySkill()));
    }

    [Fact]
    public void A_skill_waits_for_what_triggers_it()
    {
        using var drill = new Drill("{ atkFrequency = 2, skillCount = 2, hpChange = -30 }");
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 5));
        var (skill, his, fallen) = (Drill.MakeReady(me, 1), me.GetAttributeManager(), drill.Enemy[1]);
        fallen.CurHp = 0;
        (ConditionType, Action Almost, Action Enough)[] triggers =
        [
            (ConditionType.ATK_COUNT, () => his.SetAttackCount(1), () => his.SetAttackCount(2)),
            (ConditionType.Skill_COUNT, () => his.SetSkillCount(1), () => his.SetSkillCount(2)),
            (ConditionType.COUNT_LIMIT_ONE, () => skill._enable = false, () => skill._enable = true),
            (ConditionType.STRIKE_BACK, () => me.m_strikeBackTarget = fallen, () => me.m_strikeBackTarget = enemy),
            (ConditionType.HP_CHANGE_SELF, () => his.SetHp(71, 100), () => his.SetHp(69, 100)),
            (ConditionType.Cooperate_Skill, () => his.SetFetter(7), () => drill.Own[1].GetAttributeManager().SetFetter(7)),
            (ConditionType.DEATH_TRIGGER, () => { }, () => his.SetCurHp(0)),
        ];
        foreach (var (condition, almost, enough) in triggers)
        {
            skill._conditionType = (int)condition;
            almost();
            Assert.Equal((condition, 0), (condition, me.AI!.CanUseSkill()));
            enough();
            Assert.Equal((condition, Drill.Skill(1)), (condition, me.AI.CanUseSkill()));
        }
    }

    [Fact]
    public void Each_destination_type_finds_its_own_target()
    {
        using var drill = new Drill("{}");
        var me = drill.Place(drill.Own[0], 0, 0);
        var (near, weak) = (drill.Place(drill.Enemy[0], 3, 0), drill.Place(drill.Enemy[1], 0, 6));
        var (archer, leader, wounded) = (drill.Place(drill.Enemy[2], -7, 0), drill.Place(drill.Enemy[^1], 0, -8), drill.Own[3]);
        weak.GetAttributeManager().SetCurHp(10);
        wounded.GetAttributeManager().SetCurHp(10);
        archer.GetAttributeManager().SetNumbering((int)Army_Type.Army_Shoot);
        me.m_strikeBackTarget = drill.Enemy[5];
        me.GetAttributeManager().GetHarmValueDic().Add(near.uID, -5);
        me.GetAttributeManager().GetHarmValueDic().Add(archer.uID, -50);
        var skill = Drill.MakeReady(me, 1);
        (Nocuity, DesType, bool, CUnit?)[] rules =
        [
            (Nocuity.Opposite, DesType.Enemy, true, near),
            (Nocuity.Opposite, DesType.Enemy_MinHp, true, weak),
            (Nocuity.Opposite, DesType.Enemy_Dis, true, archer),
            (Nocuity.Opposite, DesType.Enemy_MaxHarmer, true, archer),
            (Nocuity.Opposite, DesType.Opposite_MinimumHp_Unit_Require_Leader, true, leader),
            (Nocuity.Opposite, DesType.Enemy_Farthest_Troop, true, drill.Enemy[^2]),
            (Nocuity.Opposite, DesType.Enemy_SecondATK_Troop, false, null),
            (Nocuity.Opposite, DesType.StrikeBack, false, null),
            (Nocuity.Opposite, DesType.Friend, false, null),
            (Nocuity.Friendly, DesType.Friend_Troop_Min_Hp_Unit_Min_Hp, true, wounded),
            (Nocuity.Both, DesType.Enemy, true, null),
            (Nocuity.Opposite, DesType.Enemy_DIR, true, near),
        ];
        foreach (var (side, aim, holds, target) in rules)
        {
            (skill._nocuity, skill._destinationType, me.CurTargetUnit) = ((int)side, (int)aim, null);
            Assert.Equal((aim, holds, target), (aim, me.AI!.CanUseSkillId(skill._sid), me.CurTargetUnit));
        }
        Assert.Equal(10f, me.m_curTargetPos.X, 0.01f);
    }

    [Fact]
    public void Reach_is_measured_on_the_ground_to_the_rim_of_the_target()
    {
        using var drill = new Drill("{ radius = 9999 }");
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Enemy[0]);
        me.GetAttributeManager().SetAttackDistance(2f);
        me.CurTargetUnit = enemy;

        enemy.Owner.Position = new Vector3(2.5f, 9f, 0f);
        Assert.True(me.AI!.IsInAttackDistance(false));
        enemy.Owner.Position = new Vector3(2.51f, 0f, 0f);
        Assert.Equal((false, true), (me.AI.IsInAttackDistance(false), me.AI.IsInAttackDistance(true)));
        Assert.Equal(2f, me.AI.GetSkillRadius(Drill.Skill(1)));
    }

    [Fact]
    public void A_counted_addition_comes_with_every_fourth_attack_and_one_by_distance_has_two_chances()
    {
        using var drill = new Drill(
            "{ utype = Kinds.SkillsType.Initiative_Addition, conditionType = When.ATK_COUNT, atkFrequency = 3 }",
            attack: $"additionTable = {{ {{ aid = {Drill.Skill(1)} }} }}");
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 1.5f));
        var book = me.GetInitiativenessManager();
        Drill.Release(me);
        drill.Battle.StepUntil(() => me.Additions.Count == 8);
        Assert.Equal([-1, -1, -1, 0, -1, -1, -1, 0], me.Additions);

        book.GetCommonSkill_Addition()!._conditionType = 0;
        book.GetCommonSkill()._conditionType = (int)ConditionType.DISTANCE_PROBABILITY;
        book.GetCommonSkill()._probabilityChange = 3_040_010;
        Assert.InRange(AdditionsInAThousand(), 350, 450);
        drill.Place(enemy, 0, 3.5f);
        Assert.InRange(AdditionsInAThousand(), 70, 130);

        int AdditionsInAThousand() => Enumerable.Range(0, 1000).Count(_ => AdditionChoice.For(me, enemy) == 0);
    }

    [Fact]
    public void Those_who_share_a_fetter_cast_together_although_only_one_is_ready()
    {
        using var drill = new Drill("{ conditionType = When.Cooperate_Skill }");
        var (me, enemy) = (drill.Place(drill.Own[0], 0, 0), drill.Place(drill.Enemy[0], 0, 5));
        Array.ForEach(drill.Own[..3], member => member.GetAttributeManager().SetFetter(7));
        Drill.MakeReady(me, 1);
        Drill.Release(me);
        drill.Battle.Steps(5);

        Assert.Equal(drill.Own[..3], drill.Own.Where(unit => unit.Told.Contains(("cast", enemy))));
        Assert.All(drill.Own[..3], member => Assert.True(member.GetStatusManager().isInSequenceSkill()));
        Assert.Equal(0, me.GetAttributeManager().GetSkillCount());
    }

    [Fact]
    public void Who_could_not_join_a_joint_cast_rests_with_the_others()
    {
        using var drill = new Drill("{ conditionType = When.Cooperate_Skill }");
        var (me, stunned, charging) = (drill.Place(drill.Own[0], 0, 0), drill.Own[1], drill.Own[2]);
        drill.Place(drill.Enemy[0], 0, 5);
        stunned.GetAttributeManager().SetFaint(true);
        charging.m_assault = true;
        Array.ForEach(drill.Own, member => Drill.MakeReady(member, 1));
        Drill.Release(me);
        drill.Battle.StepUntil(() => me.WasTold("cast"), seconds: 1f);
        Assert.Equal((false, false), (stunned.iActionSkilling, charging.WasTold("cast")));
        Assert.All(drill.Own, member => Assert.True(member.Get_Unit_CD_Time_Cur(Drill.Skill(1)) > 0));
    }
}
