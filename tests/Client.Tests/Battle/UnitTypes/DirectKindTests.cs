/*
 * Checks the abilities of single kinds such as the dragon, Ragnaros, the lion and the wolf king,
 * each with hand-made skills and passives in a small test battle. A test calls an attack, cast,
 * kill or reset directly, lets the ring run some steps, and compares the recorded marks, steps and
 * targets or the soldier's own values. ReSetData stands for the change to the next wave, and
 * ring.Clear empties the battle between trials inside one test. Times are in steps, 50 to a
 * second.
 */
using Engine;
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static UnitTestBattle;

/// <summary>The special abilities of the kinds that belong to no army kind.</summary>
public sealed class DirectKindTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Bodies_stay_until_their_death_reaction_ends()
    {
        // A kind name without a class falls back to the footman.
        Assert.IsType<CFootman>(ring.AddSoldier("CNobodyKnows"));
        Assert.Equal("gone in 0", Death("CFootman"));
        Assert.Equal("1 in 7, gone in 27", Death("CFootman", PassiveSkill(CreateResult(Result_Dead_Skill, Blast(1)))));
        // The impact skill works only in the same passive as the summon before it. In a passive of
        // its own, as in the next case, it is not cast, yet the body still waits until step 77.
        // The spirit casts nothing and leaves at 27.
        Assert.Equal("2 in 7, gone in 77", Death("CFootman", PassiveSkill(Rising(), CreateResult(Result_Skill_IMPACT, Blast(2)))));
        Assert.Equal("gone in 77", Death("CFootman", PassiveSkill(Rising()), PassiveSkill(CreateResult(Result_Skill_IMPACT, Blast(2)))));
        Assert.Equal("gone in 27", Death("CSpirit", PassiveSkill(Rising(), CreateResult(Result_Skill_IMPACT, Blast(2)))));

        static PassiveResults Rising() => CreateResult(Result_Resurgence_Summon, Entry(9));

        string Death(string kind, params BattleSequenceSkillInfo_Pas[] passives)
        {
            ring.Clear();
            var soldier = ring.AddSoldier(kind, passives: passives);
            ring.AddDummy();
            soldier.ReSetData();
            Kill(soldier);
            // This call runs the steps in which the hits happen, so it must come before the hits
            // are read.
            var gone = ring.FirstStepWhere(soldier.UnitIsDestroy);
            return string.Join(", ", ring.Hits.Select(hit => $"{hit.Mark} in {hit.Step}").Append($"gone in {gone}"));
        }
    }

    [Fact]
    public void Bodies_without_a_possible_death_reaction_are_removed()
    {
        var passive = PassiveSkill(CreateResult(Result_Dead_Skill, Blast(1)));
        var first = ring.AddSoldier("CFootman", passives: [passive]);
        // Clearing hands the first soldier back for reuse. Its death passive must not stay with
        // the object, or the reused footman's body would wait for a reaction that it no longer
        // has.
        ring.Clear();
        var reused = ring.AddSoldier("CFootman");
        var forgetful = ring.AddSoldier("CFootman", passives: [passive]);
        forgetful.GetPassivenessManager().RemoveOnePassivitySkill(passive._psid);

        Kill(reused);
        Kill(forgetful);
        ring.Steps(1);

        Assert.True(reused.UnitIsDestroy() && forgetful.UnitIsDestroy());
        // Proves that one of the two really is the first object again; otherwise the check above
        // would say nothing about reuse.
        Assert.Contains(first, (CUnit[])[reused, forgetful]);
    }

    [Fact]
    public void Footmen_heal_only_at_or_below_the_health_threshold()
    {
        var heal = CreateResult(Result_Recover_HP)
            .With(result =>
            {
                result._intervalTime = 0.1f;
                result._value = 50;
                result._percent_c = 0.5f;
                result._compare_c = -1;
            });
        var soldier = ring.AddSoldier("CFootman", passives: [PassiveSkill(heal)]);
        soldier.Attributes.SetCurHp(400);

        // Two seconds leave time for many more heals, but only three happen: 400, 450, 500, 550.
        // Exactly half still heals, unlike the passives that listen for falling health.
        ring.Steps(100);

        Assert.Equal(550, soldier.CurHp);
    }

    [Fact]
    public void Dragon_deals_more_damage_when_boosted_and_bosses_do_not_move()
    {
        var stronger = Entry(2).With(entry => entry._uidExtType = (int)UidExtType.UidExtType_StrengthenCommonAttack);
        var marking = Help();
        marking._sattributeData =
            [new() { _attributesid = (int)SAttribute.Shield_Real, Offset = 1, _time = 9f, _reset = 1, _identifiers = 16 }];
        var rage = Skill(marking);
        var dragon = ring.AddSoldier(
            "CBalckDragon", Skill(Entry(1, Trajectory.Bullet, stronger)), [rage], change: info => info._leader = 5);
        var target = ring.AddDummy(z: 8f);

        dragon.PlayAttack(target, true, -1);
        ring.Steps(1);
        Assert.Equal("Attack_2", dragon.Status.GetActionName());
        // The boost comes after the attack has started and before its bullet arrives, and still
        // turns mark 1 into mark 2. The strengthened entry replaces the normal one and is not
        // added to it.
        dragon.UseSkill_Unit(rage._sid, dragon, -1, false, null);
        ring.Steps(60);
        // The marking lasts 9 seconds, far beyond the 60 steps, so it has to be removed by its
        // identifier before the second attack can be a normal one.
        dragon.GetBufferManager().CleanAttribute(16);
        dragon.PlayAttack(target, true, -1);
        ring.Steps(60);

        Assert.Equal([2, 1], ring.Marks);
        Assert.True(dragon.Immobilize());
    }

    [Fact]
    public void Boss_dragons_are_linked_with_earlier_created_units()
    {
        var info = ring.AddSoldier("CBalckDragon", change: info => info._leader = 5).BattleUnitInfo;
        var wing = ring.AddDummy(camp: Camp.Self);

        // Only the boss's unit info is taken over. The new dragon joins the troop of the earlier
        // unit, and the link must then hold in both directions.
        var figure = wing.m_Troop!.CreateOneUnit(wing.uID + 1, wing.tID, 1, 0, info, ring.Battle.Director, default, supportTroop: false);

        var dragon = figure!.Get<CUnit>()!;
        Assert.Equal((wing, dragon), (dragon.m_sharedUnit, wing.m_sharedUnit));
    }

    [Fact]
    public void Dragon_clips_shake_the_camera_and_komodo_casts_notify_the_guide()
    {
        ring.Battle.Run("""
            reported = ""
            function GlobalFunc.SetPosCamer_C(point) reported = reported .. point.x .. "/" .. point.z .. " " end
            HandlerRookieGuideMain = { CheckIsGuideBossSkillBreak = function() reported = reported .. "cast" end }
            """);
        var dragon = (CBalckDragon)ring.AddSoldier("CBalckDragon");
        var skill = Skill(Entry(1));
        var komodo = ring.AddSoldier("CKomodo", skills: [skill]);

        // The text is read as x and z: a missing z becomes 0, and text that is no number moves
        // nothing. That leaves two camera reports.
        foreach (var text in (string[])["12.5,-3", "far", "7"])
            dragon.OnCameraMoveToTarget(new AnimationEvent(0f, "", text));
        komodo.UseSkill_Unit(skill._sid, dragon, -1, false, null);
        // Only the cast after this line reaches the guide, so the result holds one "cast" for two
        // casts.
        BattleResourcesManager.Instance.MonsterGroupID = 105000004;
        komodo.UseSkill_Unit(skill._sid, dragon, -1, false, null);

        Assert.Equal("12.5/-3 7/0 cast", ring.Battle.Evaluate("reported"));
    }

    [Fact]
    public void Komodo_passive_turns_its_attack_into_an_area()
    {
        var attack = Skill(Entry(1).With(entry => entry.Acount = 9));
        var sweep = CreateResult(Result_Multitude_ATK).With(result => (result._value, result._percent) = ((int)ScopeType.Part, 3.5f));
        var komodo = ring.AddSoldier("CKomodo", attack, passives: [PassiveSkill(sweep)]);
        // The dummies stand 3 apart. With a reach of 3.5 the sweep takes the second but not the
        // third, at 6.
        CUnit[] dummies = [ring.AddDummy(0, 2), ring.AddDummy(3, 2), ring.AddDummy(6, 2)];

        komodo.PlayAttack(dummies[0], true, -1);
        ring.Steps(2);

        Assert.Equal(dummies[..2], ring.Hits.Select(hit => hit.Target).OrderBy(target => target.uID));
        // The sweep must not write into the attack's own entry or change the soldier's reach.
        Assert.Equal(((int)ScopeType.Single, 10f), (attack._battleSkillInfoVec![0].Scope, komodo.m_attackDistance));
    }

    [Fact]
    public void Ragnaros_attacks_in_melee_up_to_14_and_throws_beyond()
    {
        var lord = ring.AddSoldier("CRagnaros", Skill(Entry(1), Entry(2)));

        // A distance of exactly 14 still counts as melee.
        foreach (var (distance, clip, mark) in new[] { (14f, "Attack", 1), (14.01f, "Attack_1", 2) })
        {
            lord.PlayAttack(ring.AddDummy(z: distance), true, -1);
            ring.Steps(1);
            Assert.Equal(clip, lord.Status.GetActionName());
            ring.Steps(60);
            Assert.Equal([mark], ring.Marks);
        }
    }

    [Fact]
    public void Dropped_missiles_are_not_thrown()
    {
        var skill = Skill(Entry(1, Trajectory.Missile).With(entry => entry._sDelay_takeHand = 0.5f));
        var (lord, target) = (ring.AddSoldier("CRagnaros", skills: [skill]), ring.AddDummy(z: 8f));

        ring.Cast(lord, skill, target);
        // The missile stays in the hand for 0.5 seconds, or 25 steps, so a break after 10 comes
        // before the throw. The second cast runs undisturbed and hits from step 27 on, which shows
        // that the break leaves nothing behind.
        ring.Steps(10);
        lord.BreakInSkill("", isCompel: true);
        ring.Steps(60);
        Assert.Empty(ring.Hits);

        ring.Cast(lord, skill, target);
        ring.Steps(60);
        Assert.InRange(Assert.Single(ring.Hits).Step, 27, 40);
    }

    [Fact]
    public void Burning_Ragnaros_reacts_by_attacker_type_and_to_kills()
    {
        var flame = Entry(5);
        BattleSkillInfo[] followUps = [FollowUp(2, UidExtType.UidExtType_End), FollowUp(3, UidExtType.UidExtType_TargetDead)];
        var skill = Skill(Entry(1, Trajectory.Common, followUps), flame);
        var (lord, enemy) = (ring.AddSoldier("CRagnaros", skills: [skill]), ring.AddDummy());
        lord.m_Strengthen_Flame =
            new() { m_Strengthen_Flame_Status = true, m_Strengthen_Flame_Multiple_Near = 3, m_BattleUid = flame._uid };

        // The ranged attacker gets no flame, the melee attacker three. Of the two kills, the one
        // by the common attack brings nothing, and the one by the skill brings only the follow-up
        // for a dead target, mark 3.
        lord.UpdateHiterCallback(enemy, WarriorType.Long_Distance_Warrior, 0);
        lord.UpdateHiterCallback(enemy, WarriorType.Near_Distance_Warrior, 0);
        CreditKill(lord, enemy, lord.Book.GetCommonSkill()._sid);
        CreditKill(lord, enemy, skill._sid);

        Assert.Equal([5, 5, 5, 3], ring.Marks);
    }

    [Fact]
    public void Burning_bosses_burn_each_other_only_once_per_hit()
    {
        var flame = Entry(5).With(entry => entry._harmType = (int)Harm_Type.Real);
        var skill = Skill(Entry(1, Trajectory.Common, flame));
        SoldierBase[] bosses = [ring.AddSoldier("CRagnaros", skills: [skill]), ring.AddSoldier("CSoulKing", skills: [skill])];
        bosses[1].m_camp = CampIds.Enemy;
        foreach (var boss in bosses)
            (boss.m_uType, boss.m_Strengthen_Flame) = ((int)WarriorType.Near_Distance_Warrior,
                new() { m_Strengthen_Flame_Status = true, m_Strengthen_Flame_Multiple_Near = 2, m_BattleUid = flame._uid });

        // The first boss answers this hit with two flames of 5, so the second loses 10. Each of
        // these two flames is answered with two more, so the first loses 20. Those four must not
        // be answered again, or the exchange would go on.
        bosses[0].UpdateHiterCallback(bosses[1], WarriorType.Near_Distance_Warrior, 0);
        ring.Steps(20);

        Assert.Equal((Hp - 4 * 5, Hp - 2 * 5), (bosses[0].CurHp, bosses[1].CurHp));
    }

    [Fact]
    public void Consumed_soul_king_shields_cast_their_end_skill()
    {
        const UidExtType End = UidExtType.UidExtType_End;
        var skill = Skill(Entry(1, Trajectory.Common, FollowUp(2, End), FollowUp(3, UidExtType.UidExtType_Normal), FollowUp(4, End)));
        var king = ring.AddSoldier("CSoulKing", skills: [skill.With(skill => skill._intervalTime = 0.5f)]);
        ring.AddDummy();

        king.ShieldDestoryCallbakc(new BattleFightInfo_Attribute { _sid = 12345 });
        king.ShieldDestoryCallbakc(new BattleFightInfo_Attribute { _sid = skill._sid });
        ring.Steps(60);

        // The unknown skill id casts nothing. An end skill waits by its place in the list times
        // 0.5 seconds: the first comes at once, the third after 2 * 0.5 = 1 second, in step 51.
        // The normal follow-up between them is skipped but keeps its place.
        Assert.Equal([(0, 2), (51, 4)], ring.Timeline);
    }

    [Fact]
    public void Lion_gains_speed_from_kills_and_grows_once_per_life()
    {
        var (lion, victim) = (ring.AddSoldier("CMagicLion", passives: [Bloodlust()]), ring.AddDummy());
        var radius = lion.m_radius;

        // With returns the lion after the kill, so each value is read right after one more kill.
        // ToArray makes all eight kills happen here, before the step below.
        var intervals = Enumerable.Range(1, 8).Select(_ => lion.With(killer => CreditKill(killer, victim)).Book.GetCommonAtkCD()).ToArray();
        ring.Steps(1);

        Assert.Equal([1000, 944, 944], intervals[..3]);
        // Two kills give one layer, so the sixth kill brings the third and last layer, and the
        // seventh and eighth change nothing.
        Assert.True(intervals[5] < intervals[4] && intervals[7] == intervals[5]);
        Assert.Equal(lion.Attributes.GetATK(), lion.Attributes.GetAttackExt());
        // The body grows little by little; this is the first step of it.
        Assert.Equal(1.004f, lion.ModeBip!.LocalScale.X, 0.0001f);
        lion.ReSetData(); // the bonuses start from 0 again in the next wave
        Assert.Equal((1000, 0), (lion.Book.GetCommonAtkCD(), lion.Attributes.GetAttackExt()));
        for (var kill = 0; kill < 8; kill++)
            CreditKill(lion, victim);
        // Eight more kills after the reset leave the radius at 1.2 times the first value and not
        // at 1.44 times.
        Assert.Equal(radius * 1.2f, lion.m_radius);
        Assert.Equal((intervals[7], lion.Attributes.GetATK()), (lion.Book.GetCommonAtkCD(), lion.Attributes.GetAttackExt()));
    }

    [Fact]
    public void Lion_skill_kills_reset_its_cooldown_up_to_three_times()
    {
        var skill = Skill(Entry(1))
            .With(skill =>
            {
                skill._cdtype = (int)SkillsCDConfig.ALONE;
                skill.CD = 9000;
                skill._resertCdByKillCount = 2;
            });
        var (lion, victim) = (ring.AddSoldier("CMagicLion", skills: [skill], passives: [Bloodlust()]), ring.AddDummy());
        List<int> left = [];

        for (var round = 0; round < 4; round++)
        {
            lion.UseSkill_Unit(skill._sid, victim, -1, false, null);
            for (var kill = 0; kill < 2; kill++)
                left.Add(lion.With(killer => CreditKill(killer, victim, skill._sid)).Get_Unit_CD_Time_Cur(skill._sid));
        }

        // No steps run, so only kills can lower the cooldown. The second kill of a round sets it
        // to 0 in three rounds, and in the fourth it stays at 9000.
        Assert.Equal([9000, 0, 9000, 0, 9000, 0, 9000, 9000], left);
    }

    [Fact]
    public void Wolf_king_attack_follows_the_size_of_his_pack()
    {
        var strength = CreateResult(Result_ADD_Attribute_By_ChildSummon_Count)
            .With(result => (result._value_c, result._percent) = (20, 0.1f));
        var king = ring.AddSoldier("CWolfKing", passives: [PassiveSkill(strength)]);
        List<CUnit> wolves = [.. Enumerable.Range(0, 3).Select(_ => ring.AddDummy(camp: Camp.Self))];
        Dictionary<uint, CUnit> pack = [];

        king.Attributes.SetATK(305);
        wolves.ForEach(king.AddChildSummon);
        king.Attributes.SetATK(405);
        wolves[1..].ForEach(Kill);
        // The dead wolves are missing from the pack at once, while the bonus still counts them
        // until the next steps.
        king.GetChildSummonInfo(pack, 0f);

        Assert.Equal(wolves[..1], pack.Values);
        // Each wolf joined with 20 plus a tenth of 305, cut to 50, which makes 150. Each loss
        // takes 20 plus a tenth of the new attack 405, cut to 60, and one loss is handled per
        // step: 150, 90, 30, then no change.
        foreach (var bonus in (int[])[150, 90, 30, 30])
        {
            Assert.Equal(bonus, king.Attributes.GetAttackExt());
            ring.Steps(1);
        }
        king.ReSetData(); // the pack does not follow him into the next wave
        Assert.Equal(0, king.Attributes.GetAttackExt());
    }

    [Fact]
    public void Pack_skills_reach_neither_the_leader_nor_his_target()
    {
        var king = ring.AddSoldier("CPyroar");
        var wolf = ring.AddSoldier("CApes");
        var bystander = ring.AddSoldier("CApes");
        king.AddChildSummon(wolf);
        var boon = Help().With(entry => (entry.Scope, entry.Acount) = ((int)ScopeType.ChildSummon, 12));
        // Aimed once at the leader and once at a unit outside the pack, the boon reaches only the
        // wolf, once per cast.
        foreach (var aimedAt in (CUnit[])[king, bystander])
            king.Executor.Skill_Logic_IE(aimedAt, aimedAt.Position, boon, king);
        Assert.Equal((0, 2, 0), (king.FightInfo.Count, wolf.FightInfo.Count, bystander.FightInfo.Count));
    }

    [Fact]
    public void Cyclops_opens_with_his_throw_and_casts_passives_after_each_cooldown()
    {
        var opening = Skill(Entry(2)).With(skill =>
        {
            skill._sid = 30005100;
            skill._cdtype = (int)SkillsCDConfig.ALONE;
            skill.CD = 9000;
        });
        var timed = CreateResult(Result_Time_ADD_Attribute, Blast(1)).With(result => result._pskillCD = 0.5f);
        var cyclops = ring.AddSoldier("Cyclops", skills: [opening], passives: [PassiveSkill(timed)]);

        ring.Cast(cyclops, opening, ring.AddDummy());
        ring.Steps(60);

        // The passive waits for its first cooldown of 0.5 seconds before it casts, then repeats
        // every 26 steps.
        Assert.Equal([(0, 2), (26, 1), (52, 1)], ring.Timeline);
    }

    private static BattleSequenceSkillInfo_Pas Bloodlust() => PassiveSkill(CreateResult(Result_ADD_Attribute_By_Kill_Count)
        .With(result =>
        {
            result._struckDownCount = 2;
            result._maxLayers = 3;
            result._value_c = 100;
        }));
}
