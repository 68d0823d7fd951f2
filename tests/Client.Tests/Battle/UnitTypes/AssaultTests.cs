using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static Sparring;

public sealed class AssaultTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private readonly Sparring ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Theory]
    [InlineData("CWerewolf")]
    [InlineData("CIrene")]
    public void A_hit_that_reports_back_helps_the_booster_himself_by_the_later_of_his_passives(string kind)
    {
        var booster = ring.Put(kind, passives:
        [
            PassiveSkill(Result(Result_ADD_ATK_SPEED_SELF, Help(healing: 1)), Result(Result_Harm_Recover_HP_Self, Help(healing: 100))),
            PassiveSkill(Result(Result_ADD_ATK_SPEED_SELF, Help(healing: 10)), Result(Result_ADD_ATK_SPEED_SELF, Help(healing: 20))),
        ]);
        var victim = ring.Dummy();
        booster.Attributes.SetCurHp(500);

        booster.UpdateSenderStatus(victim);
        booster.UpdateSenderStatus(victim);
        booster.UpdateSenderSenderUseUid(victim);
        ring.Steps(2);

        Assert.Equal(620, booster.CurHp);
    }

    [Fact]
    public void The_golden_swordsman_heals_only_while_he_is_hurt_enough_but_keeps_his_fury()
    {
        var heal = AtMostHalf(Result_Recover_HP).With(r => (r._intervalTime, r._value, r._percent) = (2f, 20, 0.05f));
        var fury = AtMostHalf(Result_ADD_ATK).With(r => r._value = 30);
        var swordsman = ring.Put("CGoldenSwordman", passives: [PassiveSkill(heal), PassiveSkill(fury)]);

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
    public void The_pit_fiend_stacks_his_kills_beside_his_soul_heart_and_casts_at_each_climb_to_the_limit()
    {
        var fiend = ring.Put("CPitFiend", passives:
        [
            PassiveSkill(Stacks(Blast(1)).With(r => (r._value_c, r._percent_c) = (50, 1f))),
            PassiveSkill(Stacks(Blast(2)).With(r => r._value = 1)).With(passive => passive._psid = 51002900),
        ]);
        var victim = ring.Dummy();

        Assert.Equal([(51, 0), (102, 1), (102, 1)], [ThreeKills(), ThreeKills(), ThreeKills()]);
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
            Result(Result_ADD_Attribute_By_Kill_Count, entry).With(r => (r._struckDownCount, r._maxLayers) = (3, 2));
    }

    [Theory]
    [InlineData("CPitFiend")]
    [InlineData("CCrocodile")]
    public void Each_blow_of_a_pouncer_is_followed_by_the_entries_that_his_passives_attach(string kind)
    {
        var attached = PassiveSkill(Result(Result_ADD_UID, Entry(2)).With(r => r._delayTime = 0.5f), Result(Result_ADD_UID, Entry(3)));
        var attack = Skill(Entry(1)).With(skill => skill._battlePassivenessVec = [attached._psid = 18_000_001]);
        var pouncer = ring.Put(kind, attack, passives: [attached]);

        pouncer.PlayAttack(ring.Dummy(), true, -1);
        ring.Steps(50);

        Assert.Equal([(2, 1), (2, 3), (28, 2)], ring.Timeline);
    }

    [Fact]
    public void The_crocodile_answers_once_in_each_wave_below_his_threshold()
    {
        var crocodile = ring.Put("CCrocodile", passives: [PassiveSkill(AtMostHalf(Result_HpReduceListen, Blast(1)))]);
        ring.Dummy();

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
    public void Baal_scatters_his_entries_by_the_digits_of_the_skill_and_cannot_channel()
    {
        const float Radius = 2f, Centre = 2.83f, Ahead = 20f;
        var blasts = Enumerable.Range(1, 6).Select(mark => Blast(mark).With(blast => blast._radius = 2.9f));
        var skill = Skill([.. blasts, Entry(7, Trajectory.Channel)]).With(s => (s._quadrantSequence, s._quadrantRadius) = (1234, Radius));
        var baal = ring.Put("CBaal", skills: [skill]);
        CUnit[] quadrants =
        [
            ring.Dummy(0f, Ahead), ring.Dummy(Centre, Ahead + Centre), ring.Dummy(-Centre, Ahead + Centre),
            ring.Dummy(-Centre, Ahead - Centre), ring.Dummy(Centre, Ahead - Centre),
        ];

        ring.Cast(baal, skill, quadrants[0]);

        var struck = ring.Hits.Select(hit => (hit.Mark, Quadrant: Array.IndexOf(quadrants, hit.Target))).ToList();
        Assert.Equal([(1, 4), (2, 3), (3, 2), (4, 1), (6, 4)], struck.Where(hit => hit.Quadrant > 0 && hit.Mark != 5));
        Assert.Contains((5, 0), struck);
        Assert.DoesNotContain(7, ring.Marks);
    }

    [Fact]
    public void The_dwarf_strikes_back_at_each_enemy_once_in_a_cooldown()
    {
        var answer = Result(Result_Skill_Counterattack, Entry(1).With(entry => entry._probability = 2f)).With(r => r._pskillCD = 3f);
        var dwarf = ring.Put("CDwarf", passives: [PassiveSkill(answer)]);
        CUnit[] attackers = [ring.Dummy(), ring.Dummy(x: 2f), ring.Dummy(x: 4f, camp: Camp.Self)];

        for (var step = 0; step < 200; step++, ring.Steps(1))
            Array.ForEach(attackers, dwarf.UpdateCounterattack);

        Assert.Equal([(1, 0), (1, 1), (152, 0), (152, 1)], ring.Hits.Select(hit => (hit.Step, Array.IndexOf(attackers, hit.Target))));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void The_dwarf_leaves_his_dead_skill_also_in_a_later_wave_and_his_body_goes_in_any_case(int position, int blasts)
    {
        var passive = PassiveSkill(Result(Result_ADD_DEF));
        passive._passiveResultsList!.Insert(position, Result(Result_Dead_Skill, Blast(1)).With(r => r._delayTime = 1f));
        var dwarf = ring.Put("CDwarf", passives: [passive]);
        ring.Dummy();
        dwarf.ReSetData();

        Kill(dwarf);
        ring.Steps(10);

        Assert.Equal((blasts, true), (ring.Hits.Count, dwarf.UnitIsDestroy()));
    }

    [Fact]
    public void The_dwarf_renews_his_summoned_object_instead_of_setting_down_a_second()
    {
        var totem = Entry(0).With(entry => entry._impacts = (int)Impacts.Summon);
        totem._summonedObjectData =
            [new() { _summonedObjectType = (int)SummonedObjectType.SummonedObjectType_EnergyBall, _summonID = 5, _lifeTime = 1f }];
        var (dwarf, target) = (ring.Put("CDwarf"), ring.Dummy());

        Assert.Equal([1, 1, 0, 1], [Summon(wait: 40), Summon(wait: 40), Wait(40), Summon(wait: 0)]);

        int Summon(int wait)
        {
            dwarf.Apply(totem, target, target.Position);
            return Wait(wait);
        }

        int Wait(int steps) => ring.With(r => r.Steps(steps)).Battle.Logic.m_skillLogic.EnergyBalls.InUse;
    }

    [Theory]
    [InlineData(-200, SBuffType.Nothing, 100 + 60 + 7)]
    [InlineData(-200, SBuffType.SBuffType_Burn, 100)]
    [InlineData(-100_000_000, SBuffType.Nothing, Hp)]
    public void Cerberus_feeds_on_his_blows_by_the_effects_that_the_victim_is_under(int damage, SBuffType tick, int hp)
    {
        var (cerberus, victim) = (ring.Put("CCerberus"), ring.Put("CApes"));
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
    public void The_lady_answers_a_kill_by_the_rank_of_the_victim(int rank, int[] marks)
    {
        var onLeader = Entry(9).With(entry => entry._uidExtType = (int)UidExtType.UidExtType_LeaderDead);
        var skill = Skill(Entry(0, Trajectory.Common, FollowUp(8, UidExtType.UidExtType_Normal), onLeader)).With(s => s._intervalTime = 1f);
        var masks = ((int[])[0, 1, 2, 6]).Select((mask, i) =>
            Result(Result_Add_Attribute_By_Unit_Dead, Blast(i + 1)).With(result => result._conditionLeader = mask));
        var lady = ring.Put("CSoliderLady", skills: [skill], passives: [PassiveSkill([.. masks])]);

        CreditKill(lady, ring.Dummy().With(victim => victim.m_leader = rank), skill._sid);

        Assert.Equal(marks, ring.Marks);
    }

    private static PassiveResults AtMostHalf(PassiveResultsType type, BattleSkillInfo? entry = null) =>
        Result(type, entry).With(result => (result._percent_c, result._compare_c) = (0.5f, -1));
}
