/*
 * Checks casting units in a simulated battle: which formation slots or quadrants their skills
 * reach, how they react to deaths, hits and allied losses, and how effects prepare or strengthen a
 * later skill. Tests either cast through ring or call a unit's callback directly, then advance
 * steps and read the recorded hits, or the effects held by a victim. Passives and skills are tied
 * together by ids, _psid for attached passives and _sid for conditions, so the two sides must
 * match. Table-driven tests clear ring before each row because they reuse one battle.
 */
using System.Numerics;
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static UnitTestBattle;

public sealed class CasterTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Each_caster_covers_only_its_formation_shape()
    {
        const int Target = 12;
        // The caster stands at slot 6, so slots 5, 7 and 8 share its row, 2 and 10 its column, and
        // 2, 5, 7 and 10 touch it. A kind that does not support a shape reaches only the target at
        // 12.
        int[] row = [5, 7, 8], column = [2, 10], cross = [2, 5, 7, 10];
        (string Kind, int[] Row, int[] Column, int[] Cross)[] table =
        [
            ("CFireMage", row, [Target], [Target]), ("CAnubis", row, [Target], [Target]), ("CSuccubus", row, [Target], [Target]),
            ("CSummonArchon", [Target], column, [Target]), ("CNaturesProphet", [Target], [Target], cross),
            ("CRavenMage", [Target], [Target], [Target]), ("CElvesQueen", [Target], [Target], [Target]),
        ];
        Assert.All(table, kind => Assert.Equal(
            [kind.Row, kind.Column, kind.Cross],
            [.. ((Trajectory[])[Trajectory.HorizontalEmbattle, Trajectory.VerticalEmbattle, Trajectory.SelfAroundEmbattle])
                .Select(way => Reached(kind.Kind, way))]));

        int[] Reached(string kind, Trajectory way)
        {
            ring.Clear();
            var skill = Skill(Entry(1, way));
            var caster = ring.AddSoldier(kind, skills: [skill]).With(caster => caster.m_placeID = 6);
            // Select is lazy: the dummies are added when ToList runs in the Cast arguments, after
            // the caster. Enumerating the query a second time would add a second set of dummies.
            var dummies = ((int[])[2, 5, 7, 8, 10, Target]).Select(slot => ring.AddDummy(x: slot).With(dummy => dummy.m_placeID = slot));
            ring.Cast(caster, skill, dummies.ToList()[^1]);
            return [.. ring.Hits.Select(hit => hit.Target.m_placeID).Order()];
        }
    }

    [Fact]
    public void Anubis_casts_all_passives_on_nearby_deaths_and_the_last_on_his_own()
    {
        var nearby = CreateResult(Result_Add_Attribute_By_Unit_Dead, Blast(1)).With(r => r._radius = 4f);
        var anubis = ring.AddSoldier("CAnubis", passives:
        [
            PassiveSkill(nearby, CreateResult(Result_Dead_Skill, Blast(3))),
            PassiveSkill(CreateResult(Result_Add_Attribute_By_Unit_Dead, Blast(2)), CreateResult(Result_Dead_Skill, Blast(4))),
        ]);
        ring.AddDummy();
        // The first death is 4 away on the ground and 50 up, and still counts for the radius of 4,
        // so height is ignored and the limit is inclusive. At 4.1 only mark 2, whose result sets
        // no radius here, reacts. Deaths in both camps count.
        anubis.UnitDeadCallback(null, CampIds.Self, 0, new Vector3(4f, 50f, 0f));
        anubis.UnitDeadCallback(null, CampIds.Enemy, 0, new Vector3(4.1f, 0f, 0f));
        Assert.Equal([1, 2, 2], ring.Marks);

        anubis.ReSetData();
        anubis.AddSelfToGridManager();
        ring.ClearHits();
        // Both passives hold a death skill, but only mark 4 from the last one may land.
        // iResurgence has to stay set until step 27, well after that hit at step 7.
        Kill(anubis);
        Assert.Equal(27, ring.FirstStepWhere(() => !anubis.iResurgence));
        Assert.Equal([(7, 4)], ring.Timeline);
    }

    [Fact]
    public void Hawk_hits_the_nearest_ally_of_a_cursed_enemy_that_dies()
    {
        // Deaths happen at x = 0, so the dummies lie 3, 2 and 1 away. The closest belongs to the
        // hawk's own camp and must be passed over, which leaves near as the answer.
        var hawk = ring.AddSoldier("CHawkSacrifice",
            passives: [PassiveSkill(Counting(Result_Dead_Skill, Entry(1)).With(r => r._radius = 5f))]);
        var far = ring.AddDummy(3f, 8f);
        var near = ring.AddDummy(-2f, 8f);
        _ = ring.AddDummy(1f, 8f, Camp.Self);
        var victim = ring.AddVictim();
        // Each of these deaths lacks one condition: no curse yet, then the wrong camp, then no
        // unit at all. Applying the curse before the first call would make that call hit.
        Fall(victim, CampIds.Enemy);
        ring.ApplyEffect(hawk, victim, SAttribute.Curse, Identifiers.Curse_AddHarm_Status, 3f);
        Fall(victim, CampIds.Self);
        Fall(null, CampIds.Enemy);
        Assert.Empty(ring.Hits);

        Fall(victim, CampIds.Enemy);
        Assert.Same(near, Assert.Single(ring.Hits).Target);

        void Fall(CUnit? who, int camp) => hawk.UnitDeadCallback(who, camp, 0, far.Position with { X = 0f });
    }

    /// <summary>
    /// The doom lasts as long as both effects run together, the smaller of the two times: 3 and 5
    /// seconds give 3. Blind does not count as a sickness, so that row expects none. The entry's
    /// own 99 seconds must not show up in the result.
    /// </summary>
    [Fact]
    public void Hawk_doom_lasts_while_curse_and_sickness_overlap()
    {
        (float First, Identifiers Marker, float Second, Identifiers Then, float Doom)[] table =
        [
            (3f, Identifiers.Curse_AddHarm_Status, 5f, Identifiers.Poisoning, 3f),
            (5f, Identifiers.Curse_AddHarm_Status, 2f, Identifiers.Petrifaction, 2f),
            (4f, Identifiers.Poisoning, 6f, Identifiers.Curse_AddHarm_Status, 4f),
            (5f, Identifiers.Curse_AddHarm_Status, 5f, Identifiers.Blind, 0f),
        ];
        Assert.All(table, row =>
        {
            ring.Clear();
            var doom = MarkingEntry(SAttribute.Nothing, Identifiers.Curse_DecDef_Status, 99f);
            var hawk = ring.AddSoldier("CHawkSacrifice", passives: [PassiveSkill(Counting(Result_Observe_UpdateAttribute, doom))]);
            var victim = ring.AddVictim();
            // The Blind row takes only two effects, since a third with Poisoning would overlap the
            // curse and create a doom where none is expected.
            foreach (var (marker, seconds) in new[] { (row.Marker, row.First), (row.Then, row.Second), (Identifiers.Poisoning, 0.5f) }
                .Take(row.Doom > 0f ? 3 : 2)) // a shorter overlap does not shorten the doom
                ring.ApplyEffect(hawk, victim,
                    marker == Identifiers.Curse_AddHarm_Status ? SAttribute.Curse : SAttribute.Nothing, marker, seconds);
            Assert.Equal(row.Doom, victim.GetBufferManager().GetAttribute((int)Identifiers.Curse_DecDef_Status)?._time ?? 0f, 0.1f);
        });
    }

    [Fact]
    public void Succubus_reacts_to_each_enemy_hit_in_the_next_step()
    {
        var succubus = ring.AddSoldier("CSuccubus", passives: [PassiveSkill(CreateResult(Result_Skill_Counterattack, Entry(1)))]);
        var (enemy, friend) = (ring.AddDummy(z: 30f), ring.AddDummy(camp: Camp.Self));
        // The enemy reports twice and is answered twice, even from 30 away, while the friend in
        // between gets nothing. The extra steps would reveal repeated answers.
        foreach (var attacker in (CUnit[])[enemy, friend, enemy])
            succubus.UpdateHiterCallback(attacker, default, 0);
        ring.Steps(5);

        Assert.Equal([(1, 1, enemy), (1, 1, enemy)], ring.Hits);
    }

    [Theory]
    [InlineData("CSuccubus")]
    [InlineData("CDwarf")]
    public void Units_that_hit_back_do_so_only_once_per_hit(string kind)
    {
        // Both units carry the same answer, so answers that kept provoking answers would drain
        // them in turn. One exchange costs each side 5.
        var answer = Entry(5).With(entry => (entry._harmType, entry._probability) = ((int)Harm_Type.Real, 2f));
        var passive = PassiveSkill(CreateResult(Result_Skill_Counterattack, answer));
        SoldierBase[] units = [ring.AddSoldier(kind, passives: [passive]), ring.AddSoldier(kind, passives: [passive])];
        units[1].m_camp = CampIds.Enemy;
        Array.ForEach(units, unit => unit.m_uType = (int)WarriorType.Near_Distance_Warrior);

        // The succubus answers through UpdateHiterCallback and the dwarf through
        // UpdateCounterattack, so both are called to give either kind its trigger.
        units[0].UpdateHiterCallback(units[1], WarriorType.Near_Distance_Warrior, 0);
        units[0].UpdateCounterattack(units[1]);
        ring.Steps(20);

        Assert.Equal((Hp - 5, Hp - 5), (units[0].CurHp, units[1].CurHp));
    }

    [Theory]
    [InlineData(2f, "Attack_2")]
    [InlineData(2.01f, "Attack")]
    public void Archon_chooses_melee_or_ranged_when_the_attack_starts(float distance, string clip)
    {
        var archon = ring.AddSoldier("CSummonArchon", Skill(Entry(1)).With(skill => skill._delay_logic = 0.5f));
        var target = ring.AddDummy(z: distance);
        archon.PlayAttack(target, true, -1);
        // The target moves to 20 away right after the attack starts, during the 0.5 second delay.
        // A choice made at hit time would see 20 in both cases; the clip must follow the starting
        // distance, with 2 still melee.
        target.HandleOnInitPostion(target.Position with { Z = 20f }, Quaternion.Identity);
        ring.Steps(1);

        Assert.Equal(clip, archon.GetStatusManager().GetActionName());
        Assert.Equal(distance <= 2f, ring.FirstStepWhere(() => ring.Hits.Count > 0) == 25);
    }

    [Fact]
    public void Prophet_casts_one_passive_periodically_and_another_with_his_skill()
    {
        var attached = PassiveSkill(CreateResult(Result_ADD_UID, Entry(3)).With(r => r._delayTime = 0.1f))
            .With(passive => passive._psid = 77);
        var skill = Skill(Entry(2)).With(skill => (skill._delay_logic, skill._battlePassivenessVec) = (0.5f, [77]));
        var timed = PassiveSkill(CreateResult(Result_Time_ADD_Attribute, Blast(1)).With(r => r._pskillCD = 1f));
        ring.Cast(ring.AddSoldier("CNaturesProphet", skills: [skill], passives: [timed, attached]), skill, ring.AddDummy());
        ring.Steps(110);

        // Mark 1 repeats about every second from step 1, without needing the cast. Mark 3 comes
        // 0.1 seconds after the cast starts, not after the skill's own hit, which lands as mark 2
        // at step 26.
        Assert.Equal([(1, 1), (6, 3), (26, 2), (53, 1), (105, 1)], ring.Timeline);
    }

    [Fact]
    public void Raven_gains_attack_from_allied_losses_up_to_a_limit()
    {
        var grief = Counting(Result_ADD_ATK).With(r => (r._value_c, r._maxLayers) = (10, 3));
        var raven = ring.AddSoldier("CRavenMage", passives: [PassiveSkill(grief)]);

        int[] camps = [CampIds.Enemy, CampIds.Self, CampIds.Self, CampIds.Self, CampIds.Self];
        // The enemy loss adds nothing, each allied loss adds 10, and the fourth stays at the limit
        // of three layers. The lazy Select raises the losses while this assertion enumerates it,
        // so CleanAllAttribute runs after all of them and counting restarts at 10.
        Assert.Equal([0, 10, 20, 30, 30], camps.Select(BonusAfterLoss));
        raven.CleanAllAttribute();
        Assert.Equal(10, BonusAfterLoss(CampIds.Self));

        int BonusAfterLoss(int camp)
        {
            ring.Battle.Logic.TroopWipeOutEvent(camp, 0, 0);
            return raven.GetAttributeManager().GetAttackExt();
        }
    }

    [Fact]
    public void Queen_scatters_entries_by_quadrant_and_channels_follow_her_target()
    {
        // As the digits are taken from the right, mark 1 goes to quadrant 4 and mark 4 to quadrant
        // 1. Mark 5 appears at no quadrant, and mark 6 begins the sequence again.
        var scattered = Skill([.. Enumerable.Range(1, 6).Select(mark => Blast(mark).With(entry => entry._radius = 3f))])
            .With(skill => (skill._quadrantSequence, skill._quadrantRadius) = (1234, 2.5f));
        var channel = Skill(Blast(7).With(entry => (entry._trajectory, entry._sDelay_takeHand) = ((int)Trajectory.Channel, 0.5f)));
        var queen = ring.AddSoldier("CElvesQueen", skills: [scattered, channel]);
        var (target, aside) = (ring.AddDummy(0f, 10f), ring.AddDummy(0f, -20f));
        List<CUnit> quadrants = [ring.AddDummy(4f, 14f), ring.AddDummy(-4f, 14f), ring.AddDummy(-4f, 6f), ring.AddDummy(4f, 6f)];

        ring.Cast(queen, scattered, target);
        Assert.Equal(
            [(1, 4), (2, 3), (3, 2), (4, 1), (6, 4)],
            ring.Hits.Where(hit => hit.Target != target).Select(hit => (hit.Mark, quadrants.IndexOf(hit.Target) + 1)));

        ring.Steps(60);
        ring.Cast(queen, channel, target);
        // The target changes during the channel's 0.5 second delay. The entry must then land on
        // the cast target and on the new one, both at step 26.
        queen.CurTargetUnit = aside;
        ring.Steps(30);
        Assert.Equal([(26, 7, target), (26, 7, aside)], ring.Hits);
    }

    [Fact]
    public void Queen_skill_consumes_one_stack_per_three_harmed_enemies()
    {
        const Identifiers Layer = Identifiers.Blind;
        var (named, other) = (Skill(Entry(1)).With(skill => skill._sid = 55), Skill(Entry(1)));
        var growth = CreateResult(Result_SkllDamageCallback, MarkingEntry(SAttribute.Nothing, Layer, 99f))
            .With(r => (r._value, r._conditionSid) = (3, 55));
        var queen = ring.AddSoldier("CElvesQueen", skills: [named, other], passives: [PassiveSkill(growth)]);
        var harmed = Enumerable.Range(0, 6).Select(x => ring.AddDummy(x)).ToList();
        // Repeated enemies do not count: 0, 1, 2 complete one stack and 3, 4, 5 another, while
        // nine plain calls would have made three. The trailing 5 and 1 fall short of a further
        // stack.
        foreach (var i in (int[])[0, 1, 0, 2, 3, 4, 5, 5, 1])
            queen.UpdateHarmCallback(harmed[i], 0);

        // A cast of another skill neither gets nor spends the stacks, as _conditionSid names 55.
        // The first named cast puts both on its victim and leaves none for the second. A new
        // victim per cast keeps the layer counts separate.
        Assert.Equal([0, 2, 2, 0], ((BattleSequenceSkillInfo[])[other, named, other, named]).Select(LayersOf));

        int LayersOf(BattleSequenceSkillInfo skill)
        {
            var victim = ring.AddVictim();
            ring.Cast(queen, skill, victim);
            ring.Steps(60);
            return victim.GetBufferManager().GetAttribute_Additive_Num((int)Layer);
        }
    }

    [Fact]
    public void Queen_prepared_skill_adds_effects_and_consumes_the_preparation()
    {
        const Identifiers Prepared = Identifiers.UseUidExtTypeBeforeStatus;
        var named = Skill(Entry(1)).With(skill => skill._sid = 55);
        var preparation = Help();
        preparation._sattributeData = MarkingEntry(SAttribute.UidExtType_Before_sAttribute, Prepared, 99f)._sattributeData;
        preparation._sattributeData![0]._conditionSid = named._sid;
        // Only the follow-up typed UidExtType_Before may be carried over to the named skill. The
        // Poisoning entry has no such type and serves as the control that must stay absent.
        preparation._uidExtData =
        [
            MarkingEntry(SAttribute.Nothing, Identifiers.Blind, 99f).With(entry => entry._uidExtType = (int)UidExtType.UidExtType_Before),
            MarkingEntry(SAttribute.Nothing, Identifiers.Poisoning, 99f),
        ];
        var preparing = Skill(preparation);
        var (queen, victim) = (ring.AddSoldier("CElvesQueen", skills: [named, preparing]), ring.AddVictim());

        // The calls share the queen and the victim, so their order matters: the named skill alone
        // adds nothing, the preparation marks the queen, and the next named cast blinds the victim
        // and removes that mark.
        Assert.Equal((false, false, false), After(named, victim));
        Assert.Equal((true, false, false), After(preparing, queen));
        Assert.Equal((false, true, false), After(named, victim));

        (bool IsPrepared, bool IsBlind, bool IsPoisoned) After(BattleSequenceSkillInfo skill, CUnit target)
        {
            ring.Cast(queen, skill, target);
            ring.Steps(60);
            return (Bears(queen, Prepared), Bears(victim, Identifiers.Blind), Bears(victim, Identifiers.Poisoning));
        }

        static bool Bears(CUnit unit, Identifiers marker) => unit.IsHaveAttributeType((int)marker);
    }

    /// <summary>
    /// A count of 1 makes every single qualifying event enough to trigger the result.
    /// </summary>
    private static PassiveResults Counting(PassiveResultsType type, BattleSkillInfo? entry = null) =>
        CreateResult(type, entry).With(result => result._struckDownCount = 1);
}
