/*
 * Tests the commander's skills: their timing, targets, cooldowns, energy, combos and automatic
 * use. Skill builds a made-up skill, Give registers it and hands it to the commander, and Cast
 * fires it at the goal. Dummies in the ring record what hits them, and the tests read that record
 * as targets, marks or steps. A step lasts 0.02 s, so 50 steps make one second. Cast empties the
 * record first, so hits from before the latest cast are gone.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class CommanderTests : IDisposable
{
    private const int Sword = 99_000_001, Bow = 99_000_002, Extension = 99_000_003, Hero = 79_000_001, Combo = 89_000_001;

    private readonly UnitTestBattle ring = new();
    private readonly CHero commander;
    private readonly SceneObject goal;

    public CommanderTests()
    {
        commander = ring.Battle.Logic.GetHeroScript(CampIds.Self)!;
        goal = ring.Battle.Logic.GetGoal(CampIds.Self)!;
        // Empties the commander, so that a test finds just the skills it gives him itself.
        commander.ClearData();
    }

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Weapon_skills_hit_on_time_with_their_extension_and_cool_down()
    {
        ring.AddDummy();
        ring.Register(Skill(Extension, UnitTestBattle.Blast(3)));
        var skill = Skill(Sword, UnitTestBattle.Blast(1), UnitTestBattle.Blast(2).With(entry => entry._sDelay_hithand = 0.1f));
        skill.CD = 2500;
        skill._delay_logic = 0.1f;
        skill._intervalTime = 0.4f;
        skill._battleSkillInfoExtVec = [Extension];
        Give(skill);
        Assert.Equal([Sword], commander.MainSkillTree);
        // A newly given skill starts on cooldown, so the first cast is refused.
        Assert.False(Cast(Sword));

        // The CD of 2500 runs for 2000 ms: 100 steps of 20 ms until the skill is ready, and after
        // the cast a quarter of 2000 is taken off, which leaves 1500. The increase given while the
        // skill was ready does not show in that sum.
        Assert.Equal(100, ring.FirstStepWhere(() => commander.IsReady(Sword)));
        commander.ReplenishEnergy(Sword, 0.5f, 0f);
        Assert.True(Cast(Sword));
        commander.ReplenishEnergy(Sword, -0.25f, 0f);
        Assert.Equal(1500, commander.Get_Hero_CD_Time_Cur(Sword));
        ring.Steps(40);
        // The extension strikes at once. The first entry waits 0.1 s, 5 steps, and lands at step
        // 6. The second waits 0.1 + 0.4 + 0.1 s, 30 steps, and lands at step 32; the surplus is a
        // step or so for the waits themselves.
        Assert.Equal([(0, 3), (6, 1), (32, 2)], ring.Timeline);

        ring.Battle.ExpectsErrors = true;
        // Bow was not registered, so adding it fails and reports one error, which the battle has
        // to be told to expect.
        Assert.False(commander.AddOneSkill_Hero(Bow, 1, false));
        Assert.Single(ring.Battle.TakeErrors());
    }

    [Fact]
    public void Areas_count_living_units_of_both_sides_and_chains_grow_per_link()
    {
        CUnit[] row =
        [
            ring.AddDummy(z: 1f), ring.AddDummy(z: 2f, camp: Camp.Self), ring.AddDummy(z: 3f), ring.AddDummy(z: 4f),
            ring.AddDummy(z: 5f),
        ];
        row[0].CurHp = 0;
        Give(Skill(Sword, UnitTestBattle.Blast(1).With(entry => entry.Acount = 3)));
        Cast(Sword);
        // The blast has three places. The dead dummy at 1 takes none, while the friend at 2 takes
        // one without being hit, so 3 and 4 are struck and 5 is left out.
        Assert.Equal([row[2], row[3]], ring.Hits.Select(hit => hit.Target));

        ring.Steps(2);
        var chain = UnitTestBattle.Entry(100, Trajectory.Link)
            .With(entry =>
            {
                entry.Acount = 5;
                entry._radius = 6f;
                entry._sTarget = (int)STarget.Other;
            });
        Give(Skill(Bow, chain).With(skill => skill._linkChange = 0.5f));
        Cast(Bow);
        // Each link adds half of the first value: 100, 150, 200. Compounding would give 225 for
        // the third. Five targets are allowed, but the chain ends when the three living enemies
        // have been hit once.
        Assert.Equal([(100, row[2]), (150, row[3]), (200, row[4])], ring.Hits.Select(hit => (hit.Mark, hit.Target)));
    }

    [Fact]
    public void Casts_keep_their_own_target_troops()
    {
        const int OwnWeakest = 7;
        var late = UnitTestBattle.Blast(1)
            .With(entry =>
            {
                entry._sid = Sword;
                entry.Scope = (int)ScopeType.Team;
                entry._sDelay_hithand = 0.5f;
            });
        Give(Skill(Sword, late));
        Give(Skill(Bow).With(skill => (skill._selectType, skill._destinationType) = ((int)SelectType.Auto, OwnWeakest)));
        ring.AddDummy(camp: Camp.Self);

        // Bow picks a troop of the own camp while Sword's blast is still waiting its 0.5 s. If
        // casts shared one target list, the blast would strike that troop. The 30 steps, 0.6 s,
        // outlast the delay, so an empty record means more than a late hit.
        Assert.True(Cast(Sword) && Cast(Bow));
        ring.Steps(30);

        Assert.Empty(ring.Hits);
    }

    [Fact]
    public void Scripts_can_deliver_commander_effects_and_query_the_sender()
    {
        var struck = ring.AddSoldier(nameof(RecordingUnit));
        Give(Skill(Sword, UnitTestBattle.Blast(1).With(entry => entry._nocuity = (int)Nocuity.Both)));
        // Lua's colon already passes the hero as receiver, so the hero inside the brackets is a
        // real argument, the sender. Both calls deliver an effect to the soldier, hence the two
        // entries counted below. The commander is no unit, so the analysis gives nil for the unit
        // and names him as sender.
        ring.Battle.Run($$"""
            local fight = BattleScreens.Fight()
            local hero, soldier = fight:GetHeroScript(1), fight:FindUnit_By_ID({{struck.uID}})
            local effect = hero._skillsMap[{{Sword}}]._battleSkillInfoVec[0]
            hero:Logic_IE(hero, soldier.Position, soldier.Owner.Rotation, false, effect, 0)
            hero:UseSkill_Projectile_Callback(hero, effect, soldier, soldier.Position, 0)
            local unit, sender = soldier:AnalyzeFightInfo(nil, nil, nil, soldier:FightInfoAt(1))
            assert(unit == nil and sender == hero and soldier:IsUniqueSkill(1234100))
            assert(soldier:SetMaterial(soldier.m_modeName, nil, nil, fight.Frozen).Active)
            """);
        Assert.Equal(2, struck.FightInfo.Count);
    }

    [Fact]
    public void Cooldown_reductions_shorten_other_weapons_by_whole_seconds()
    {
        var cut = UnitTestBattle.Entry(0, Trajectory.WeaponSkill)
            .With(entry => entry._sattributeData = [new() { _percent = 3.9f, _conditionSid = Sword }]);
        Give(Skill(Sword, cut).With(skill => skill.CD = 10_000));
        Give(Skill(Bow).With(skill => skill.CD = 10_000));
        // Only Sword is made ready. Bow stays on its starting cooldown, and that is what the cut
        // shortens.
        commander.ClearArtifactSkillCD(Sword);

        Cast(Sword);

        // The cut of 3.9 loses its fraction: 10 000 - 3 * 1000 = 7000. The weapon that was cast
        // keeps its full cooldown.
        Assert.Equal((10_000, 7000), (commander.Get_Hero_CD_Time_Cur(Sword), commander.Get_Hero_CD_Time_Cur(Bow)));
    }

    [Fact]
    public void Hero_energy_charges_by_time_and_losses_and_casts_get_more_expensive()
    {
        var (director, rules) = (ring.Battle.Director, InstanceManager.Config.GetGodSkillsChargedData(0));
        rules.mEnergyMax = 100;
        rules.mEnergyGrow = 100;
        rules.mMaxChargedCount = 2;
        rules.mTimeCharged = 10;
        rules.mSelfLoseHpCharged = 2;
        rules.mEnemyLoseHpCharged = 5;
        rules.mSelfTroopDeadCharged = 200;
        rules.mEnemyTroopDeadCharged = 4;
        var soldier = ring.AddDummy();
        Give(Skill(Hero, UnitTestBattle.Blast(1)));
        commander.ResetData(isRestart: true);
        director.TroopTotalHp = 100_000;

        // One second at 10 per second fills 10 of 100 energy.
        ring.Steps(50);
        // The loss is 3 percent of the total of 100 000, and each percent brings 2 energy: 0.06.
        // The two calls after it, damage by the hero skill itself and a gain in health, bring
        // nothing.
        commander.DamageCallback(1, -3000, CampIds.Self, soldier, null);
        commander.DamageCallback(Hero, -3000, CampIds.Self, null, commander);
        commander.DamageCallback(1, 3000, CampIds.Self, soldier, null);
        commander.TroopDeadEvent(CampIds.Enemy, 0);
        Assert.Equal(0.1f + 0.06f + 0.04f, commander.GetEnergyProgress(), 0.001f);
        Assert.False(commander.UseGodSkill_Hero(Hero, goal));

        // Each own troop lost brings 200 energy. The first cast needs 100 and the second 100 more
        // than that, so one loss pays for either; the third is refused, with mMaxChargedCount at
        // 2.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => ChargeAndCast()));
        Assert.Equal((2, false), (ring.Hits.Count, commander.GetIsCanUseGodSkill()));

        commander.ResetData(isRestart: true);
        commander.TroopDeadEvent(CampIds.Enemy, 0);
        // The same 4 points are again 4 of 100, so the reset has also taken back the price raised
        // by the casts.
        Assert.Equal(0.04f, commander.GetEnergyProgress());

        // With a maximum of 0 the skill is refused, and not free at any time.
        rules.mEnergyMax = 0;
        commander.ResetData(isRestart: true);
        Assert.False(ChargeAndCast());

        bool ChargeAndCast()
        {
            commander.TroopDeadEvent(CampIds.Self, 0);
            return commander.UseGodSkill_Hero(Hero, goal);
        }
    }

    [Fact]
    public void Combos_need_the_right_order_and_timing_and_are_queued()
    {
        var far = ring.AddDummy(x: 20f);
        ring.Register(Skill(Combo, UnitTestBattle.Blast(9)).With(skill => skill._destinationType = 57));
        InstanceManager.Config.AddBaseWeaponComboInfo(
            new BaseWeaponComboInfo { id = 99, comboskill = Combo, times = 3, skill1 = Sword, list1 = 1, skill2 = Bow, list2 = 2 });
        Give(Skill(Sword));
        Give(Skill(Bow));
        commander.UpdateSkillLinkTree_Hero();

        // Sword must be followed by Bow within 3 s. Here Bow comes 0.1 s too late, and the Sword
        // after it opens a new sequence that has no Bow yet.
        Cast(Sword);
        ring.Battle.Seconds(3.1f);
        foreach (var sid in (int[])[Bow, Sword])
            Cast(sid, far.Position);
        ring.Battle.Seconds(2f);
        Assert.Empty(ring.Hits);

        // The last Sword is 2 s old, still within the limit, so this Bow completes a first combo.
        // The next two casts complete a second one in the same step. The second has to wait its
        // turn and lands about half a second after the first.
        Cast(Bow, far.Position);
        Cast(Sword);
        Cast(Bow, far.Position);
        ring.Battle.Seconds(2f);
        Assert.Equal([9, 9], ring.Marks);
        Assert.InRange(ring.Hits[1].Step - ring.Hits[0].Step, 26, 28);
    }

    [Fact]
    public void Combos_use_the_lowest_star_of_their_camps_weapons()
    {
        ring.Register(Skill(Combo));
        InstanceManager.Config.AddBaseWeaponComboInfo(
            new BaseWeaponComboInfo { id = 99, comboskill = Combo, skill1 = Sword, skill2 = Bow });
        var armoury = Facade.GetManager<WeaponDataManager>(ManagerName.WeaponDataManager)!.getListWeaponData();
        var enemy = ring.Battle.Logic.GetHeroScript(CampIds.Enemy)!;
        // The own stars come from the armoury, the enemy's from the packed level. The lower of
        // each pair counts: 5 of 7 and 5, 2 of 3 and 2.
        foreach (var (sid, ownStar, enemyStar) in new[] { (Sword, 7, 3), (Bow, 5, 2) })
        {
            armoury.Add(new WeaponData { SkillId = sid, Star = ownStar });
            Give(Skill(sid));
            enemy.AddOneSkill_Hero(sid, SkillUpgradeLevels.Pack(1, 0, enemyStar), false);
        }
        commander.UpdateSkillLinkTree_Hero();
        enemy.UpdateSkillLinkTree_Hero();
        Assert.Equal((5, 2), (commander.LinkSkillsDic[Combo].EvolutionLev.v, enemy.LinkSkillsDic[Combo].EvolutionLev.v));
    }

    [Fact]
    public void Auto_casting_uses_one_skill_per_second_and_skips_those_without_a_target()
    {
        ring.AddDummy();
        const int NoTroopLeft = 6, Middle = 50;
        // With the other enemy soldiers invincible, code 6 finds nobody to aim at, so Extension is
        // passed over and its mark 3 stays out of the timeline.
        foreach (var troop in ring.Battle.Troops(Camp.Enemy))
            foreach (var soldier in troop.UnitsMap.Values.Where(soldier => soldier is not RecordingDummy))
                soldier.m_Invincible = true;
        Give(Skill(Extension, UnitTestBattle.Blast(3)).With(skill => skill._skills_auto_location = NoTroopLeft));
        Give(Skill(Sword, UnitTestBattle.Blast(1)).With(skill => (skill.CD, skill._skills_auto_location) = (9000, Middle)));
        // Bow names its target by the ordinary destination fields and Sword by the automatic one,
        // so both ways are covered.
        Give(Skill(Bow, UnitTestBattle.Blast(2)).With(skill =>
        {
            skill.CD = 9000;
            skill._selectType = 1;
            skill._destinationType = Middle;
        }));
        commander.ClearArtifactSkillCD(Sword);
        commander.ClearArtifactSkillCD(Bow);
        // Both weapons are ready, but nothing is cast until automatic use is switched on.
        ring.Battle.Seconds(2f);
        Assert.Empty(ring.Hits);

        ring.ClearHits();
        ring.Battle.Logic.SetAutoSkill(true);
        ring.Battle.Seconds(4f);

        // One cast comes a second after the other. The CD of 9000 keeps either weapon from a
        // second cast within the 4 seconds.
        Assert.Equal([(51, 1), (102, 2)], ring.Timeline);
    }

    [Fact]
    public void Delayed_skills_that_are_no_longer_ready_are_not_announced()
    {
        var announced = new List<object?>();
        ring.AddDummy();
        foreach (var sid in (int[])[Sword, Bow])
        {
            Give(Skill(sid, UnitTestBattle.Blast(1)).With(skill => (skill.CD, skill._skills_auto_location) = (9000, 50)));
            commander.ClearArtifactSkillCD(sid);
        }
        Zaro.Event.registerOut("onWindEventToLua", new EventListener(announced), nameof(EventListener.OnEvent));

        ring.Battle.Logic.SetAutoSkill(true);
        ring.Battle.StepUntil(() => announced.Count > 0, seconds: 3f);
        // Whichever weapon was announced first, both go back on cooldown, so the one still waiting
        // has to be dropped without a word.
        commander.ReSetSkillCD(Bow);
        commander.ReSetSkillCD(Sword);
        ring.Battle.Seconds(3f);

        Assert.Single(announced);
    }

    private static BattleSequenceSkillInfo Skill(int sid, params BattleSkillInfo[] entries) =>
        UnitTestBattle.Skill(entries).With(skill => (skill._sid, skill._cdtype) = (sid, (int)SkillsCDConfig.ALONE));

    /// <summary>
    /// Registration comes first, because the commander refuses a skill he cannot look up.
    /// </summary>
    private void Give(BattleSequenceSkillInfo skill) => Assert.True(commander.AddOneSkill_Hero(ring.Register(skill), 1, false));

    /// <summary>
    /// The goal is moved before the cast because skills without an aim of their own strike there;
    /// by default that is the middle of the field.
    /// </summary>
    private bool Cast(int sid, Vector3 point = default)
    {
        ring.ClearHits();
        goal.Position = point;
        return commander.UseSkill_Hero(sid, goal);
    }

    private sealed class EventListener(List<object?> announced)
    {
        public void OnEvent(string name, object? value)
        {
            // The same event carries other messages too, so they are filtered by name.
            if (name == "SHOW_SKILL_TEXT")
                announced.Add(value);
        }
    }
}
