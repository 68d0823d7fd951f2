/*
 * Checks how skill carriers, hit timings and passive results play out over battle steps, by
 * setting small scenes in a Sparring ring and comparing who was struck, at which step, or with
 * what bonus. The carrier tests go through Cast, which puts a caster with a single entry and runs
 * 100 steps; Indices then turns the recorded hits into positions in the test's own array of
 * dummies. Tests of timing, joint casts and passives drive the ring themselves. xUnit builds a new
 * instance per test, so the ring is new each time while the SharedBattle beneath it is kept, and
 * Dispose closes the ring between tests.
 */
using GameHost;
using Xunit;
using static Sparring;

public sealed class MechanismTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private static readonly UnitForm Shooter = CArmyShoot.Shooter(Shot.Bullet(speed: 60, angle: 0));

    private readonly Sparring ring = new(battle);

    public void Dispose() => ring.Dispose();

    /// <summary>
    /// The reach is judged by the dummies: 0 to 2 stand in front within the 90 degree sector, 3
    /// stands behind and is struck only by AllAround, while 4 is too far, 5 is on the caster's side
    /// and 6 is dead. A count of 3 leaves out one of the four in reach, and a count of 0 still
    /// strikes the target.
    /// </summary>
    [Fact]
    public void A_volley_goes_to_its_target_and_further_enemies_in_reach_after_twice_the_time_in_the_hand()
    {
        Assert.Equal([0, 1, 2], Struck(Volley.Ahead, count: 9));
        Assert.Equal([0, 1, 2, 3], Struck(Volley.AllAround, count: 9));
        Assert.Equal(3, Struck(Volley.AllAround, count: 3).Distinct().Count());
        Assert.Equal([0], Struck(Volley.AllAround, count: 0));

        int[] Struck(Carrier volley, int count)
        {
            // Each call builds its dummies anew, so those of the previous call must leave the ring
            // first or they would be struck as well and show up as index -1.
            ring.Clear();
            CUnit[] dummies =
            [
                ring.Dummy(0, 4), ring.Dummy(1, 5), ring.Dummy(-1, 5), ring.Dummy(0, -4),
                ring.Dummy(0, 20), ring.Dummy(0, 6, Camp.Self), ring.Dummy(0, 7).With(Kill),
            ];
            var shot = Entry(1).With(entry => (entry.MultipleCount, entry._sectorAngle, entry._sDelay_takeHand) = (count, 90f, 0.5f));
            Cast(volley, shot, dummies[0]);
            // Half a second in the hand counts double, about 50 steps at 50 steps a second, and
            // the rest of the range leaves room for the bullet's flight.
            Assert.All(ring.Hits, hit => Assert.InRange(hit.Step, 53, 60));
            return [.. Indices(dummies).Order()];
        }
    }

    [Fact]
    public void A_ricochet_jumps_on_from_where_it_has_struck()
    {
        // The dummies stand 3 apart and the radius is 3.5, so dummy 2, at 6 from the first, can be
        // reached only if the jump is measured from dummy 1. Two jumps after the first strike make
        // three hits, and dummy 3 is left although it is in reach of dummy 2.
        CUnit[] dummies = [ring.Dummy(0, 4), ring.Dummy(3, 4), ring.Dummy(6, 4), ring.Dummy(9, 4)];

        Cast(Ricochet.Shoot, Entry(1).With(entry => (entry.Acount, entry._radius) = (2, 3.5f)), dummies[0]);

        Assert.Equal([0, 1, 2], Indices(dummies));
    }

    [Fact]
    public void After_its_target_an_entry_takes_the_weakest_in_turn()
    {
        CUnit[] dummies = [ring.Dummy(0, 2), ring.Dummy(2, 2), ring.Dummy(4, 2), ring.Dummy(6, 2)];
        // The target has the least life, so it must not be chosen a second time. Of the others 200
        // comes before 300, and 400 is cut off by the count of three.
        foreach (var (dummy, hp) in dummies.Zip([10, 300, 400, 200]))
            dummy.GetAttributeManager().SetCurHp(hp);

        Cast(WeakestInTurn.Hit, Entry(1).With(entry => (entry.MultipleCount, entry._sDelay_hithand) = (3, 0.5f)), dummies[0]);

        Assert.Equal([0, 3, 1], Indices(dummies));
        // Each hit waits its own 0.5 seconds after the one before: the first lands at step 26, the
        // next at 52 and the last at 77.
        Assert.Equal([26, 26 + 26, 26 + 51], ring.Hits.Select(hit => hit.Step));
    }

    [Fact]
    public void An_area_of_the_formations_is_counted_from_the_place_of_the_caster()
    {
        // Index and place are the same number here, so the expected arrays can be read as places.
        var dummies = Enumerable.Range(0, 23).Select(place => ring.Dummy().With(dummy => dummy.m_placeID = place)).ToArray();
        // Place 8 would belong both to the row of 6 and to the column of 4, and being dead it is
        // missing from both results.
        Kill(dummies[8]);

        // The target is dummies[0] in each cast, yet place 0 is absent from most results, so the
        // caster's place decides. A cross takes neighbours at 1 and 4 places: 17 gives 13, 18 and
        // 21, but not 16, which ends the row before. The edges don't follow that sum: 1 also takes
        // 0, 21 doesn't take 17, and 0 takes nobody.
        Assert.Equal([5, 6, 7], Struck(FormationArea.Row, from: 6));
        Assert.Equal([4, 12, 16, 20], Struck(FormationArea.Column, from: 4));
        Assert.Equal([0, 1, 2, 5], Struck(FormationArea.Cross, from: 1));
        Assert.Equal([13, 17, 18, 21], Struck(FormationArea.Cross, from: 17));
        Assert.Equal([21, 22], Struck(FormationArea.Cross, from: 21));
        Assert.Equal([], Struck(FormationArea.Cross, from: 0));

        IEnumerable<int> Struck(Carrier area, int from)
        {
            // Nothing is cleared between the casts, so the results match only if a new cast starts
            // with an empty list of hits.
            Cast(area, Entry(1), dummies[0], from);
            return Indices(dummies).Order();
        }
    }

    /// <summary>
    /// With five enemies a count of 9 is cut to 5, and a count of 0 still places one object.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    [InlineData(9, 5)]
    public void A_summon_skill_places_one_object_on_each_enemy_up_to_its_count(int count, int placed)
    {
        var skill = Skill(Entry(1))
            .With(skill => (skill._utype, skill._summonCount, skill._sustainTime) = ((int)SkillsType.Summon_Skill, count, 1f));
        var lord = ring.Put("CRagnaros", skills: [skill]);
        var enemies = Enumerable.Range(0, 5).Select(x => ring.Dummy(x)).ToArray();
        ring.Dummy(camp: Camp.Self);

        ring.Cast(lord, skill, enemies[2]);

        // The objects are counted before any step is run, so they must be in use as soon as the
        // cast returns.
        Assert.Equal(placed, lord.Executor.EnergyBalls.InUse);
        ring.Steps(10);
        // Intersect drops repeats, so an object that strikes its enemy several times within the
        // ten steps still counts as one.
        Assert.Equal(placed, ring.Hits.Select(hit => hit.Target).Intersect(enemies).Count());
    }

    [Fact]
    public void A_partner_drops_everything_for_a_joint_cast_and_a_death_in_it_ends_it_for_all()
    {
        var joint = Skill(Entry(2)).With(skill => (skill._conditionType, skill._delay_logic) = ((int)ConditionType.Cooperate_Skill, 0.5f));
        var (one, other) = (Member(), Member());
        // The partner is entered in the troop of the first member by hand and taken out again
        // after the death callback, so it can be found while the death is handled.
        one.m_Troop!.UnitsMap[other.uID] = other;
        var target = ring.Dummy();

        // The partner is made busy with an attack first, because the compelled start of the joint
        // cast has to drop it; a blow left over from it would show up in the hits at the end.
        other.PlayAttack(target, true, -1);
        other.UseCooperateSkill("CooperateStart", isCompel: true);
        ring.Cast(one, joint, target);
        ring.Cast(other, joint, target);
        // Ten steps stay short of the 0.5 second delay, so the death falls before the joint blow.
        // The 50 steps that follow would be enough for it to land.
        ring.Steps(10);
        one.UnitDeadCallback();
        one.m_Troop.UnitsMap.Remove(other.uID);

        Assert.False(other.iActionSkilling);
        ring.Steps(50);
        Assert.Empty(ring.Hits);

        UnitType Member() => Put(new UnitForm { Teamwork = Teamwork.Full }, joint).With(member => member.m_fetter = 7);
    }

    [Fact]
    public void Two_waits_are_rounded_one_by_one_and_only_a_breakable_hand_is_stopped()
    {
        // At steps of 0.02 seconds the joined wait of 0.05 is 2.5 steps and rounds up to 3, while
        // two waits of 0.025 round up to 2 each and make 4. A break after one step catches the
        // breakable hand; after two steps the hand is done and the hit lands at 4 as usual.
        Assert.Equal([3], Landing(HitTiming.OneWait, breakIn: 1));
        Assert.Equal([4], Landing(HitTiming.TwoWaits, breakIn: 1));
        Assert.Equal([], Landing(HitTiming.BreakableInHand, breakIn: 1));
        Assert.Equal([4], Landing(HitTiming.BreakableInHand, breakIn: 2));

        int[] Landing(HitTiming timing, int breakIn)
        {
            var skill = Skill(Entry(1).With(entry => (entry._sDelay_takeHand, entry._sDelay_hithand) = (0.025f, 0.025f)));
            var caster = Put(new UnitForm { HitTiming = timing }, skill);
            ring.Cast(caster, skill, ring.Dummy());
            ring.Steps(breakIn);
            caster.BreakInSkill("", isCompel: true);
            ring.Steps(10);
            return [.. ring.Hits.Select(hit => hit.Step)];
        }
    }

    [Fact]
    public void What_comes_before_a_skill_takes_effect_at_once_and_morale_waits_until_he_is_in_reach_again()
    {
        var ward = Help();
        ward._sattributeData = [new() { _attributesid = (int)SAttribute.Invincible, _time = 1.5f, _reset = 1 }];
        var morale = Skill(Blast(1)).With(skill => skill._sid = 50020003);
        // The ward is carried by another unit in the ring, and the soldier names it below by its
        // _uid alone.
        ring.Put("CApes", skills: [Skill(ward)]);
        var soldier = Put(new UnitForm { Teamwork = Teamwork.Prepares }, morale);
        ring.Dummy();

        soldier.AddOneBattleSkill_Pre(soldier, soldier.Position, false, ward._uid, 0f, 0);
        soldier.UseSkill_Unit_Morale(soldier, 3, 20);
        ring.Steps(100);

        // The ward lasts 1.5 seconds, 75 steps, and the morale blast follows at step 77. The
        // remaining 23 steps show that it isn't repeated.
        Assert.Equal([(77, 1)], ring.Timeline);
    }

    [Fact]
    public void The_soul_heart_of_an_assault_kind_turns_every_third_kill_into_attack_up_to_its_limit()
    {
        // One layer is 250 * 0.05 + 10 = 22.5, cut to 22. Two layers give 44 and not 45, so the
        // fraction is dropped per layer. Layers come with kills 3 and 6, and the ninth adds none
        // because of the limit of 2.
        var stacks = Result(PassiveResultsType.Result_ADD_Attribute_By_Kill_Count)
            .With(result => (result._struckDownCount, result._maxLayers, result._value, result._percent) = (3, 2, 10, 0.05f));
        var soldier = ring.Put(nameof(PlainAssault), passives: [PassiveSkill(stacks).With(passive => passive._psid = 51002900)]);
        soldier.Attributes.SetATK(250);
        var victim = ring.Dummy();

        // The query is lazy and credits a kill for each element, so it may be enumerated just
        // once.
        var bonuses = Enumerable.Range(1, 9).Select(_ => soldier.With(killer => CreditKill(killer, victim)).Attributes.GetAttackExt());

        Assert.Equal([0, 0, 22, 22, 22, 44, 44, 44, 44], bonuses.ToArray());
        soldier.ReSetData();
        Assert.Equal(44, soldier.Attributes.GetAttackExt());
    }

    [Fact]
    public void The_soul_heart_of_a_defender_answers_once_below_its_threshold()
    {
        var answer = Result(PassiveResultsType.Result_HpReduceListen, Blast(1))
            .With(result => (result._percent_c, result._compare_c) = (0.5f, -1));
        var soldier = ring.Put(nameof(PlainDefender), passives: [PassiveSkill(answer).With(passive => passive._psid = 52002900)]);
        ring.Dummy();

        // From 1000 life the first wound leaves exactly half, which isn't yet below the threshold.
        // The second goes to 499 and sets off the blast, and the third finds it already used.
        // ToArray runs the wounds in order.
        var answers = new[] { 500, 1, 1 }.Select(wound =>
        {
            soldier.Attributes.ChangeHp(-wound, Harm_Type.Real);
            return (soldier.CurHp, ring.Hits.Count);
        });

        Assert.Equal([(500, 0), (499, 1), (498, 1)], answers.ToArray());
    }

    /// <summary>
    /// Keeps the order of the hits and any repeats. A struck unit that isn't among the dummies
    /// gives -1 and so breaks the comparison.
    /// </summary>
    private IEnumerable<int> Indices(CUnit[] dummies) => [.. ring.Hits.Select(hit => Array.IndexOf(dummies, hit.Target))];

    /// <summary>
    /// The ring creates the soldier by type name, so the form can be handed over only afterwards;
    /// until then Form returns the default one.
    /// </summary>
    private UnitType Put(UnitForm form, BattleSequenceSkillInfo skill) =>
        ((OfAnyForm)ring.Put(nameof(OfAnyForm), skills: [skill])).With(soldier => soldier.Given = form);

    private void Cast(Carrier carrier, BattleSkillInfo entry, CUnit target, int place = 0)
    {
        var skill = Skill(entry);
        // The with expression copies the form, so the shared Shooter keeps its own carriers.
        var caster = Put(Shooter with { Carriers = new() { [Trajectory.Common] = carrier } }, skill);
        caster.m_placeID = place;
        ring.Cast(caster, skill, target);
        ring.Steps(100);
    }

    private sealed class OfAnyForm : UnitType
    {
        public UnitForm Given { get; set; } = new();

        protected internal override UnitForm Form => Given;
    }

    private sealed class PlainAssault : CArmyAggressivity
    {
        protected internal override UnitForm Form => Assault;
    }

    private sealed class PlainDefender : CArmyDefensive
    {
        protected internal override UnitForm Form => Defender;
    }
}
