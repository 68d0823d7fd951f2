/*
 * Checks the special rules of single unit kinds such as the Medusa, the ranger and the troll.
 * Tests build skills and passives whose entries carry a number as mark, give them to a soldier at
 * the origin, and then cast, attack or call the combat callbacks directly. Dummies record the mark
 * and step of what hits them, and the assertions compare those records or the unit's own state.
 * Adding a unit, casting and MarksDuring clear the records and restart the step count, so expected
 * steps count from the latest of these. The numbers fit a step of 0.02 s, which makes 50 steps a
 * second.
 */
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static UnitTestBattle;

public sealed class ShooterTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private const Identifiers Glow = Identifiers.LightBombLayer;

    /// <summary>
    /// xUnit creates the test class anew for each test, so units and records belong to one test,
    /// while the game behind the fixture is shared by the tests of this class.
    /// </summary>
    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Demon_kills_cast_follow_ups_and_every_second_one_a_passive()
    {
        var skill = Skill(
            Entry(9, Trajectory.Common, FollowUp(1, UidExtType.UidExtType_Normal), FollowUp(2, UidExtType.UidExtType_Leader)));
        var feast = CreateResult(Result_ADD_Attribute_By_Kill_Count, Blast(3)).With(result => result._struckDownCount = 2);
        var demon = ring.AddSoldier("CThreeEyeDemon", skills: [skill], passives: [PassiveSkill(feast)]);
        var victim = ring.AddDummy();

        // The kill is credited without a cast, so mark 9 does not appear. The victim is no leader
        // yet, which leaves the normal follow-up.
        Assert.Equal([1], ring.MarksDuring(() => CreditKill(demon, victim, skill._sid)));
        // This is kill number 2, which the passive's count of 2 rewards. It is credited to no
        // skill, so no follow-up joins in.
        Assert.Equal([3], ring.MarksDuring(() => CreditKill(demon, victim)));
        victim.m_leader = 1;
        // Kill number 3 misses the passive's count again, but the victim now is a leader and sets
        // off both follow-ups.
        Assert.Equal([1, 2], ring.MarksDuring(() => CreditKill(demon, victim, skill._sid)));
    }

    [Fact]
    public void Lizard_counterattacks_one_melee_hit_per_wave()
    {
        var lizard = ring.AddSoldier("CLizardShooter");
        var (first, second) = (ring.AddDummy(), ring.AddDummy(x: 2f));
        var blow = first.GetInitiativenessManager().GetCommonSkill()._sid;

        // Neither a ranged hit with the attacker's common attack nor a melee hit with another
        // skill id may set a target; both conditions have to hold together.
        lizard.UpdateHiterCallback(first, WarriorType.Long_Distance_Warrior, blow);
        lizard.UpdateHiterCallback(first, WarriorType.Near_Distance_Warrior, blow + 1);
        Assert.Null(lizard.m_strikeBackTarget);

        lizard.UpdateHiterCallback(first, WarriorType.Near_Distance_Warrior, blow);
        // The second attacker qualifies too, but the first one stays the target until ReSetData
        // clears it.
        lizard.UpdateHiterCallback(second, WarriorType.Near_Distance_Warrior, blow);
        Assert.Same(first, lizard.m_strikeBackTarget);

        lizard.ReSetData();
        lizard.UpdateHiterCallback(second, WarriorType.Near_Distance_Warrior, blow);
        Assert.Same(second, lizard.m_strikeBackTarget);
    }

    [Theory]
    [InlineData("CLizardShooter", 26)]
    [InlineData("CHackbuteer", 76)]
    public void Lizard_is_free_after_the_cast_wind_up(string kind, int steps)
    {
        var skill = Skill(Entry(1)).With(skill => (skill._actionTime_1, skill._actionTime_2) = (0.5f, 1f));
        var shooter = ring.AddSoldier(kind, skills: [skill]);
        ring.Cast(shooter, skill, ring.AddDummy());
        Assert.Equal(steps, ring.FirstStepWhere(() => !shooter.iActionSkilling));
    }

    [Fact]
    public void Medusa_shoots_several_targets_and_replaces_lost_ones()
    {
        Assert.Equal((1, true), Shots(count: 0, _ => { }));
        Assert.Equal((3, true), Shots(count: 3, _ => { }));
        // A target that dies after the order is replaced, so the number of hits stays 3 without
        // it.
        Assert.Equal((3, false), Shots(count: 3, Kill));
        Assert.Equal((1, false), Shots(count: 0, BeginAnotherLife));

        void BeginAnotherLife(CUnit target)
        {
            ring.Battle.Director.Withdraw_A_War(target.tID, SceneName.Battle);
            // The pool hands out the same object again, so a reference to the target would still
            // look valid. The new life stands 40 away, and the shot has to go to another enemy
            // instead.
            Assert.Same(target, ring.AddDummy(z: 40f));
        }

        (int Struck, bool TargetToo) Shots(int count, Action<CUnit> meanwhile)
        {
            ring.Clear();
            var several = CreateResult(Result_Change_Multiple_Target_Count).With(result => result._value = count);
            var medusa = ring.AddSoldier("CMedusa", passives: [PassiveSkill(several)]);
            var enemies = Enumerable.Range(0, 5).Select(i => ring.AddDummy(x: 2 * i - 4, z: 5f)).ToArray();
            ring.AddDummy(z: -2f, camp: Camp.Self);
            ring.Steps(1);
            // The enemies stand at x = -4 to 4, so the last one is farther away than the middle
            // one. Hitting it with a single shot shows that the ordered target has priority over
            // the nearest.
            medusa.PlayAttack(enemies[4], true, -1);
            meanwhile(enemies[4]);
            ring.Steps(30);
            Assert.Distinct(ring.Hits.Select(hit => hit.Target));
            return (ring.Hits.Count, ring.Hits.Exists(hit => hit.Target == enemies[4]));
        }
    }

    [Fact]
    public void Raccoon_hits_restart_its_timed_passive_unlike_the_medusas()
    {
        var raccoon = ring.AddSoldier("CRaccoon",
            passives: [PassiveSkill(EverySecond(), CreateResult(Restul_ADD_CleanAttribute, Blast(2)))]);
        var enemy = ring.AddDummy();
        ring.Steps(80);
        raccoon.UpdateHiterCallback(enemy, WarriorType.Long_Distance_Warrior, 0);
        ring.Steps(80);
        // The passive first fires in step 52. Without the hit it would be due again in step 104,
        // but the hit in step 80 sets off mark 2 and restarts the wait, which gives 80 + 52 = 132.
        Assert.Equal([(52, 1), (80, 2), (132, 1)], ring.Timeline);

        ring.Clear();
        ring.AddSoldier("CMedusa", passives: [PassiveSkill(EverySecond())]);
        ring.AddDummy();
        ring.Steps(60);
        // The Medusa's passive fires in the first step already and then again 52 steps later.
        Assert.Equal([(1, 1), (53, 1)], ring.Timeline);

        static PassiveResults EverySecond() => CreateResult(Result_Time_ADD_Attribute, Blast(1)).With(result => result._pskillCD = 1f);
    }

    [Fact]
    public void Only_ranger_skills_trigger_marks_and_the_bomb_consumes_them()
    {
        var skill = Skill(Entry(9));
        var ranger = ring.AddSoldier(
            "CRanger", skills: [skill], passives: [Light(Result_ADD_LightBomb, 3, 1), Light(Result_ADD_LightEffect, 2, 2)]);
        var victim = ring.AddVictim();
        // The victim takes effects but records nothing, so this dummy, within the blast radius of
        // 8, shows which passive went off.
        ring.AddDummy();

        ring.ApplyEffect(ranger, victim, SAttribute.Nothing, Glow, 99f, layers: 2);
        // Two layers satisfy the passive that asks for 2 and leave the bomb, which asks for 3,
        // untouched.
        Assert.Equal([2], Wound(skill._sid));
        ring.ApplyEffect(ranger, victim, SAttribute.Nothing, Glow, 99f, layers: 3);
        // Wounds by the common attack and by bleeding must leave the layers alone; otherwise the
        // skill wound after them would find nothing to detonate.
        Assert.Empty(Wound(ranger.Book.GetCommonSkill()._sid));
        Assert.Empty(Wound(skill._sid, SBuffType.SBuffType_Bleed));
        Assert.Equal([1], Wound(skill._sid));
        Assert.False(victim.IsHaveAttributeType((int)Glow));

        int[] Wound(int sid, SBuffType tick = SBuffType.Nothing) =>
            ring.MarksDuring(() => ranger.DamageCallback(-1, sid, victim, tick, Harm_Type.Real));

        static BattleSequenceSkillInfo_Pas Light(PassiveResultsType type, int stacks, int mark) =>
            PassiveSkill(CreateResult(type, Blast(mark))
                .With(result => (result._needIdentifiers, result._conditionCount) = ((int)Glow, stacks)));
    }

    [Theory]
    [InlineData(2, true, new[] { 3 })]
    [InlineData(3, true, new[] { 2, 3 })]
    [InlineData(3, false, new[] { 2 })]
    public void Ranger_areas_reward_enough_hits_and_then_cast_insights(int enemies, bool knowsPassive, int[] marks)
    {
        // The id is fixed because the insight entry refers to it before registration, and in the
        // case without the passive it is not registered at all. Register keeps an id that is not
        // 0.
        var passive = PassiveSkill(CreateResult(Result_ADD_DEF)).With(passive => passive._psid = 19_000_900);
        // The reward asks for 3 enemies hit. Its radius of 1 is smaller than the gap of 2 between
        // the struck dummies, which keeps it from hitting several of them.
        var reward = FollowUp(2, UidExtType.UidExtType_HarmCount)
            .With(entry =>
            {
                entry._uidExtParam1 = 3;
                entry._sDelay = 0.02f;
                entry._radius = 1f;
                entry._sattributeData = [new()];
            });
        var insight = Entry(3)
            .With(entry => (entry._uidExtType, entry._uidExtParam1) = ((int)UidExtType.UidExtType_HarmComprehend, passive._psid));
        var skill = Skill(Blast(1).With(entry => entry._uidExtData = [reward, insight]));
        var ranger = ring.AddSoldier("CRanger", skills: [skill], passives: knowsPassive ? [passive] : []);
        var struck = Enumerable.Range(0, enemies).Select(i => ring.AddDummy(x: 2 * i, z: 20f)).ToArray();
        ring.AddDummy(z: 1f);

        ring.Cast(ranger, skill, struck[0]);
        // The first enemy is reported three times. With two enemies that makes four reports but
        // still no reward, so different enemies count, not hits. The insight likewise comes once
        // per cast, however many reports there are.
        foreach (var enemy in struck.Append(struck[0]).Append(struck[0]))
        {
            ranger.DamageCallback(-1, skill._sid, enemy, SBuffType.Nothing, Harm_Type.Real);
            ranger.UpdateHarmCallback(enemy, skill._sid);
        }
        ring.Steps(5);

        // Mark 1 belongs to the skill's own area hit and is left out; sorting makes the result
        // independent of the order of arrival.
        Assert.Equal(marks, ring.Marks.Where(mark => mark > 1).Order());
    }

    [Fact]
    public void Troll_attack_stacks_grow_on_one_target_and_halve_on_another()
    {
        var fervor = CreateResult(Result_ADD_Fervor)
            .With(result =>
            {
                result._maxLayers = 5;
                result._percent_c = 0.1f;
                result._intervalTime = 1f;
            });
        var troll = ring.AddSoldier("CTroll", passives: [PassiveSkill(fervor)], change: info => info._atk = 200);
        var (first, second) = (ring.AddDummy(z: 6f), ring.AddDummy(x: 3f, z: 6f));

        // A layer is worth 10 % of the attack of 200, that is 20, and the fifth layer is the last.
        // Changing the target cuts 5 layers to 2, hence 40, and the next throw builds on that. The
        // throws run one after the other while the assertion enumerates them.
        Assert.Equal([20, 40, 60, 80, 100, 100, 40, 60], new[] { first, first, first, first, first, first, second, second }.Select(Throw));
        // Three seconds without a throw reduce the bonus from 60 to 20 but not to nothing;
        // cleaning the attributes removes the rest.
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
    public void Troll_attack_speed_rises_with_lost_health_without_stacking_per_wave()
    {
        var blood = CreateResult(Result_Berserker_Blood)
            .With(result =>
            {
                result._maxLayers = 10;
                result._value = 20;
                result._compare_c = 1;
            });
        var troll = ring.AddSoldier("CTroll", passives: [PassiveSkill(blood)]);
        var (speed, interval) = (troll.Book.GetCommonAtkOffset(), troll.Book.GetCommonAtkCD());

        // The results fit one layer of 20 for each started tenth of health lost: 1 lost point
        // already gives one layer, and 270 of 1000 give three.
        Assert.Equal([0, 20, 60], new[] { Hp, Hp - 1, 730 }.Select(BonusAt));
        Assert.True(troll.Book.GetCommonAtkCD() < interval);
        troll.ReSetData();
        Assert.Equal(interval, troll.Book.GetCommonAtkCD());
        // The same health after a reset must give 60 again. A bonus left over from before would
        // add up to 120.
        Assert.Equal(60, BonusAt(730));

        int BonusAt(int hp)
        {
            troll.Attributes.SetCurHp(hp);
            ring.Steps(26);
            return troll.Book.GetCommonAtkOffset() - speed;
        }
    }
}
