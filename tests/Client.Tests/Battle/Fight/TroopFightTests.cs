/*
 * Tests casualties, morale, reports, pausing and skipping in battles that are advanced by hand.
 * xUnit builds a new instance for each test case, so the constructor starts a fresh fight with two
 * troops a side and Dispose ends it. The tests change troops or attributes directly, advance the
 * clock by steps or seconds, and read the troop, the report or the battle logic. Many results
 * appear only after a delay, so the order of advancing and asserting matters.
 */
using Engine;
using GameHost;
using Xunit;

/// <summary>Troops in a running battle, before the armies have met.</summary>
public sealed class TroopFightTests : IDisposable
{
    private readonly TestBattle battle = new("{ own = { [2] = 101, [3] = 101 }, enemy = { [2] = 101, [3] = 101 }, seconds = 0 }");
    /// <summary>
    /// First troop of each camp; the second one keeps the battle going when this one is killed.
    /// </summary>
    private readonly CTroop own;
    private readonly CTroop enemy;

    public TroopFightTests()
    {
        // The delays have to be set before Fight. They far exceed the time a test plays, so the
        // numbers come from the test's own calls and not from armies striking each other.
        var monsters = BattleResourcesManager.Instance.mCurNpcGroupInfo!;
        (monsters.selfDelayAI, monsters.enemyDelayAI) = (999f, 999f);
        battle.Fight();
        (own, enemy) = (battle.Troops(Camp.Self)[0], battle.Troops(Camp.Enemy)[0]);
    }

    private BattlefieldReports Report => battle.Logic.m_BattlefieldReports;

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Casualties_are_counted_once_and_removed_after_their_delays()
    {
        var left = -1f;
        BattleEventsLister.Instance.RegisterEventsCallback(BattleEventsEnum.ETroopDead, (float troops) => left = troops);
        var soldiers = enemy.UnitsMap.Count;
        enemy.SetDead();
        battle.Steps(1);
        Assert.Equal((true, 0), (enemy.IsAllDie, Report.GetBe_Killed_Num(CampIds.Enemy)));
        // Stops one step short of the removal: the deaths are in the report by now, but the units
        // are still in the map.
        battle.Steps(1 + Time.StepsFor(2f) - 1);
        Assert.Equal((soldiers, soldiers, soldiers),
            (enemy.UnitsMap.Count, Report.GetBe_Killed_Num(CampIds.Enemy), Report.GetKilled_Troop(enemy.Tid)));
        battle.Steps(1);
        Assert.Equal((0, false), (enemy.UnitsMap.Count, enemy.WipeOut));
        battle.Steps(1);
        // WipeOut and the event follow one step after the map is emptied. The event passes the
        // number of troops left, here 1 of 2.
        Assert.Equal((true, 1f), (enemy.WipeOut, left));
        // The steps so far are 1 + StepsFor(2f) + 1 + 1. At 20 ms a step, two seconds are 100
        // steps, so the troop lived 103 steps or 2060 ms.
        Assert.Equal(103 * 20, Report.GetLifeTime_Troop(enemy.Tid));

        battle.Steps(2 + Time.StepsFor(2f) - 1);
        Assert.Same(enemy, battle.Director.FindTroop(enemy.Tid));
        battle.Steps(1);
        Assert.Null(battle.Director.FindTroop(enemy.Tid));
        Assert.Equal(3 * soldiers, battle.Logic.GetBattleUnitMap().Count);
    }

    [Fact]
    public void Troop_kills_are_credited_despite_a_sacrificed_last_unit()
    {
        CUnit? reported = null;
        BattleEventsLister.Instance.RegisterEventsCallback(BattleEventsEnum.EKillTroop, (CUnit victor) => reported = victor);
        var (victor, victims) = (own.UnitsMap.Values.First(), enemy.UnitsMap.Values.ToArray());
        // The last victim is marked as sacrificed and gets no killer, so the credit has to come
        // from the others.
        victims[^1].Attributes.SetSacrifice(true);
        foreach (var victim in victims[..^1])
            victim.Attributes.UpdateFoeUnit(victor.uID, victor.tID, 0, CampIds.Self, 0);
        enemy.SetDead();
        battle.Seconds(2.1f);
        Assert.Same(victor, reported);
    }

    [Fact]
    public void Losing_a_health_bonus_neither_kills_nor_revives()
    {
        var (weak, dead) = (own.UnitsMap.Values.First(), own.UnitsMap.Values.Last());
        (weak.CurHp, dead.CurHp) = (30, 0);
        // 30 - 100 would be below zero, so the weak soldier is held at 1, while the one at 0 stays
        // dead.
        foreach (var soldier in (CUnit[])[weak, dead])
            soldier.Attributes.SetHpOffset(-100);
        Assert.Equal((1, true), (weak.CurHp, dead.UnitIsDead()));
    }

