/*
 * Puts single soldiers of several kinds into a simulated battle and checks how their passives,
 * attacks and skills change health, attack bonus and recorded hits. Each test configures results
 * and skills, adds the soldier and its dummies to ring, raises an event or casts, advances ring by
 * steps and compares what it recorded. Expected step numbers fit about 50 steps per configured
 * second. Local helpers act on state that carries over between calls, so the order of an expected
 * list is part of the scenario.
 */
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static UnitTestBattle;

public sealed class AssaultTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so each case gets its own ring, while the
    /// SharedBattle under it is one fixture for the whole class.
    /// </summary>
    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Theory]
    [InlineData("CWerewolf")]
    [InlineData("CIrene")]
    public void Reporting_hits_boost_the_attacker_with_its_last_passive(string kind)
    {
        // The four entries would heal 1 + 100 + 10 + 20 = 131 if each ran once; the expected rise
        // from 500 to 620 is only 120, so the choice of results matters.
        var booster = ring.AddSoldier(kind, passives:
        [
            PassiveSkill(
                CreateResult(Result_ADD_ATK_SPEED_SELF, Help(healing: 1)), CreateResult(Result_Harm_Recover_HP_Self, Help(healing: 100))),
            PassiveSkill(
                CreateResult(Result_ADD_ATK_SPEED_SELF, Help(healing: 10)), CreateResult(Result_ADD_ATK_SPEED_SELF, Help(healing: 20))),
        ]);
        var victim = ring.AddDummy();
        booster.Attributes.SetCurHp(500);

        booster.UpdateSenderStatus(victim);
        booster.UpdateSenderStatus(victim);
        booster.UpdateSenderSenderUseUid(victim);
        ring.Steps(2);

        Assert.Equal(620, booster.CurHp);
    }

    [Fact]
    public void Golden_swordsman_heals_below_the_threshold_and_keeps_his_attack_bonus()
    {
        // At 500 of 1000 health one heal gives 20 plus 5% of 1000, so 570. That is above half, so
        // later intervals add nothing, yet the 30 attack stays.
        var heal = AtMostHalf(Result_Recover_HP).With(r =>
        {
            r._intervalTime = 2f;
            r._value = 20;
            r._percent = 0.05f;
        });
        var fury = AtMostHalf(Result_ADD_ATK).With(r => r._value = 30);
        var swordsman = ring.AddSoldier("CGoldenSwordman", passives: [PassiveSkill(heal), PassiveSkill(fury)]);

        Assert.Equal((501, 0), After(hp: 501));
        Assert.Equal((570, 30), After(hp: 500));

        (int Hp, int Bonus) After(int hp)
        {
            swordsman.Attributes.SetCurHp(hp);
            ring.Steps(250);
            return (swordsman.CurHp, swordsman.Attributes.GetAttackExt());
        }
    }

    [Fact]
    public void Pit_fiend_stacks_kills_and_casts_when_reaching_the_limit()
    {
        // Three kills make a layer, worth 50 from the first passive and 1 from the second. The
        // second layer is the limit: it brings 102 and a cast, and further kills add nothing.
        var fiend = ring.AddSoldier("CPitFiend", passives:
        [
            PassiveSkill(Stacks(Blast(1)).With(r => (r._value_c, r._percent_c) = (50, 1f))),
            PassiveSkill(Stacks(Blast(2)).With(r => r._value = 1)).With(passive => passive._psid = 51002900),
        ]);
        var victim = ring.AddDummy();

        Assert.Equal([(51, 0), (102, 1), (102, 1)], [ThreeKills(), ThreeKills(), ThreeKills()]);
        // The first passive loses its layers here, but the one with id 51002900 keeps its two, so
        // three kills give 50 + 2 = 52. Both recorded casts carry the first passive's mark.
        fiend.CleanAllAttribute();
        Assert.Equal([(52, 1), (102, 2)], [ThreeKills(), ThreeKills()]);
        Assert.Equal([1, 1], ring.Marks);

        (int Bonus, int Casts) ThreeKills()
        {
            for (var i = 0; i < 3; i++)
                CreditKill(fiend, victim);
            return (fiend.Attributes.GetAttackExt(), ring.Hits.Count);
        }

        static PassiveResults Stacks(BattleSkillInfo entry) =>
            CreateResult(Result_ADD_Attribute_By_Kill_Count, entry).With(r => (r._struckDownCount, r._maxLayers) = (3, 2));
    }

    [Theory]
    [InlineData("CPitFiend")]
    [InlineData("CCrocodile")]
    public void Passives_attached_to_the_attack_deliver_their_entries_after_each_hit(string kind)
    {
        var attached = PassiveSkill(
            CreateResult(Result_ADD_UID, Entry(2)).With(r => r._delayTime = 0.5f), CreateResult(Result_ADD_UID, Entry(3)));
        // The inner assignment gives the passive its id and lists the same id on the attack, which
        // links them. Entry 3 lands with the attack's hit at step 2, entry 2 half a second later
        // at step 28.
        var attack = Skill(Entry(1)).With(skill => skill._battlePassivenessVec = [attached._psid = 18_000_001]);
        var pouncer = ring.AddSoldier(kind, attack, passives: [attached]);

        pouncer.PlayAttack(ring.AddDummy(), true, -1);
        ring.Steps(50);

        Assert.Equal([(2, 1), (2, 3), (28, 2)], ring.Timeline);
    }

    [Fact]
    public void Crocodile_reacts_once_per_wave_below_its_threshold()
    {
        var crocodile = ring.AddSoldier("CCrocodile", passives: [PassiveSkill(AtMostHalf(Result_HpReduceListen, Blast(1)))]);
        ring.AddDummy();

        // Exactly half health does not trigger the listener, one point less does, and later wounds
        // stay silent until ReSetData. No step runs before the count is read, so the reaction must
        // land inside ChangeHp.
        Assert.Equal([0, 1, 1], [Wound(500), Wound(1), Wound(1)]);
        crocodile.ReSetData();
        Assert.Equal([2, 2], [Wound(1), Wound(1)]);

        int Wound(int points)
        {
            crocodile.Attributes.ChangeHp(-points, Harm_Type.Real);
            return ring.Hits.Count;
        }
    }

    [Fact]
    public void Baal_delivers_entries_to_quadrants_in_the_skills_order_and_cannot_channel()
    {
        const float Radius = 2f, Centre = 2.83f, Ahead = 20f;
        var blasts = Enumerable.Range(1, 6).Select(mark => Blast(mark).With(blast => blast._radius = 2.9f));
        // The digits of 1234 are used from the right: marks 1 to 4 go to quadrants 4, 3, 2, 1,
        // mark 5 to the centre, and mark 6 starts over at 4. A dummy's array index is its quadrant
        // number.
        var skill = Skill([.. blasts, Entry(7, Trajectory.Channel)]).With(s => (s._quadrantSequence, s._quadrantRadius) = (1234, Radius));
        var baal = ring.AddSoldier("CBaal", skills: [skill]);
        CUnit[] quadrants =
        [
            ring.AddDummy(0f, Ahead), ring.AddDummy(Centre, Ahead + Centre), ring.AddDummy(-Centre, Ahead + Centre),
            ring.AddDummy(-Centre, Ahead - Centre), ring.AddDummy(Centre, Ahead - Centre),
        ];

        ring.Cast(baal, skill, quadrants[0]);

        var struck = ring.Hits.Select(hit => (hit.Mark, Quadrant: Array.IndexOf(quadrants, hit.Target))).ToList();
        Assert.Equal([(1, 4), (2, 3), (3, 2), (4, 1), (6, 4)], struck.Where(hit => hit.Quadrant > 0 && hit.Mark != 5));
        Assert.Contains((5, 0), struck);
        Assert.DoesNotContain(7, ring.Marks);
    }

    [Fact]
    public void Dwarf_counterattacks_each_enemy_once_per_cooldown()
    {
        var answer = CreateResult(Result_Skill_Counterattack, Entry(1).With(entry => entry._probability = 2f)).With(r => r._pskillCD = 3f);
        var dwarf = ring.AddSoldier("CDwarf", passives: [PassiveSkill(answer)]);
        CUnit[] attackers = [ring.AddDummy(), ring.AddDummy(x: 2f), ring.AddDummy(x: 4f, camp: Camp.Self)];

        // Attackers report before each step. The 3 second cooldown runs per attacker, so both
        // enemies are answered at step 1 and again at 152, and the dwarf's own camp never.
        for (var step = 0; step < 200; step++, ring.Steps(1))
            Array.ForEach(attackers, dwarf.UpdateCounterattack);

        Assert.Equal([(1, 0), (1, 1), (152, 0), (152, 1)], ring.Hits.Select(hit => (hit.Step, Array.IndexOf(attackers, hit.Target))));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Dwarf_death_skill_works_in_later_waves_and_the_body_is_removed(int position, int blasts)
    {
        var passive = PassiveSkill(CreateResult(Result_ADD_DEF));
        // At 0 the death skill is the passive's first result and fires; at 1 it follows
        // Result_ADD_DEF and does not. The hit is expected within ten steps, well before
        // _delayTime would elapse.
        passive._passiveResultsList!.Insert(position, CreateResult(Result_Dead_Skill, Blast(1)).With(r => r._delayTime = 1f));
        var dwarf = ring.AddSoldier("CDwarf", passives: [passive]);
        ring.AddDummy();
        dwarf.ReSetData();

        Kill(dwarf);
        ring.Steps(10);

        Assert.Equal((blasts, true), (ring.Hits.Count, dwarf.UnitIsDestroy()));
    }

    [Fact]
    public void Dwarf_refreshes_his_summoned_object()
    {
        var totem = Entry(0).With(entry => entry._impacts = (int)Impacts.Summon);
        totem._summonedObjectData =
            [new() { _summonedObjectType = (int)SummonedObjectType.SummonedObjectType_EnergyBall, _summonID = 5, _lifeTime = 1f }];
        var (dwarf, target) = (ring.AddSoldier("CDwarf"), ring.AddDummy());

        // The elements run left to right on one timeline. A ball lives about 50 steps, so one is
        // in use at step 80 only because the summon at step 40 took effect.
        Assert.Equal([1, 1, 0, 1], [Summon(wait: 40), Summon(wait: 40), Wait(40), Summon(wait: 0)]);

        int Summon(int wait)
        {
            dwarf.Apply(totem, target, target.Position);
            return Wait(wait);
        }

        int Wait(int steps) => ring.With(r => r.Steps(steps)).Battle.Logic.m_skillLogic.EnergyBalls.InUse;
    }

    /// <summary>
    /// With burn on the victim, 200 damage heals 30% (60) plus 7; the 500 stored for bleed does not
    /// count. Damage from a burn tick heals nothing. In the last case 100,000,000 times 30 exceeds
    /// an int, and health must end at Hp.
    /// </summary>
    [Theory]
    [InlineData(-200, SBuffType.Nothing, 100 + 60 + 7)]
    [InlineData(-200, SBuffType.SBuffType_Burn, 100)]
    [InlineData(-100_000_000, SBuffType.Nothing, Hp)]
    public void Cerberus_life_steal_depends_on_the_victims_effects(int damage, SBuffType tick, int hp)
    {
        var (cerberus, victim) = (ring.AddSoldier("CCerberus"), ring.AddSoldier("CApes"));
        cerberus.Attributes.UpdatePSBPercentForBufFTypeDic((int)SBuffType.SBuffType_Burn, 30);
        cerberus.Attributes.UpdatePSBValueForBufFTypeDic((int)SBuffType.SBuffType_Burn, 7);
        cerberus.Attributes.UpdatePSBValueForBufFTypeDic((int)SBuffType.SBuffType_Bleed, 500);
        var burning = Help(healing: 0).With(entry => entry._sattributeData =
            [new() { _attributesid = (int)SAttribute.DEF, _time = 9f, _reset = 1, _sbuffType = (int)SBuffType.SBuffType_Burn }]);
        cerberus.Apply(burning, victim, victim.Position);
        ring.Steps(2);
        cerberus.Attributes.SetCurHp(100);

        cerberus.DamageCallback(damage, 0, victim, tick, Harm_Type.Magic);

        Assert.Equal(hp, cerberus.CurHp);
    }

    [Theory]
    [InlineData(0, new[] { 1, 2 })]
    [InlineData(1, new[] { 1, 3, 4, 9 })]
    [InlineData(2, new[] { 1, 4, 9 })]
    [InlineData(33, new[] { 1, 3, 4, 9 })]
    public void Lady_reacts_to_kills_by_the_victims_rank(int rank, int[] marks)
    {
        var onLeader = Entry(9).With(entry => entry._uidExtType = (int)UidExtType.UidExtType_LeaderDead);
        var skill = Skill(Entry(0, Trajectory.Common, FollowUp(8, UidExtType.UidExtType_Normal), onLeader)).With(s => s._intervalTime = 1f);
        // Mask 0 accepts all the tested ranks; otherwise the bit numbered by the rank must be set,
        // so mask 6 takes ranks 1 and 2. Rank 33 acts like rank 1, just as 1 << 33 equals 1 << 1
        // for a C# int.
        var masks = ((int[])[0, 1, 2, 6]).Select((mask, i) =>
            CreateResult(Result_Add_Attribute_By_Unit_Dead, Blast(i + 1)).With(result => result._conditionLeader = mask));
        var lady = ring.AddSoldier("CSoliderLady", skills: [skill], passives: [PassiveSkill([.. masks])]);

        CreditKill(lady, ring.AddDummy().With(victim => victim.m_leader = rank), skill._sid);

        Assert.Equal(marks, ring.Marks);
    }

    private static PassiveResults AtMostHalf(PassiveResultsType type, BattleSkillInfo? entry = null) =>
        CreateResult(type, entry).With(result => (result._percent_c, result._compare_c) = (0.5f, -1));
}
