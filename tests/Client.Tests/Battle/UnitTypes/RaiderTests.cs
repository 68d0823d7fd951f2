/*
 * Checks how individual raider kinds react to deaths, dodges, hits and kills, by casting in a
 * UnitTestBattle ring or by calling a unit's callbacks directly. The number given to Entry or
 * Blast comes back as the mark of the hit, so the marks tell which entry or passive has answered;
 * MarksDuring narrows this to what one action causes, while ring.Hits also gives step and target.
 * One test loads a full battle into the ring instead, to follow trails and colours. Each test has
 * its own ring over the shared battle and disposes it at the end.
 */
using Engine;
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static UnitTestBattle;

public sealed class RaiderTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private const Identifiers Dusk = Identifiers.GhostStrengthen;

    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    /// <summary>Steps are counted from the one before the death is detected.</summary>
    [Theory]
    [InlineData("CMedusa", new[] { 7 }, 27)]
    [InlineData("CHarpy", new[] { 7 }, 27)]
    [InlineData("CPegasusKnight", new[] { 51 }, 60)]
    [InlineData("CDragonKnight", new[] { 102 }, 115)]
    [InlineData("CNocturne", new[] { 1, 1, 1 }, 1)]
    [InlineData("CUnicorn", new int[0], 0)]
    public void Death_reactions_run_once_and_later_waves_only_remove_the_body(string kind, int[] casts, int gone)
    {
        // First death of a fresh unit: the reaction hits must fall on the steps in casts, and the
        // body counts as destroyed at step gone. The 150 steps run well past the latest of these,
        // 115, so a second reaction would be seen.
        var soldier = Put();
        // Three layers are what the Nocturne's three hits at step 1 stand for, one blast per
        // layer. The other kinds get the same effect, and their expected hits don't grow with it.
        ring.ApplyEffect(soldier, soldier, SAttribute.Nothing, Dusk, 99f, layers: 3);
        ring.ClearHits();
        Kill(soldier);
        Assert.Equal(gone, ring.FirstStepWhere(soldier.UnitIsDestroy));
        // Of these kinds the pegasus knight alone has its object switched off by the time it
        // counts as destroyed.
        Assert.Equal(kind != "CPegasusKnight", soldier.Owner.Active);
        ring.Steps(150);
        Assert.Equal(casts, ring.Hits.Select(hit => hit.Step));

        ring.Clear();
        var survivor = Put();
        // After ReSetData the death takes the short way: the unit is destroyed at once, without a
        // step, and its object stays active for the pegasus knight too.
        survivor.ReSetData();
        Kill(survivor);
        Assert.True(survivor.Owner.Active && survivor.UnitIsDestroy());

        SoldierBase Put()
        {
            // Every kind gets the same set of passives, so differences in the expected steps come
            // from the class and not from the setup.
            ring.AddDummy();
            var byLayers = CreateResult(Result_Dead_Skill_By_Buff_Layers, Blast(1)).With(result => result._needIdentifiers = (int)Dusk);
            var rider = CreateResult(Result_Resurgence_DragonKnight, Entry(9));
            var all = PassiveSkill(CreateResult(Result_Dead_Skill, Blast(1)), byLayers, rider, CreateResult(Result_Skill_IMPACT, Blast(1)));
            return ring.AddSoldier(kind, passives: [all]);
        }
    }

    [Fact]
    public void Unicorn_reacts_to_dodges_once_per_cooldown_and_resets_per_wave()
    {
        var answer = CreateResult(Result_ADD_UseSkill_With_Dodge, Blast(1)).With(result => result._pskillCD = 1f);
        var unicorn = ring.AddSoldier("CUnicorn", passives: [PassiveSkill(answer)]);
        ring.AddDummy();

        // Dodges fall on steps 5, 5, 45 and 65. With a cooldown of one second, 50 steps, the
        // second and third come too early and the fourth, 60 steps after the answer, counts.
        foreach (var steps in (int[])[5, 0, 40, 20])
        {
            ring.Steps(steps);
            unicorn.DodgeCallback();
        }
        // The reset clears the cooldown, so the next dodge is answered on the same step 65.
        unicorn.ReSetData();
        unicorn.DodgeCallback();

        Assert.Equal([5, 65, 65], ring.Hits.Select(hit => hit.Step));
    }

    [Theory]
    [InlineData(DesType.Opposite_Troop_Unit_Require_LittleArmor, 1)]
    [InlineData(DesType.Enemy, 0)]
    public void Dragon_knight_hits_each_passed_enemy_once_per_assault_on_light_armor(DesType aim, int sweeps)
    {
        // The sweep is the inner entry with mark 1; the aim decides whether passing an enemy sets
        // it off.
        var skill = Skill(Entry(0, Trajectory.Common, Entry(1).With(entry => entry._uidExtType = (int)UidExtType.UidExtType_Useing)))
            .With(skill => (skill._moveType, skill._destinationType) = ((int)MoveType.Skill_Assault, (int)aim));
        var knight = ring.AddSoldier("CDragonKnight", skills: [skill]);
        // One enemy close by on the way, the target further off and a friend behind: the near
        // enemy is the one expected in the hits.
        var near = ring.AddDummy(z: 1.2f);
        var far = ring.AddDummy(z: 4f);
        _ = ring.AddDummy(z: -1.2f, camp: Camp.Self);
        ring.Cast(knight, skill, far);

        // Hits add up over both rounds, so after round two the near enemy is expected twice.
        // Within a round, 20 steps give one hit, and the callback that ends the assault makes the
        // enemy eligible again.
        for (var assault = 1; assault <= 2; assault++)
        {
            knight.m_assault = true;
            ring.Steps(20);
            Assert.Equal(Enumerable.Repeat(near, assault * sweeps), ring.Hits.Select(hit => hit.Target));
            knight.UseSkill_Unit_Callback(skill._sid, far, far.Position, -1, false);
        }
    }

    [Fact]
    public void Wyrm_clips_show_trails_and_restore_camp_colors()
    {
        // The duel of full troops replaces what the ring's battle held, so the order is leave,
        // load, fight.
        ring.Battle.Leave();
        ring.Battle.Load("{ own = { 101 }, enemy = { 306 } }");
        ring.Battle.Fight();
        var knight = (CDragonKnight)ring.Battle.Soldiers(Camp.Enemy).First();
        var (trailRenderers, figure) = (knight.Owner.GetInSubtree<TrailRenderer>().ToArray(), knight.Owner.Get<ModelRenderer>()!);
        // Colour reads the material anew at each call; this first value is kept as the one to come
        // back to.
        var own = Colour();
        Assert.Equal([false, false], trailRenderers.Select(trailRenderer => trailRenderer.Enabled));

        ring.Battle.StepUntil(() => trailRenderers.All(trailRenderer => trailRenderer.Enabled));
        Assert.NotEqual(own, Colour());

        // Both skill states have to be over, and one more step is run before the colour is
        // compared. The trails are waited for separately, as they needn't go out on the same step.
        ring.Battle.StepUntil(() => !knight.Status.isInSkilling() && !knight.Status.IsSkillEndAction());
        ring.Steps(1);
        Assert.Equal(own, Colour());
        ring.Battle.StepUntil(() => !trailRenderers[0].Enabled);

        Color Colour() => figure.SharedMaterials[0].GetColor("_TeamColor");
    }

    [Fact]
    public void Pegasus_knight_reacts_only_to_the_first_hit_of_its_skill()
    {
        var answer = CreateResult(Result_SkllDamageCallback, Blast(1)).With(result => result._conditionSid = 7);
        var (knight, enemy) = (ring.AddSoldier("CPegasusKnight", passives: [PassiveSkill(answer)]), ring.AddDummy());

        // Skill 8 doesn't match the condition of 7, the first hit with 7 is answered and the
        // second is not.
        Assert.Equal([0, 1, 0], new[] { 8, 7, 7 }.Select(sid => ring.MarksDuring(() => knight.UpdateHarmCallback(enemy, sid)).Length));
    }

    [Fact]
    public void Scorpion_reacts_to_each_sting_and_to_nearby_stung_deaths()
    {
        var carrion = CreateResult(Result_Add_Attribute_By_Unit_Dead, Blast(2)).With(result => result._radius = 5f);
        var scorpion = ring.AddSoldier("CScorpionKing",
            passives: [PassiveSkill(CreateResult(Result_Observe_UpdateAttribute, Blast(1)), carrion)]);
        var (victim, unstung) = (ring.AddVictim(), ring.AddDummy(z: 6f));

        // Three layers of poison bring three reactions. The Dusk effect applied next adds none, so
        // the marks stay at three.
        ring.ApplyEffect(scorpion, victim, SAttribute.ScorpionKing_Poisoning, Identifiers.Poisoning, 1f, layers: 3);
        ring.ApplyEffect(scorpion, victim, SAttribute.Nothing, Dusk, 1f);
        Assert.Equal([1, 1, 1], ring.Marks);

        // Three marks again, matching the layers on the dead. The place handed to the callback
        // counts: the same victim reported at z 6 lies outside the radius of 5, and the unstung
        // enemy brings nothing even close by.
        Assert.Equal([2, 2, 2], Death(victim, victim));
        Assert.Empty(Death(victim, unstung));
        Assert.Empty(Death(unstung, victim));
        ring.Steps(60);
        Assert.Empty(ring.Hits);

        int[] Death(CUnit who, CUnit where) => ring.MarksDuring(() => scorpion.UnitDeadCallback(who, CampIds.Enemy, 0, where.Position));
    }

    [Fact]
    public void Last_scorpion_pass_has_its_own_follow_ups()
    {
        var skill = Skill(
            Entry(0, Trajectory.Common, FollowUp(1, UidExtType.UidExtType_End), FollowUp(2, UidExtType.UidExtType_SuddenStrikeLast)));
        var (scorpion, enemy) = (ring.AddSoldier("CScorpionKing", skills: [skill]), ring.AddDummy());

        // Each callback must run its own follow-up and leave the other alone: mark 1 for a pass
        // that succeeded, mark 2 for the last one.
        Assert.Equal([1], ring.MarksDuring(() => scorpion.SuddenStrikeCallbackSuccess(skill._sid, enemy, enemy.Position, -1, true)));
        Assert.Equal([2], ring.MarksDuring(() => scorpion.SuddenStrikeCallbackLast(skill._sid, enemy, enemy.Position, -1, true)));
    }

    [Fact]
    public void Harpy_counterattacks_her_latest_living_attacker_in_range()
    {
        var skill = Skill(Entry(1)).With(skill =>
        {
            skill._conditionType = (int)ConditionType.STRIKE_BACK;
            skill._strikeBackPercent = 99;
            skill._radius = 3f;
        });
        var harpy = ring.AddSoldier("CHarpy", skills: [skill]);
        // The skill's radius is 3, yet 3.9 still counts as in reach and 4.1 doesn't, so the two
        // dummies enclose the real limit.
        var (near, far) = (ring.AddDummy(z: 3.9f), ring.AddDummy(z: -4.1f));

        harpy.UpdateHiterCallback(far, WarriorType.Long_Distance_Warrior, 0);
        Assert.Null(harpy.m_strikeBackTarget);
        harpy.UpdateHiterCallback(near, WarriorType.Long_Distance_Warrior, 0);
        Assert.Same(near, harpy.m_strikeBackTarget);

        // An attack reported this way makes the far enemy the latest attacker, and it is struck
        // although the cast aims at the near one. Once it is dead the counterattack falls back to
        // the near enemy.
        harpy.UnderAttackCallback(far);
        Assert.Same(far, StruckWhenAimingAt(near));
        Kill(far);
        Assert.Same(near, StruckWhenAimingAt(near));

        CUnit StruckWhenAimingAt(CUnit target)
        {
            // A cast still under way has to end first, or the next one would start in the middle
            // of it.
            ring.FirstStepWhere(() => !harpy.iActionSkilling);
            ring.Cast(harpy, skill, target);
            return Assert.Single(ring.Hits).Target;
        }
    }

    [Fact]
    public void Tiger_stacks_attack_every_third_kill_until_cleaned()
    {
        var hunger = CreateResult(Result_ADD_Attribute_By_Kill_Count)
            .With(result =>
            {
                result._value_c = 10;
                result._percent_c = 0.05f;
                result._struckDownCount = 3;
                result._maxLayers = 2;
            });
        // Attack is set to 250 so that a layer is 250 * 0.05 + 10 = 22.5, cut to 22, and two
        // layers make 44. The third, sixth and ninth kills complete a set of three, but the ninth
        // meets the limit of 2 layers.
        var (tiger, victim) =
            (ring.AddSoldier("CTiger", passives: [PassiveSkill(hunger)], change: info => info._atk = 250), ring.AddDummy());

        Assert.Equal([0, 0, 22, 22, 22, 44, 44, 44, 44], Enumerable.Range(0, 9).Select(_ => BonusAfter(() => CreditKill(tiger, victim))));
        Assert.Equal(0, BonusAfter(tiger.CleanAllAttribute));

        int BonusAfter(Action action)
        {
            action();
            return tiger.AtkExt;
        }
    }

    [Fact]
    public void Nocturne_kills_count_twice_and_marked_attacks_hit_again()
    {
        var harvest = CreateResult(Result_Add_Attribute_By_Unit_Dead, Blast(3))
            .With(result => (result._struckDownCount, result._radius) = (1, 5f));
        // The passive is tied to the attack by its _psid, which the attack lists, and needs Dusk
        // on the nocturne before it adds the second hit.
        var cut = PassiveSkill(CreateResult(Result_ADD_UID, Entry(2)).With(result => result._needIdentifiers = (int)Dusk))
            .With(passive => passive._psid = 19_000_900);
        var attack = Skill(Entry(1)).With(attack => attack._battlePassivenessVec = [cut._psid]);
        var nocturne = ring.AddSoldier("CNocturne", attack, passives: [PassiveSkill(harvest), cut]);
        var (near, far) = (ring.AddDummy(), ring.AddDummy(z: 20f));

        // A single kill is reported twice, as a credit and as a death, and with a count of 1 it
        // gives two blasts. The enemy at z 20 is beyond the radius of 5 and gives none.
        Assert.Equal([3, 3], Slay(near));
        Assert.Empty(Slay(far));
        Assert.Equal([1], Blow());
        ring.ApplyEffect(nocturne, nocturne, SAttribute.Nothing, Dusk, 99f);
        Assert.Equal([1, 2], Blow());

        int[] Slay(CUnit victim) => ring.MarksDuring(() =>
        {
            CreditKill(nocturne, victim);
            nocturne.UnitDeadCallback(victim, CampIds.Enemy, 0, victim.Position);
        });

        int[] Blow() => ring.MarksDuring(() =>
        {
            nocturne.PlayAttack(near, true, -1);
            ring.Steps(5);
        });
    }

    [Theory]
    [InlineData(0, new[] { 1 })]
    [InlineData(2, new[] { 1, 2, 2 })]
    [InlineData(9, new[] { 1, 2, 2, 2 })]
    public void Griffin_lightning_chains_with_its_follow_ups(int leaps, int[] marks)
    {
        // The first strike has mark 1, and each leap runs the inner entry with mark 2.
        var skill = Skill(Entry(1, Trajectory.Link, Entry(2))
            .With(entry =>
            {
                entry.Acount = leaps;
                entry._radius = 3f;
                entry._sDelay_takeHand = 0.1f;
                entry._sDelay_hithand = 1f;
            }));
        var griffin = ring.AddSoldier("CGriffin", skills: [skill]);
        // The first four stand 3 apart, just within the radius, and the fifth is 9 further on. So
        // 9 leaps end after three, while 2 leaps stop at the third enemy.
        var row = new[] { 2f, 5f, 8f, 11f, 20f }.Select(z => ring.AddDummy(z: z)).ToArray();
        ring.AddDummy(x: 1f, camp: Camp.Self);

        ring.Cast(griffin, skill, row[0]);
        ring.Steps(60);

        // All hits share step 6, which fits 0.1 seconds in the hand; the second of _sDelay_hithand
        // doesn't hold back the leaps, though the 60 steps would have let it pass.
        Assert.Equal(marks.Select((mark, i) => (6, mark, row[i])), ring.Hits);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(0, 0)]
    public void Griffin_kills_cast_kill_counting_passives(int count, int casts)
    {
        var thrill = CreateResult(Result_ADD_ATK_SPEED, Blast(1)).With(result => result._struckDownCount = count);
        var (griffin, victim) = (ring.AddSoldier("CGriffin", passives: [PassiveSkill(thrill)]), ring.AddDummy());

        // One kill is enough with a count of 5, so the number isn't a threshold here; a count of 0
        // leaves the passive silent.
        Assert.Equal(casts, ring.MarksDuring(() => CreditKill(griffin, victim)).Length);
    }
}