    [Fact]
    public void Morale_depends_on_leaders_skills_and_time()
    {
        var (leader, key) = (own.UnitsMap.Values.Single(unit => unit.m_AttributeManager.GetLeader() > 0), new StatusEffectKey(1, 2, 3));
        own.m_Morale = 10;
        own.m_Morale_Update = 15;
        enemy.m_Morale = -20;
        enemy.m_Morale_Update = -15;
        leader.m_Foe_Unit._tid = enemy.Tid;
        // Own morale goes from 10 to 9, and that of the troop in the leader's foe record from -20
        // to -19. With the updates added these are 24 and -34, which the soldiers feel as 20 and
        // -20, the limits.
        own.UpdateMorale(leader);
        Assert.Equal((9, 20, -19, -20), (own.m_Morale, Felt(own), enemy.m_Morale, Felt(enemy)));

        // Three of twenty-five soldiers must report a skill. Then it applies once, until the reports have expired.
        own.m_Morale_Update = 0;
        Assert.Equal([9, 9, 12, 12, 12, 12], Enumerable.Range(0, 6).Select(_ => Reported()).ToList());
        // The reports expire within this time, so counting starts again and the third report adds
        // 3 once more.
        battle.Seconds(1.1f);
        own.m_Morale = 9;
        Assert.Equal([9, 9, 12], Enumerable.Range(0, 3).Select(_ => Reported()).ToList());

        // At 60 seconds morale goes from 12 to 24 but is felt as 20. The extra second below shows
        // that this does not repeat on the following steps.
        battle.StepUntil(() => own.m_Morale != 12, seconds: 61f);
        Assert.Equal((24, 20, 60), (own.m_Morale, Felt(own), (int)Report.GetTotalTime()));
        battle.Seconds(1f);
        Assert.Equal(24, own.m_Morale);

        // Reports a gain and then an equal loss under one key. The expected 12 shows that the loss
        // does not cancel the gain.
        int Reported()
        {
            own.UpdateMoraleValue(key, 3, reset: 0, type: 0);
            own.UpdateMoraleValue(key, -3, reset: 1, type: 0);
            return own.m_Morale;
        }
    }

    /// <summary>
    /// The rows cover a steady rise, changes of sign with a repeated value, and a return to 0,
    /// which must leave no trace of the 5 before.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2, 3, 4, 5, 6 }, 6)]
    [InlineData(new[] { 5, -3, -20, 2, 2, -4 }, -4)]
    [InlineData(new[] { 5, 0 }, 0)]
    public void Only_the_latest_morale_change_applies(int[] course, int last)
    {
        var (soldier, attributes) = (own.UnitsMap.Values.First(), own.UnitsMap.Values.First().m_AttributeManager);
        battle.Steps(10); // passive skills have raised the attack by then
        var before = attributes.GetAttackExt();
        foreach (var morale in course)
        {
            own.UpdateMorale(morale, 20, 0, false);
            battle.Steps(2);
        }
        // Each point is worth 2 percent of attack and 1 percent of speed: morale 6 gives 12
        // percent more attack and a speed factor of 1.06.
        Assert.Equal(before + attributes.GetATK() * last / 50, attributes.GetAttackExt());
        Assert.Equal(soldier.m_Speed * (1f + last / 100f), soldier.m_Speed_Update, 1e-3f);
    }

    [Fact]
    public void Battle_report_counts_lost_health_and_cast_skills()
    {
        var (sender, receiver) = (own.UnitsMap.Values.First(), enemy.UnitsMap.Values.First());
        // The receiver has 120 health to lose, so a blow of 500 counts as -120 for both sides of
        // the report.
        receiver.m_AttributeManager.SetCurHp(120);
        receiver.m_AttributeManager.ChangeHp(-500, (Harm_Type)2, sender);
        int[] totals =
        [
            Report.GetHarmValue(CampIds.Self), Report.GetHarmValue_Troop(own.Tid), Report.GetDefansValue(CampIds.Enemy),
            Report.GetDefansValue_Troop(enemy.Tid), Report.GetHarmValue(3),
        ];
        Assert.Equal([-120, -120, -120, -120, 0], totals);

        var sid = sender.BattleUnitInfo._skillTreeDic![1];
        Report.UpdateUseSkillIdCount(sid, CampIds.Self);
        Report.UpdateSkillInfo_Camp(sid, -10, 0, sender, null);
        Report.UpdateSkillInfo_Camp(sid, -5, 3, sender, null);
        Report.UpdateUseSkillIdCount(sid, CampIds.Self);
        // The passive skill must not get an entry, which Assert.Single checks. The active one adds
        // up to -10 - 5 = -15 harm, with two casts but a use count of 1.
        Report.UpdateSkillInfo_Camp(sender.BattleUnitInfo._passivitySkillTreeDic!.Values.First(), -5, 0, sender, null);
        var skill = Assert.Single(Report.GetStatisticalCasualties_Skill(CampIds.Self)!.Values);
        Assert.Equal((own.Tid, -15, 3, 1, 2), (skill._tid, skill._harmValue, skill._cureValue, skill._useCount, skill._useSkillCount));

        enemy.SetDead();
        // Five seconds outlast both removal delays, so Single finds the enemy's other troop.
        battle.Seconds(5f);
        battle.Troops(Camp.Enemy).Single().SetDead();
        Assert.Equal(Camp.Self, battle.FightToEnd(1f));
        Assert.Null(Report.GetStatisticalCasualties(CampIds.Enemy));
        // The enemy's casualty list is null right after the end and is there a moment later. The
        // troop removed earlier has no soldier list in it, the one that fell last has.
        battle.Seconds(0.2f);
        Assert.Equal([(true, false), (true, true)],
            Report.GetStatisticalCasualties(CampIds.Enemy)!.Select(t => (t._destruction, t.soldierList is not null)));
        Assert.All(Report.GetStatisticalCasualties(CampIds.Self)!,
            troop => Assert.Equal((false, 25), (troop._destruction, troop.soldierList!.Count)));
        Assert.Matches(@"^\d+,1 [0-9a-f]{32}$", $"{Report.GetResultItems()} {Report.GetResultPwdStr()}");
    }

