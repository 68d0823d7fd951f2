using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static Sparring;

public sealed class ShooterTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private const Identifiers Glow = Identifiers.LightBombLayer;

    private readonly Sparring ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void The_demon_casts_the_follow_ups_of_a_killing_skill_and_his_passive_with_every_second_kill()
    {
        var skill = Skill(
            Entry(9, Trajectory.Common, FollowUp(1, UidExtType.UidExtType_Normal), FollowUp(2, UidExtType.UidExtType_Leader)));
        var feast = Result(Result_ADD_Attribute_By_Kill_Count, Blast(3)).With(result => result._struckDownCount = 2);
        var demon = ring.Put("CThreeEyeDemon", skills: [skill], passives: [PassiveSkill(feast)]);
        var victim = ring.Dummy();

        Assert.Equal([1], ring.MarksOf(() => CreditKill(demon, victim, skill._sid)));
        Assert.Equal([3], ring.MarksOf(() => CreditKill(demon, victim)));
        victim.m_leader = 1;
        Assert.Equal([1, 2], ring.MarksOf(() => CreditKill(demon, victim, skill._sid)));
    }

    [Fact]
    public void The_lizard_earns_one_strike_back_in_a_wave_from_a_blow_by_hand()
    {
        var lizard = ring.Put("CLizardShooter");
        var (first, second) = (ring.Dummy(), ring.Dummy(x: 2f));
        var blow = first.GetInitiativenessManager().GetCommonSkill()._sid;

        lizard.UpdateHiterCallback(first, WarriorType.Long_Distance_Warrior, blow);
        lizard.UpdateHiterCallback(first, WarriorType.Near_Distance_Warrior, blow + 1);
        Assert.Null(lizard.m_strikeBackTarget);

        lizard.UpdateHiterCallback(first, WarriorType.Near_Distance_Warrior, blow);
        lizard.UpdateHiterCallback(second, WarriorType.Near_Distance_Warrior, blow);
        Assert.Same(first, lizard.m_strikeBackTarget);

        lizard.ReSetData();
        lizard.UpdateHiterCallback(second, WarriorType.Near_Distance_Warrior, blow);
        Assert.Same(second, lizard.m_strikeBackTarget);
    }

    [Theory]
    [InlineData("CLizardShooter", 26)]
    [InlineData("CHackbuteer", 76)]
    public void The_lizard_is_free_after_the_wind_up_of_a_cast(string kind, int steps)
    {
        var skill = Skill(Entry(1)).With(skill => (skill._actionTime_1, skill._actionTime_2) = (0.5f, 1f));
        var shooter = ring.Put(kind, skills: [skill]);
        ring.Cast(shooter, skill, ring.Dummy());
        Assert.Equal(steps, ring.When(() => !shooter.iActionSkilling));
    }

    [Fact]
    public void The_medusa_shoots_at_several_and_gives_the_shot_of_a_lost_target_to_another()
    {
        Assert.Equal((1, true), Shots(count: 0, _ => { }));
        Assert.Equal((3, true), Shots(count: 3, _ => { }));
        Assert.Equal((3, false), Shots(count: 3, Kill));
        Assert.Equal((1, false), Shots(count: 0, BeginAnotherLife));

        void BeginAnotherLife(CUnit target)
        {
            ring.Battle.Director.Withdraw_A_War(target.tID, SceneName.Battle);
            Assert.Same(target, ring.Dummy(z: 40f));
        }

        (int Struck, bool TargetToo) Shots(int count, Action<CUnit> meanwhile)
        {
            ring.Clear();
            var several = Result(Result_Change_Multiple_Target_Count).With(result => result._value = count);
            var medusa = ring.Put("CMedusa", passives: [PassiveSkill(several)]);
            var enemies = Enumerable.Range(0, 5).Select(i => ring.Dummy(x: 2 * i - 4, z: 5f)).ToArray();
            ring.Dummy(z: -2f, camp: Camp.Self);
            ring.Steps(1);
            medusa.PlayAttack(enemies[4], true, -1);
            meanwhile(enemies[4]);
            ring.Steps(30);
            Assert.Distinct(ring.Hits.Select(hit => hit.Target));
            return (ring.Hits.Count, ring.Hits.Exists(hit => hit.Target == enemies[4]));
        }
    }

    [Fact]
    public void The_timed_passive_of_the_raccoon_waits_a_whole_cooldown_after_each_wound_and_that_of_the_medusa_for_nothing()
    {
        var raccoon = ring.Put("CRaccoon", passives: [PassiveSkill(EverySecond(), Result(Restul_ADD_CleanAttribute, Blast(2)))]);
        var enemy = ring.Dummy();
        ring.Steps(80);
        raccoon.UpdateHiterCallback(enemy, WarriorType.Long_Distance_Warrior, 0);
        ring.Steps(80);
        Assert.Equal([(52, 1), (80, 2), (132, 1)], ring.Timeline);

        ring.Clear();
        ring.Put("CMedusa", passives: [PassiveSkill(EverySecond())]);
        ring.Dummy();
        ring.Steps(60);
        Assert.Equal([(1, 1), (53, 1)], ring.Timeline);

        static PassiveResults EverySecond() => Result(Result_Time_ADD_Attribute, Blast(1)).With(result => result._pskillCD = 1f);
    }

    [Fact]
    public void Only_the_skills_of_the_ranger_set_off_marks_and_the_bomb_uses_them_up()
    {
        var skill = Skill(Entry(9));
        var ranger = ring.Put(
            "CRanger", skills: [skill], passives: [Light(Result_ADD_LightBomb, 3, 1), Light(Result_ADD_LightEffect, 2, 2)]);
        var victim = ring.Victim();
        ring.Dummy();

        ring.Afflict(ranger, victim, SAttribute.Nothing, Glow, 99f, layers: 2);
        Assert.Equal([2], Wound(skill._sid));
        ring.Afflict(ranger, victim, SAttribute.Nothing, Glow, 99f, layers: 3);
        Assert.Empty(Wound(ranger.Book.GetCommonSkill()._sid));
        Assert.Empty(Wound(skill._sid, SBuffType.SBuffType_Bleed));
        Assert.Equal([1], Wound(skill._sid));
        Assert.False(victim.IsHaveAttributeType((int)Glow));

        int[] Wound(int sid, SBuffType tick = SBuffType.Nothing) =>
            ring.MarksOf(() => ranger.DamageCallback(-1, sid, victim, tick, Harm_Type.Real));

        static BattleSequenceSkillInfo_Pas Light(PassiveResultsType type, int stacks, int mark) =>
            PassiveSkill(Result(type, Blast(mark)).With(result => (result._needIdentifiers, result._conditionCount) = ((int)Glow, stacks)));
    }

    [Theory]
    [InlineData(2, true, new[] { 3 })]
    [InlineData(3, true, new[] { 2, 3 })]
    [InlineData(3, false, new[] { 2 })]
    public void An_area_of_the_ranger_rewards_him_for_enough_enemies_and_brings_an_insight_once_all_are_counted(
        int enemies, bool knowsPassive, int[] marks)
    {
        var passive = PassiveSkill(Result(Result_ADD_DEF)).With(passive => passive._psid = 19_000_900);
        var reward = FollowUp(2, UidExtType.UidExtType_HarmCount)
            .With(entry => (entry._uidExtParam1, entry._sDelay, entry._radius, entry._sattributeData) = (3, 0.02f, 1f, [new()]));
        var insight = Entry(3)
            .With(entry => (entry._uidExtType, entry._uidExtParam1) = ((int)UidExtType.UidExtType_HarmComprehend, passive._psid));
        var skill = Skill(Blast(1).With(entry => entry._uidExtData = [reward, insight]));
        var ranger = ring.Put("CRanger", skills: [skill], passives: knowsPassive ? [passive] : []);
        var struck = Enumerable.Range(0, enemies).Select(i => ring.Dummy(x: 2 * i, z: 20f)).ToArray();
        ring.Dummy(z: 1f);

        ring.Cast(ranger, skill, struck[0]);
        foreach (var enemy in struck.Append(struck[0]).Append(struck[0]))
        {
            ranger.DamageCallback(-1, skill._sid, enemy, SBuffType.Nothing, Harm_Type.Real);
            ranger.UpdateHarmCallback(enemy, skill._sid);
        }
        ring.Steps(5);

        Assert.Equal(marks, ring.Marks.Where(mark => mark > 1).Order());
    }

    [Fact]
    public void The_fervor_of_the_troll_grows_on_one_target_halves_on_another_and_sinks_to_one_layer()
    {
        var fervor = Result(Result_ADD_Fervor).With(result => (result._maxLayers, result._percent_c, result._intervalTime) = (5, 0.1f, 1f));
        var troll = ring.Put("CTroll", passives: [PassiveSkill(fervor)], change: info => info._atk = 200);
        var (first, second) = (ring.Dummy(z: 6f), ring.Dummy(x: 3f, z: 6f));

        Assert.Equal([20, 40, 60, 80, 100, 100, 40, 60], new[] { first, first, first, first, first, first, second, second }.Select(Throw));
        ring.Steps(150);
        Assert.Equal(20, Bonus());
        troll.CleanAllAttribute();
        Assert.Equal(0, Bonus());

        int Bonus() => troll.AtkExt;

        int Throw(CUnit target)
        {
            troll.PlayAttack(target, true, -1);
            ring.Steps(20);
            return Bonus();
        }
    }

    [Fact]
    public void The_wounds_of_the_troll_quicken_him_but_not_once_more_with_each_wave()
    {
        var blood = Result(Result_Berserker_Blood).With(result => (result._maxLayers, result._value, result._compare_c) = (10, 20, 1));
        var troll = ring.Put("CTroll", passives: [PassiveSkill(blood)]);
        var (speed, interval) = (troll.Book.GetCommonAtkOffset(), troll.Book.GetCommonAtkCD());

        Assert.Equal([0, 20, 60], new[] { Hp, Hp - 1, 730 }.Select(BonusAt));
        Assert.True(troll.Book.GetCommonAtkCD() < interval);
        troll.ReSetData();
        Assert.Equal(interval, troll.Book.GetCommonAtkCD());
        Assert.Equal(60, BonusAt(730));

        int BonusAt(int hp)
        {
            troll.Attributes.SetCurHp(hp);
            ring.Steps(26);
            return troll.Book.GetCommonAtkOffset() - speed;
        }
    }
}
