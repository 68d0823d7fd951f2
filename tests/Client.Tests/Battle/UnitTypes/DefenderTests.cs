using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static GameHost.UidExtType;
using static Sparring;

/// <summary>What is special about each kind of defender.</summary>
public sealed class DefenderTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private readonly Sparring ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void The_sphinx_answers_every_common_attack_while_he_is_marked()
    {
        const Identifiers Mirror = Identifiers.StrengthenSelfAttrbite;
        var answer = Result(Result_Skill_Counterattack, Entry(1)).With(result => result._needIdentifiers = (int)Mirror);
        var (sphinx, enemy) = (ring.Put("CSphinx", passives: [PassiveSkill(answer)]), ring.Dummy());
        var attack = enemy.GetInitiativenessManager().GetCommonSkill()._sid;

        Assert.Empty(AnswersTo(attack));
        ring.Afflict(sphinx, sphinx, SAttribute.Nothing, Mirror, seconds: 9f);
        Assert.Equal([(1, 1), (1, 1)], AnswersTo(attack, attack + 1, attack));

        (int, int)[] AnswersTo(params int[] sids)
        {
            ring.Begin();
            Array.ForEach(sids, sid => sphinx.UpdateHiterCallback(enemy, WarriorType.Near_Distance_Warrior, sid));
            ring.Steps(3);
            return [.. ring.Timeline];
        }
    }

    [Theory]
    [InlineData("COrc", new[] { 1, 2 }, new int[0], new[] { 2 })]
    [InlineData("CTauren", new[] { 1, 2, 3 }, new[] { 2, 3 }, new[] { 2, 3 })]
    public void Wounds_below_the_threshold_are_answered_by_the_soul_heart_once_and_by_the_kind_in_its_way(
        string kind, int[] first, int[] second, int[] nextWave)
    {
        var soulHeart = PassiveSkill(BelowHalf(1)).With(skill => skill._psid = 52002900);
        var soldier = ring.Put(kind, passives: [PassiveSkill(BelowHalf(2), BelowHalf(3)), soulHeart]);
        ring.Dummy();

        Assert.Empty(Wound(soldier, 500));
        Assert.Equal(first, Wound(soldier, 1));
        Assert.Equal(second, Wound(soldier, 1));
        soldier.ReSetData();
        soldier.Attributes.SetCurHp(400);
        Assert.Equal(nextWave, Wound(soldier, 1));

        static PassiveResults BelowHalf(int mark) =>
            Result(Result_HpReduceListen, Blast(mark)).With(result => (result._percent_c, result._compare_c) = (0.5f, -1));
    }

    [Fact]
    public void A_skill_of_the_tauren_goes_on_to_the_other_troops_and_then_back_to_its_target()
    {
        var skill = Skill(Entry(1)).With(skill => skill._destinationCount = 4);
        var tauren = ring.Put("CTauren", skills: [skill]);
        var (target, other) = (ring.Dummy(), ring.Dummy(x: 30f));

        for (var cast = 0; cast < 2; cast++)
        {
            ring.Begin();
            tauren.UseSkill_Unit(skill._sid, target, -1, false, null);

            // One of the four goes to the bystanders, who note nothing.
            Assert.Equal([target, other, target], ring.Hits.Select(hit => hit.Target));
        }
    }

    [Fact]
    public void The_behemoth_counts_the_sides_from_where_he_stands_and_heeds_one_race()
    {
        const int Orcs = (int)Army_Race.Army_Orcs;
        var grief = Result(Result_Troop_Dead, Blast(1).With(entry => entry._nocuity = (int)Nocuity.Both))
            .With(result => (result._targetCamp, result._targetRace) = (1, Orcs));
        var behemoth = ring.Put("CBehemoth", passives: [PassiveSkill(grief)]);
        ring.Dummy();

        foreach (var own in (int[])[Camps.Self, Camps.Enemy])
        {
            behemoth.m_camp = own;
            Assert.Equal([1], ring.MarksOf(() => behemoth.TroopAllDead(own, Orcs, 0)));
            Assert.Empty(ring.MarksOf(() => behemoth.TroopAllDead(Camps.Other(own), Orcs, 0)));
            Assert.Empty(ring.MarksOf(() => behemoth.TroopAllDead(own, Orcs + 1, 0)));
        }
    }

    [Theory]
    [InlineData("CBehemoth", new[] { 8 })]
    [InlineData("CHellEvilSpirit", new[] { 7 })]
    [InlineData("CTreant", new[] { 2, 8 })]
    public void Each_kind_follows_up_its_own_skills_at_its_own_moments_while_he_lives(string kind, int[] marks)
    {
        UidExtType[] moments = [UidExtType_Normal, UidExtType_End, UidExtType_HarmCallback, UidExtType_AttributeCallbak];
        var skill = Skill(Entry(1, Trajectory.Common, [.. moments.Select(moment => FollowUp((int)moment, moment))]));
        var (soldier, enemy) = (ring.Put(kind, skills: [skill]), ring.Dummy());

        Assert.Equal(marks, TellAll(skill._sid));
        Assert.Empty(TellAll(skill._sid + 1));
        Kill(soldier);
        Assert.Empty(TellAll(skill._sid));

        int[] TellAll(int sid) => ring.MarksOf(() =>
        {
            soldier.ShieldDestoryCallbakc(new BattleFightInfo_Attribute { _sid = sid });
            soldier.UpdateHarmCallback(enemy, sid);
            soldier.UpdateAttributeCallback(soldier, sid);
        });
    }

    [Fact]
    public void The_spirit_lessens_harm_but_never_into_a_heal()
    {
        (float, float, int, int)[] cases = [(2f, 20f, -100, -70), (2f, 200f, -100, 0), (2f, 20f, 50, 50), (0f, 20f, -100, -100)];
        foreach (var (chance, percent, offset, expected) in cases)
        {
            var shrug = Result(Result_Harm_Reduce_probability)
                .With(result => (result._percent_c, result._percent, result._value) = (chance, percent, -10));
            var spirit = ring.Put("CHellEvilSpirit", passives: [PassiveSkill(shrug)]);
            var applied = offset;

            spirit.HarmReduceprobability(ref applied);

            Assert.Equal(expected, applied);
        }
    }

    [Fact]
    public void The_help_that_a_lessened_hit_brings_does_not_bring_more()
    {
        var help = Help();
        help._sattributeData = [new() { _attributesid = (int)SAttribute.AddDoubleHitPoint, Offset = 1 }];
        var shrug = Result(Result_Harm_Reduce_probability, help).With(result => result._percent_c = 0.999f);
        var spirit = ring.Put("CHellEvilSpirit", passives: [PassiveSkill(shrug)]);

        spirit.Attributes.ChangeHp(0, Harm_Type.Real);
        ring.Steps(3);

        Assert.Equal(1, (int)spirit.doubleHitPoint);
    }

    [Fact]
    public void The_spirit_answers_a_step_after_his_wounds_have_added_up_and_counts_anew()
    {
        var toll = Result(Result_Injured_Callback, Blast(1)).With(result => result._percent_c = 0.25f);
        var spirit = ring.Put("CHellEvilSpirit", passives: [PassiveSkill(toll)]);
        ring.Dummy();

        foreach (var wound in (int[])[249, 100, 200, 50])
        {
            spirit.Attributes.ChangeHp(-wound, Harm_Type.Real);
            ring.Steps(1);
        }

        Assert.Equal([(2, 1), (4, 1)], ring.Timeline);
    }

    [Fact]
    public void The_hellfire_leaves_his_dead_skill_behind_also_in_a_later_wave_and_never_keeps_his_body()
    {
        Assert.Equal([1], Remains(Result(Result_Dead_Skill, Blast(1))));
        Assert.Empty(Remains(Result(Result_Recover_HP), Result(Result_Dead_Skill, Blast(1))));

        int[] Remains(params PassiveResults[] results)
        {
            ring.Clear();
            var hellfire = ring.Put("CHellfire", passives: [PassiveSkill(results)]);
            ring.Dummy();
            hellfire.ReSetData();
            Kill(hellfire);
            Assert.Equal(1, ring.When(hellfire.UnitIsDestroy));
            ring.Steps(30);
            return [.. ring.Marks];
        }
    }

    [Fact]
    public void The_aura_of_the_treant_comes_at_once_and_then_every_second_until_he_falls()
    {
        var treant = ring.Put("CTreant", passives: [PassiveSkill(Result(Result_AuraSkill, Blast(1)), Result(Result_AuraSkill, Blast(2)))]);
        ring.Dummy();

        ring.Steps(60);
        Kill(treant);
        ring.Steps(60);

        Assert.Equal([(1, 1), (1, 2), (52, 1), (52, 2)], ring.Timeline);
    }

    private int[] Wound(UnitType soldier, int points) => ring.MarksOf(() => soldier.Attributes.ChangeHp(-points, Harm_Type.Real));
}