    [Fact]
    public void Pausing_stops_the_clock_and_restores_the_chosen_speed()
    {
        var fight = battle.Logic;
        fight.SetTimeScale(2f);
        fight.SetSkip(true);
        Assert.Equal(20f, Time.Scale);
        fight.SetPause(true);
        Game.Current.Frame(0.1);
        Assert.Equal(0f, fight.CurBattleTime);
        fight.SetPause(false);
        // Resuming goes back to the chosen factor 2, not to the 20 of skipping, though the skip
        // flag stays set.
        Assert.Equal((2f, true), (Time.Scale, fight.GetSkip()));

        fight.SetPause(true);
        battle.Restart();
        Assert.Equal((1f, false), (Time.Scale, battle.Logic.GetSkip()));
    }

    [Fact]
    public void Last_survivors_of_a_skipped_fight_appear_in_report_and_scene()
    {
        var (last, fallen) = (own.UnitsMap.Values.First(), own.UnitsMap.Values.Skip(1));
        battle.Logic.SetSkip(true);
        foreach (var soldier in fallen)
            soldier.m_AttributeManager.SetHp(-500, soldier.MaxHp);
        battle.Troops(Camp.Enemy).ForEach(troop => troop.SetDead());
        Assert.False(IsSeen(last));

        battle.FightToEnd();
        battle.Seconds(0.2f);

        var troop = Report.GetStatisticalCasualties(CampIds.Self)![0];
        // The ratios add up to 1 because one soldier is left at full health and the fallen add
        // nothing.
        Assert.Equal((false, 1f), (troop._destruction, troop.soldierList!.Sum(soldier => soldier._ratio)));
        Assert.Equal([last], own.UnitsMap.Values.Where(IsSeen));

        static bool IsSeen(CUnit soldier) => soldier.Owner.Get<ModelRenderer>()!.Enabled;
    }

    [Fact]
    public void Power_and_level_advantages_offset_each_other()
    {
        var config = InstanceManager.Config;
        var fight = battle.Logic;
        var id = BattleResourcesManager.Instance.DespicableId;
        config.AddLvDespicableConfig(id, 1, new DespicableData { differenceMaxValue = 5, damageAddition = -3f, damageReduction = 1f });
        // A level difference of 5 falls into this tier, not the first; the maximum of -1 does not
        // exclude it.
        config.AddLvDespicableConfig(id, 2,
            new DespicableData { differenceMinValue = 5, differenceMaxValue = -1, damageAddition = 10f, damageReduction = 10f });
        config.AddPowerDespicableConfig(id, 1,
            new DespicableData { differenceMinValue = 80, differenceMaxValue = 81, damageAddition = 4f, damageReduction = 15f });
        fight.UpdateDespicable(7, 7, 1);
        Assert.Equal(new() { [2] = new(0f, 1f) }, fight.CorpsDespicableData);
        fight.UpdateDespicable(25, 30, 1);
        fight.UpdateDespicable(10000, 8000, 2);
        // Level 30 against 25 gives side 2 the values 10 and 10; power 8000 is 80 percent of 10000
        // and gives side 1 the values 4 and 15. Each reduction is lessened by the other side's
        // addition: 15 - 10 = 5 and 10 - 4 = 6.
        Assert.Equal(new() { [1] = new(0f, 5f), [2] = new(0f, 6f) }, fight.CorpsDespicableData);
        Assert.Empty(fight.WeaponDespicableData);
    }

    /// <summary>
    /// Reads the morale after the limits are applied, from the first unit, so the troop must still
    /// have one.
    /// </summary>
    private static int Felt(CTroop troop) => troop.UnitsMap.Values.First().m_AttributeManager.GetMorale();
}
