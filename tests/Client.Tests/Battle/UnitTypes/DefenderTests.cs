/*
 * Checks how the defender kinds react to hits, wounds, lost troops and death. A test gives one
 * soldier hand-made skills or passives whose effects carry a number, the mark, then triggers an
 * event by a direct call and steps the battle. The ring records the hits that dummies take, so a
 * pair such as (2, 1) in its timeline means mark 1 in step 2. Dummies must stand in the battle
 * before the event, or there is nothing to record.
 */
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static GameHost.UidExtType;
using static UnitTestBattle;

/// <summary>The special abilities of each kind of defender.</summary>
public sealed class DefenderTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for every test case and disposes it afterwards, so each case
    /// has its own ring on the one SharedBattle that the fixture holds.
    /// </summary>
    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Sphinx_counters_common_attacks_while_marked()
    {
        const Identifiers Mirror = Identifiers.StrengthenSelfAttrbite;
        var answer = CreateResult(Result_Skill_Counterattack, Entry(1)).With(result => result._needIdentifiers = (int)Mirror);
        var (sphinx, enemy) = (ring.AddSoldier("CSphinx", passives: [PassiveSkill(answer)]), ring.AddDummy());
        var attack = enemy.GetInitiativenessManager().GetCommonSkill()._sid;

        Assert.Empty(AnswersTo(attack));
        ring.ApplyEffect(sphinx, sphinx, SAttribute.Nothing, Mirror, seconds: 9f);
        // The middle hit has another skill id than the common attack, so three hits give two
        // answers. They come in step 1 and not at once, hence the steps in AnswersTo.
        Assert.Equal([(1, 1), (1, 1)], AnswersTo(attack, attack + 1, attack));

        (int, int)[] AnswersTo(params int[] sids)
        {
            ring.ClearHits();
            Array.ForEach(sids, sid => sphinx.UpdateHiterCallback(enemy, WarriorType.Near_Distance_Warrior, sid));
            ring.Steps(3);
            return [.. ring.Timeline];
        }
    }

    [Theory]
    [InlineData("COrc", new[] { 1, 2 }, new int[0], new[] { 2 })]
    [InlineData("CTauren", new[] { 1, 2, 3 }, new[] { 2, 3 }, new[] { 2, 3 })]
    public void Health_thresholds_trigger_soul_hearts_once_and_unit_passives_by_type(string kind, int[] first, int[] second, int[] nextWave)
    {
        var soulHeart = PassiveSkill(BelowHalf(1)).With(skill => skill._psid = 52002900);
        var soldier = ring.AddSoldier(kind, passives: [PassiveSkill(BelowHalf(2), BelowHalf(3)), soulHeart]);
        ring.AddDummy();

        // Full health is 1000. A wound of 500 leaves exactly half, which is not yet below the
        // threshold, and one more point crosses it. The orc then casts only the first entry of its
        // passive, once per wave, the tauren both at every wound below half. The soul heart, mark
        // 1, stays silent even after ReSetData.
        Assert.Empty(Wound(soldier, 500));
        Assert.Equal(first, Wound(soldier, 1));
        Assert.Equal(second, Wound(soldier, 1));
        soldier.ReSetData();
        soldier.Attributes.SetCurHp(400);
        Assert.Equal(nextWave, Wound(soldier, 1));

        static PassiveResults BelowHalf(int mark) =>
            CreateResult(Result_HpReduceListen, Blast(mark)).With(result => (result._percent_c, result._compare_c) = (0.5f, -1));
    }

    [Fact]
    public void Tauren_skill_visits_other_troops_before_returning_to_its_target()
    {
        var skill = Skill(Entry(1)).With(skill => skill._destinationCount = 4);
        var tauren = ring.AddSoldier("CTauren", skills: [skill]);
        var (target, other) = (ring.AddDummy(), ring.AddDummy(x: 30f));

        // The second cast must take the same path again, so no list of visited troops may survive
        // the first.
        for (var cast = 0; cast < 2; cast++)
        {
            ring.ClearHits();
            tauren.UseSkill_Unit(skill._sid, target, -1, false, null);

            // One of the four hits goes to the bystanders, which record nothing.
            Assert.Equal([target, other, target], ring.Hits.Select(hit => hit.Target));
        }
    }

    [Fact]
    public void Behemoth_reacts_to_lost_troops_of_one_race_by_camp()
    {
        const int Orcs = (int)Army_Race.Army_Orcs;
        // The entry harms both camps because the loop below moves the behemoth between camps while
        // the dummy keeps its own.
        var grief = CreateResult(Result_Troop_Dead, Blast(1).With(entry => entry._nocuity = (int)Nocuity.Both))
            .With(result => (result._targetCamp, result._targetRace) = (1, Orcs));
        var behemoth = ring.AddSoldier("CBehemoth", passives: [PassiveSkill(grief)]);
        ring.AddDummy();

        foreach (var own in (int[])[CampIds.Self, CampIds.Enemy])
        {
            behemoth.m_camp = own;
            Assert.Equal([1], ring.MarksDuring(() => behemoth.TroopAllDead(own, Orcs, 0)));
            Assert.Empty(ring.MarksDuring(() => behemoth.TroopAllDead(CampIds.Other(own), Orcs, 0)));
            Assert.Empty(ring.MarksDuring(() => behemoth.TroopAllDead(own, Orcs + 1, 0)));
        }
    }

    [Theory]
    [InlineData("CBehemoth", new[] { 8 })]
    [InlineData("CHellEvilSpirit", new[] { 7 })]
    [InlineData("CTreant", new[] { 2, 8 })]
    public void Each_defender_casts_follow_ups_at_its_own_events_while_alive(string kind, int[] marks)
    {
        UidExtType[] moments = [UidExtType_Normal, UidExtType_End, UidExtType_HarmCallback, UidExtType_AttributeCallbak];
        // The mark of a follow-up is the number of its event, so the expected marks name the
        // events to which the kind reacts.
        var skill = Skill(Entry(1, Trajectory.Common, [.. moments.Select(moment => FollowUp((int)moment, moment))]));
        var (soldier, enemy) = (ring.AddSoldier(kind, skills: [skill]), ring.AddDummy());

        Assert.Equal(marks, TellAll(skill._sid));
        Assert.Empty(TellAll(skill._sid + 1));
        Kill(soldier);
        Assert.Empty(TellAll(skill._sid));

        int[] TellAll(int sid) => ring.MarksDuring(() =>
        {
            soldier.ShieldDestoryCallbakc(new BattleFightInfo_Attribute { _sid = sid });
            soldier.UpdateHarmCallback(enemy, sid);
            soldier.UpdateAttributeCallback(soldier, sid);
        });
    }

    [Fact]
    public void Spirit_reduces_damage_but_never_below_zero()
    {
        (float, float, int, int)[] cases = [(2f, 20f, -100, -70), (2f, 200f, -100, 0), (2f, 20f, 50, 50), (0f, 20f, -100, -100)];
        // The loss shrinks by the percentage and by 10 points: 100 - 20 - 10 leaves 70, and 200
        // percent stops at 0. A gain of 50 passes unchanged, as does a loss when the chance is 0.
        foreach (var (chance, percent, offset, expected) in cases)
        {
            var shrug = CreateResult(Result_Harm_Reduce_probability)
                .With(result =>
                {
                    result._percent_c = chance;
                    result._percent = percent;
                    result._value = -10;
                });
            var spirit = ring.AddSoldier("CHellEvilSpirit", passives: [PassiveSkill(shrug)]);
            // C# does not let a foreach variable be passed by ref, so the method changes this
            // copy.
            var applied = offset;

            spirit.HarmReduceprobability(ref applied);

            Assert.Equal(expected, applied);
        }
    }

    [Fact]
    public void Damage_reduction_passives_do_not_trigger_themselves()
    {
        var help = Help();
        help._sattributeData = [new() { _attributesid = (int)SAttribute.AddDoubleHitPoint, Offset = 1 }];
        var shrug = CreateResult(Result_Harm_Reduce_probability, help).With(result => result._percent_c = 0.999f);
        var spirit = ring.AddSoldier("CHellEvilSpirit", passives: [PassiveSkill(shrug)]);

        // Even a change of 0 triggers the passive. Its help is itself an attribute change, and if
        // that triggered the passive again the count would pass 1.
        spirit.Attributes.ChangeHp(0, Harm_Type.Real);
        ring.Steps(3);

        Assert.Equal(1, (int)spirit.doubleHitPoint);
    }

    [Fact]
    public void Spirit_reacts_one_step_after_enough_damage_and_resets_the_sum()
    {
        var toll = CreateResult(Result_Injured_Callback, Blast(1)).With(result => result._percent_c = 0.25f);
        var spirit = ring.AddSoldier("CHellEvilSpirit", passives: [PassiveSkill(toll)]);
        ring.AddDummy();

        // The threshold is a quarter of 1000. The sum is 249, then 349, which reacts in step 2 and
        // starts again from 0. 200 and 50 then make exactly 250 and react in step 4. Had the
        // surplus of 99 been kept, step 3 would react already.
        foreach (var wound in (int[])[249, 100, 200, 50])
        {
            spirit.Attributes.ChangeHp(-wound, Harm_Type.Real);
            ring.Steps(1);
        }

        Assert.Equal([(2, 1), (4, 1)], ring.Timeline);
    }

    [Fact]
    public void Hellfire_death_skill_works_in_later_waves_and_removes_the_body()
    {
        Assert.Equal([1], Remains(CreateResult(Result_Dead_Skill, Blast(1))));
        // The death skill must be the first result of its passive; behind another result it is not
        // cast.
        Assert.Empty(Remains(CreateResult(Result_Recover_HP), CreateResult(Result_Dead_Skill, Blast(1))));

        int[] Remains(params PassiveResults[] results)
        {
            ring.Clear();
            var hellfire = ring.AddSoldier("CHellfire", passives: [PassiveSkill(results)]);
            ring.AddDummy();
            hellfire.ReSetData();
            Kill(hellfire);
            Assert.Equal(1, ring.FirstStepWhere(hellfire.UnitIsDestroy));
            ring.Steps(30);
            return [.. ring.Marks];
        }
    }

    [Fact]
    public void Treant_aura_pulses_immediately_and_every_second_until_death()
    {
        var treant = ring.AddSoldier("CTreant",
            passives: [PassiveSkill(CreateResult(Result_AuraSkill, Blast(1)), CreateResult(Result_AuraSkill, Blast(2)))]);
        ring.AddDummy();

        ring.Steps(60);
        Kill(treant);
        // The next pulse would come in step 103, within these steps, so its absence shows that
        // death ends the aura.
        ring.Steps(60);

        Assert.Equal([(1, 1), (1, 2), (52, 1), (52, 2)], ring.Timeline);
    }

    private int[] Wound(SoldierBase soldier, int points) => ring.MarksDuring(() => soldier.Attributes.ChangeHp(-points, Harm_Type.Real));
}
