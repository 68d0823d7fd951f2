/*
 * Checks single abilities with a few soldiers: whom a skill strikes, in which order and at which
 * step, and when a passive skill responds. The class fixture shares one battle among the tests,
 * and each test wraps it in a ring of its own, which is disposed of afterwards. A test adds
 * dummies, gives a soldier a skill, lets steps pass and compares what the ring has recorded. For
 * the delivery tests, Put creates a caster with a chosen combat profile, Cast uses the skill and
 * runs the steps, and Indices translates the hits into places in the test's array of dummies.
 */
using GameHost;
using Xunit;
using static UnitTestBattle;

public sealed class AbilityTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    /// <summary>
    /// At speed 60 a shot crosses the 4 units to a typical target in about 0.07 s, so flight adds
    /// only a few steps to the delays that the tests measure.
    /// </summary>
    private static readonly CombatBehaviourProfile Shooter = CArmyShoot.Shooter(ProjectileFlightProfile.Bullet(speed: 60, angle: 0));

    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Multi_target_shots_hit_the_target_and_nearby_enemies_after_double_wind_up()
    {
        // A sector of 90 degrees leaves out dummy 3, which stands behind the caster; shooting
        // around includes it. Dummy 4 is too far away, 5 is on the caster's side and 6 is dead, so
        // none of them may be hit.
        Assert.Equal([0, 1, 2], Struck(MultiTargetShotSkillDelivery.ShootAhead, count: 9));
        Assert.Equal([0, 1, 2, 3], Struck(MultiTargetShotSkillDelivery.ShootAround, count: 9));
        Assert.Equal(3, Struck(MultiTargetShotSkillDelivery.ShootAround, count: 3).Distinct().Count());
        // Even with a count of 0 the chosen target is still hit.
        Assert.Equal([0], Struck(MultiTargetShotSkillDelivery.ShootAround, count: 0));

        int[] Struck(DeliveryMethod delivery, int count)
        {
            ring.Clear();
            CUnit[] dummies =
            [
                ring.AddDummy(0, 4), ring.AddDummy(1, 5), ring.AddDummy(-1, 5), ring.AddDummy(0, -4),
                ring.AddDummy(0, 20), ring.AddDummy(0, 6, Camp.Self), ring.AddDummy(0, 7).With(Kill),
            ];
            var shot = Entry(1).With(entry =>
            {
                entry.MultipleCount = count;
                entry._sectorAngle = 90f;
                entry._sDelay_takeHand = 0.5f;
            });
            Cast(delivery, shot, dummies[0]);
            // The wind-up of 0.5 s counts twice here. At 50 steps per second that is 50 steps, and
            // the flight adds a few more. A single wind-up would land near step 30.
            Assert.All(ring.Hits, hit => Assert.InRange(hit.Step, 53, 60));
            return [.. Indices(dummies).Order()];
        }
    }

    [Fact]
    public void Ricochets_continue_from_the_last_hit()
    {
        CUnit[] dummies = [ring.AddDummy(0, 4), ring.AddDummy(3, 4), ring.AddDummy(6, 4), ring.AddDummy(9, 4)];

        // The dummies stand 3 apart and the radius is 3.5, so dummy 2 can only be reached from
        // dummy 1, not from the first target. Two bounces end the chain before dummy 3.
        Cast(RicochetSkillDelivery.Shoot, Entry(1).With(entry => (entry.Acount, entry._radius) = (2, 3.5f)), dummies[0]);

        Assert.Equal([0, 1, 2], Indices(dummies));
    }

    [Fact]
    public void Weakest_first_delivery_hits_the_target_and_then_the_weakest()
    {
        CUnit[] dummies = [ring.AddDummy(0, 2), ring.AddDummy(2, 2), ring.AddDummy(4, 2), ring.AddDummy(6, 2)];
        foreach (var (dummy, hp) in dummies.Zip([10, 300, 400, 200]))
            dummy.GetAttributeManager().SetCurHp(hp);

        var effect = Entry(1).With(entry => (entry.MultipleCount, entry._sDelay_hithand) = (3, 0.5f));
        Cast(TargetThenWeakestSkillDelivery.Hit, effect, dummies[0]);

        // After the target come the weakest of the others: dummy 3 with 200 health, then dummy 1
        // with 300. The count of 3 includes the target, so dummy 2 with 400 is spared.
        Assert.Equal([0, 3, 1], Indices(dummies));
        Assert.Equal([26, 26 + 26, 26 + 51], ring.Hits.Select(hit => hit.Step));
    }

    [Fact]
    public void Formation_areas_are_relative_to_the_casters_slot()
    {
        // The dummies share one position, so only their slot numbers can decide who is hit.
        var dummies = Enumerable.Range(0, 23).Select(slot => ring.AddDummy().With(dummy => dummy.m_placeID = slot)).ToArray();
        Kill(dummies[8]);

        // Slots 1 to 20 form rows of four, such as 5 to 8, and a column goes on in steps of four.
        // Slot 8 is dead and therefore missing from both results.
        Assert.Equal([5, 6, 7], Struck(FormationSlotSkillDelivery.Row, from: 6));
        Assert.Equal([4, 12, 16, 20], Struck(FormationSlotSkillDelivery.Column, from: 4));
        Assert.Equal([0, 1, 2, 5], Struck(FormationSlotSkillDelivery.AdjacentSlots, from: 1));
        Assert.Equal([13, 17, 18, 21], Struck(FormationSlotSkillDelivery.AdjacentSlots, from: 17));
        // Being adjacent is not mutual: 17 reaches 21, but 21 does not reach 17. Likewise 1
        // reaches 0, while a caster in slot 0 reaches nobody.
        Assert.Equal([21, 22], Struck(FormationSlotSkillDelivery.AdjacentSlots, from: 21));
        Assert.Equal([], Struck(FormationSlotSkillDelivery.AdjacentSlots, from: 0));

        IEnumerable<int> Struck(DeliveryMethod area, int from)
        {
            Cast(area, Entry(1), dummies[0], from);
            return Indices(dummies).Order();
        }
    }

    /// <summary>
    /// A count of 0 still places one object, and a count of 9 is limited by the five enemies. The
    /// dummy on the caster's side does not raise that limit.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    [InlineData(9, 5)]
    public void Summon_skills_place_one_object_per_enemy_up_to_their_count(int count, int placed)
    {
        var skill = Skill(Entry(1))
            .With(skill =>
            {
                skill._utype = (int)SkillsType.Summon_Skill;
                skill._summonCount = count;
                skill._sustainTime = 1f;
            });
        var lord = ring.AddSoldier("CRagnaros", skills: [skill]);
        var enemies = Enumerable.Range(0, 5).Select(x => ring.AddDummy(x)).ToArray();
        ring.AddDummy(camp: Camp.Self);

        ring.Cast(lord, skill, enemies[2]);

        Assert.Equal(placed, lord.Executor.EnergyBalls.InUse);
        ring.Steps(10);
        // Intersect drops repeated hits, so this counts different enemies: no two objects may
        // share one.
        Assert.Equal(placed, ring.Hits.Select(hit => hit.Target).Intersect(enemies).Count());
    }

    [Fact]
    public void Joint_casts_interrupt_partners_and_end_when_one_dies()
    {
        var joint = Skill(Entry(2)).With(skill => (skill._conditionType, skill._delay_logic) = ((int)ConditionType.Cooperate_Skill, 0.5f));
        var (one, other) = (Member(), Member());
        one.m_Troop!.UnitsMap[other.uID] = other;
        var target = ring.AddDummy();

        other.PlayAttack(target, true, -1);
        other.UseCooperateSkill("CooperateStart", isCompel: true);
        ring.Cast(one, joint, target);
        ring.Cast(other, joint, target);
        ring.Steps(10);
        // The joint skill strikes after 0.5 s, about 25 steps. This death comes after 10, and the
        // 50 steps below would be enough for the blow to land if the partner's cast went on.
        one.UnitDeadCallback();
        one.m_Troop.UnitsMap.Remove(other.uID);

        Assert.False(other.iActionSkilling);
        ring.Steps(50);
        Assert.Empty(ring.Hits);

        SoldierBase Member() =>
            Put(new CombatBehaviourProfile { GroupRole = JointCastRole.Full }, joint).With(member => member.m_fetter = 7);
    }

    [Fact]
    public void Separate_hit_delays_are_rounded_individually_and_only_interruptible_ones_can_be_cancelled()
    {
        // At 50 steps per second, 0.025 s is 1.25 steps. One wait for the sum of 2.5 steps is
        // rounded up to 3, while two separate waits take 2 steps each and end at 4.
        Assert.Equal([3], Landing(HitDelaySchedulingMode.SingleWait, interruptStep: 1));
        Assert.Equal([4], Landing(HitDelaySchedulingMode.SeparateWaits, interruptStep: 1));
        // The first wait lasts 2 steps. An interruption after step 1 falls into it and cancels the
        // hit; after step 2 it is too late.
        Assert.Equal([], Landing(HitDelaySchedulingMode.SeparateInterruptibleWaits, interruptStep: 1));
        Assert.Equal([4], Landing(HitDelaySchedulingMode.SeparateInterruptibleWaits, interruptStep: 2));

        int[] Landing(HitDelaySchedulingMode mode, int interruptStep)
        {
            var skill = Skill(Entry(1).With(entry => (entry._sDelay_takeHand, entry._sDelay_hithand) = (0.025f, 0.025f)));
            var caster = Put(new CombatBehaviourProfile { HitDelayScheduling = mode }, skill);
            ring.Cast(caster, skill, ring.AddDummy());
            ring.Steps(interruptStep);
            caster.BreakInSkill("", isCompel: true);
            ring.Steps(10);
            return [.. ring.Hits.Select(hit => hit.Step)];
        }
    }

    [Fact]
    public void Prepared_effects_apply_at_once_and_morale_waits_until_reachable()
    {
        var ward = Help();
        ward._sattributeData = [new() { _attributesid = (int)SAttribute.Invincible, _time = 1.5f, _reset = 1 }];
        var morale = Skill(Blast(1)).With(skill => skill._sid = 50020003);
        // The ward is a skill of another soldier, and the call below refers to it only by its
        // _uid.
        ring.AddSoldier("CApes", skills: [Skill(ward)]);
        var soldier = Put(new CombatBehaviourProfile { GroupRole = JointCastRole.PreparesCast }, morale);
        ring.AddDummy();

        soldier.AddOneBattleSkill_Pre(soldier, soldier.Position, false, ward._uid, 0f, 0);
        soldier.UseSkill_Unit_Morale(soldier, 3, 20);
        ring.Steps(100);

        // Only the ward leaves an entry, right at step 1. The morale skill would add its own blast
        // if it were cast within the 100 steps.
        Assert.Equal([(77, 1)], ring.Timeline);
    }

    [Fact]
    public void Assault_soul_hearts_grant_attack_every_third_kill_up_to_a_limit()
    {
        var stacks = CreateResult(PassiveResultsType.Result_ADD_Attribute_By_Kill_Count)
            .With(result =>
            {
                result._struckDownCount = 3;
                result._maxLayers = 2;
                result._value = 10;
                result._percent = 0.05f;
            });
        var soldier = ring.AddSoldier(nameof(PlainAssault), passives: [PassiveSkill(stacks).With(passive => passive._psid = 51002900)]);
        soldier.Attributes.SetATK(250);
        var victim = ring.AddDummy();

        // Evaluated lazily: the nine kills happen in ToArray below, and going through the sequence
        // again would credit nine more.
        var bonuses = Enumerable.Range(1, 9).Select(_ => soldier.With(killer => CreditKill(killer, victim)).Attributes.GetAttackExt());

        // Every third kill adds a layer of 10 plus 5 % of 250, cut from 12.5 to 12, which makes
        // 22. The second layer at kill 6 is the last, so kill 9 changes nothing.
        Assert.Equal([0, 0, 22, 22, 22, 44, 44, 44, 44], bonuses.ToArray());
        // The bonus has to survive a reset of the soldier.
        soldier.ReSetData();
        Assert.Equal(44, soldier.Attributes.GetAttackExt());
    }

    [Fact]
    public void Defender_soul_hearts_trigger_once_below_their_threshold()
    {
        var answer = CreateResult(PassiveResultsType.Result_HpReduceListen, Blast(1))
            .With(result => (result._percent_c, result._compare_c) = (0.5f, -1));
        var soldier = ring.AddSoldier(nameof(PlainDefender), passives: [PassiveSkill(answer).With(passive => passive._psid = 52002900)]);
        ring.AddDummy();

        var answers = new[] { 500, 1, 1 }.Select(wound =>
        {
            soldier.Attributes.ChangeHp(-wound, Harm_Type.Real);
            return (soldier.CurHp, ring.Hits.Count);
        });

        // Exactly half of the health does not count as below the threshold. The next point of
        // damage triggers the blast at once, without a step, and the one after that does not
        // trigger it again.
        Assert.Equal([(500, 0), (499, 1), (498, 1)], answers.ToArray());
    }

    [Theory]
    [InlineData("CTauren", PassiveResultsType.Result_HpReduceListen, 1f)]
    [InlineData("CCerberus", PassiveResultsType.Result_Injured_Callback, 0.005f)]
    [InlineData("CHellEvilSpirit", PassiveResultsType.Result_Harm_Reduce_probability, 1f)]
    [InlineData("CRaccoon", PassiveResultsType.Restul_ADD_CleanAttribute, 0f)]
    [InlineData("CFootman", PassiveResultsType.Conditions_Compare_HP_More, 1f)]
    public void Passives_of_enemies_respond_to_each_other_only_once(string kind, PassiveResultsType type, float percent)
    {
        var (own, enemy) = (AddResponding(10), AddResponding(20).With(soldier => soldier.m_camp = CampIds.Enemy));
        ring.AddDummy(camp: Camp.Self);
        ring.AddDummy(camp: Camp.Enemy);

        // The damage makes the own soldier respond with 10, which hurts the enemy, who responds
        // with 20. That blast hurts the own soldier again but must not start another round. The
        // second call shows that new damage is answered again.
        Assert.Equal([10, 20], ResponsesTo(damage: 100));
        // The damage of the last response counts, although nothing has responded to it.
        Assert.Equal([10, 20], ResponsesTo(damage: 3));

        SoldierBase AddResponding(int mark)
        {
            var response = CreateResult(type, Blast(mark)).With(result => (result._percent_c, result._compare_c) = (percent, -1));
            return ring.AddSoldier(kind, passives: [PassiveSkill(response)]);
        }

        int[] ResponsesTo(int damage)
        {
            ring.ClearHits();
            enemy.Apply(Entry(damage), own, own.Position);
            ring.Steps(20);
            return [.. ring.Marks];
        }
    }

    [Fact]
    public void Death_skills_that_notify_their_sender_trigger_themselves_only_once()
    {
        var medusa = ring.AddSoldier("CMedusa", passives: [PassiveSkill(CreateResult(PassiveResultsType.Result_Dead_Skill, Notifying(2)))]);
        var victim = ring.AddVictim();
        ring.AddDummy();

        medusa.Apply(Notifying(1), victim, victim.Position);
        ring.Steps(100);

        // Mark 1 kills the victim and sets off the death skill, mark 2. Its own notification sets
        // it off once more and then has to stop; the 100 steps leave time for a longer chain to
        // show.
        Assert.Equal([1, 2, 2], ring.Marks);

        static BattleSkillInfo Notifying(int mark) =>
            Blast(mark).With(entry => entry._sattributeData = [new() { _attributesid = (int)SAttribute.UpdateSenderStatus }]);
    }

    /// <summary>
    /// Keeps the order of the hits and repeated ones. A target outside the array becomes -1, so an
    /// unexpected hit makes the comparison fail. The result is a copy, which later casts cannot
    /// change.
    /// </summary>
    private IEnumerable<int> Indices(CUnit[] dummies) => [.. ring.Hits.Select(hit => Array.IndexOf(dummies, hit.Target))];

    /// <summary>
    /// The profile is set after the soldier has been created, but before its first cast.
    /// </summary>
    private SoldierBase Put(CombatBehaviourProfile profile, BattleSequenceSkillInfo skill) =>
        ((UnitWithProfile)ring.AddSoldier(nameof(UnitWithProfile), skills: [skill])).With(soldier => soldier.Given = profile);

    /// <summary>
    /// Adds a new caster at each call. The 100 steps are about 2 s, enough for the latest hit
    /// expected here, at step 77.
    /// </summary>
    private void Cast(DeliveryMethod deliveryMethod, BattleSkillInfo entry, CUnit target, int slot = 0)
    {
        var skill = Skill(entry);
        var caster = Put(Shooter with { DeliveryMethods = new() { [Trajectory.Common] = deliveryMethod } }, skill);
        caster.m_placeID = slot;
        ring.Cast(caster, skill, target);
        ring.Steps(100);
    }

    /// <summary>
    /// AddSoldier finds soldiers by class name, so a freely chosen profile needs a class of its
    /// own. Given starts with a default profile, so that Profile is not null before Put replaces
    /// it.
    /// </summary>
    private sealed class UnitWithProfile : SoldierBase
    {
        public CombatBehaviourProfile Given { get; set; } = new();

        protected internal override CombatBehaviourProfile Profile => Given;
    }

    /// <summary>
    /// Overrides the profile so that the test sees the plain Assault behaviour, whatever the base
    /// class would choose.
    /// </summary>
    private sealed class PlainAssault : CArmyAggressivity
    {
        protected internal override CombatBehaviourProfile Profile => Assault;
    }

    private sealed class PlainDefender : CArmyDefensive
    {
        protected internal override CombatBehaviourProfile Profile => Defender;
    }
}
