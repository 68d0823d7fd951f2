/*
 * Checks what effects written as script do to health, attributes, cooldowns and position, and that
 * timed ones give back what they took. Typically a test takes fresh soldiers from an
 * EffectTestBattle, applies effects to them on behalf of its sender, lets the battle run, and
 * compares the outcome with expected numbers. Two tests run the whole Lasting table, so a new row
 * is checked both alone and overlapping with itself. The expected amounts fit a base attack of
 * 100, a health of 1000 and a speed of 5, and would change with them.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class AttributeEffectTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    /// <summary>
    /// Effects of one second each, with the attributes that they change while active, and those that may stay changed.
    /// </summary>
    private static readonly (string Effect, string Changes, string Leaves)[] Lasting =
    [
        ("Strengthen(S.ATK, 15, 1)", "AtkExt", ""),
        ("Buff(S.DEF, 1, { offset = 7 })", "DefUpdate", ""),
        ("Buff(S.MDEF, 1, { offset = 7 })", "MDefUpdate", ""),
        ("Weaken(S.MP, 30, 1)", "CurMp", ""),
        ("Strengthen(S.MaxHpChange, 33, 1)", "CurHp MaxHp", ""),
        ("Weaken(S.MaxHpChange, 100, 1)", "CurHp MaxHp", ""),
        ("Slow(30, 1)", "m_Speed_Update", ""),
        ("SpeedUpAttacks(50, 1, 3)", "interval m_atk_speed_ext", ""),
        ("With({ offset = 5 }, RaiseHitChance(15, 1))", "HitRate HitRateMod", ""),
        ("Buff(S.CritValue, 1, { percent = 15, offset = 3 })", "CritValue m_critValue_Mod", ""),
        ("Strengthen(S.CritHarm, 15, 1)", "m_critHarm", ""),
        ("RaiseCriticalHarm(15, 1)", "m_critHarmExt", ""),
        ("AlwaysCritical(1)", "m_Crit_Common_Satisfy", ""),
        ("BreakArmour(50, 1)", "ArmorBreakValue m_ArmorBreakValueAddition", ""),
        ("StealLife(10, 1)", "mPhySuckBloodPercent", ""),
        ("StealLife(10, 1, B.SBuffType_Bleed)", "mPSBPercentForBufFTypeDic", ""),
        ("RaiseAttackHarm(10101000, 20, 1)", "common", ""),
        ("IncreaseHarmFromSkill(5, 20, 1)", "mSkillDamageOffsetDic", ""),
        ("ExtendEffects(S.Faint, 20, 1)", "mATKAttributeModifyTimeDic", ""),
        ("DeliverBeforeCast(5, 1)", "m_UidExtTypeBeforesAttributeDic", ""),
        ("Stun(1)", "m_dizziness", ""),
        ("Petrify(1)", "m_dizziness", ""),
        ("Freeze(1)", "m_dizziness", ""),
        ("Frighten(1)", "m_fear", ""),
        ("Bind(1)", "m_binding", ""),
        ("Silence(1)", "m_forbidden_magic", ""),
        ("Blind(1)", "m_blind", ""),
        ("BlindWhileAffected(B.SBuffType_Burn, 1)", "mBlindnessForBuffTypeDic", ""),
        ("Taunt(1)", "m_TauntInfo", ""),
        ("Charm(1)", "m_CharmStatus", ""),
        ("Hide(1), HideBar(1)", "m_UnitHide", ""),
        ("Cooperate(1)", "m_Cooperate", ""),
        ("Invincible(1)", "m_Invincible", ""),
        ("Assaulting(50, 1)", "m_Speed_Update m_assault", ""),
        ("Raiding(50, 1)", "m_Speed_Update m_raid", ""),
        ("Ghosting(50, 1)", "m_Speed_Update m_ghost", ""),
        ("With({ percent2 = -30 }, Charging(50, 1))", "m_Discount_harm_Struct_Info m_Speed_Update m_SudenStrike", ""),
        ("Buff(S.Jump, 1, { offset = 1 })", "m_jump", "m_jump"),
        ("Pull(1, 1)", "m_acceleratedDir m_acceleratedSpeed m_attract", ""),
        ("Levitate { slow = 0.2, seconds = 1, stacks = 4, harm = 9, aloft = 1, fall = 9 }", "m_Speed_Update m_levitateStruct_Info", ""),
        ("ShieldByHealth(10, 1)", "mShieldDataDic", ""),
        ("CheatDeath(2, 1)", "m_deadly_Info", ""),
        ("Parry(1)", "m_Parry_Info", ""),
        ("With({ offset = 9 }, Parry(1))", "m_Parry_Info", "m_Parry_Info"),
        ("Gild(30, 1), Stacking(0, IncreaseHarmTaken(10, 1))", "m_Discount_harm_Struct_Info", ""),
        ("ReduceFrontalHarm(30, 1)", "m_Discount_harm_Struct_Info", ""),
        ("ReduceHarmFrom(1, 9, 1), ReduceHarmFrom(2, 9, 1)", "DiscountHarmAggressivity DiscountHarmDefensive", ""),
        ("ReduceHarmFrom(3, 9, 1), ReduceHarmFrom(4, 9, 1), ReduceHarmFrom(5, 9, 1)",
            "DiscountHarmMagic DiscountHarmShoot DiscountHarmSurprise", ""),
        ("DodgeMelee(50, 1)", "m_dodge_With_Near_Distance_Warrion", ""),
        ("With({ offset = 250 }, DodgeRanged(0, 1))", "m_dodge_With_Long_Distance_Warrion_Mod", ""),
        ("ReduceWeaponHarm(20, 1), ReduceWeaponHealing(20, 1)", "ArtifactResistanceCurePercent ArtifactResistanceHarmPercent", ""),
        ("IncreaseHealing(35, 1)", "CureProCorrect", ""),
        ("ReduceHealing(35, 1)", "CureProCorrect", ""),
        ("Damn(1), Damn(1), Damn(1)", "m_DamnationBuff", ""),
        ("CountTigerHit(1), CountDwarfHit(1)", "m_DwarfHarmCount m_TigersHarmCountBuff", ""),
        ("Hex(10, 1), Hex(10, 1), With({ conditionLayers = 3 }, Hex(10, 1))", "m_CurseBuff m_Discount_harm_Struct_Info observers", ""),
        ("Stacking(2, Sting(1)), Stacking(2, Sting(1))", "observers", ""),
        ("FanFlames(7, 2, 3, 1)", "m_Strengthen_Flame", ""),
        ("Feed(20, 1)", "m_Feed_Info", ""),
        ("Kindle(3, 1)", "m_Burn_Info", "m_Burn_Info"),
        ("Drink(3, 1)", "m_TipsyBuff m_skillFrequency", "m_TipsyBuff"),
        ("Focus(1, 20, 1), Focus(2, 5, 1)", "m_FocusBuff m_Probability_Buff", "m_FocusBuff"),
        ("Buff(S.Soul_Reap, 1, { percent2 = 10, offset = 5 })", "AtkExt SoulJudge", "AtkExt SoulJudge"),
        ("GrantAttack(10), GrantAttack(10), GrantHitChance(20), RevokeGrants()", "", ""),
        ("Mark(7, 1), Buff(240, 1), ShowRage(1)", "", ""),
    ];

    /// <summary>
    /// xUnit creates the class anew for each test case, so a case works on its own EffectTestBattle
    /// over the one SharedBattle of the class, and Dispose ends it after the case.
    /// </summary>
    private readonly EffectTestBattle ground = new(battle);

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// The rows are compared as exact text, so the names in a row must stand in the order in which
    /// Changes lists them, with one space between.
    /// </summary>
    [Fact]
    public void Lasting_effects_change_their_attributes_and_restore_them()
    {
        var soldiers = Lasting.Select(_ => ground.TakeFreshSoldier()).ToList();
        var before = soldiers.Select(EffectTestBattle.RecordOf).ToList();
        // ToList applies the effects now, so that they are seen while active. Left lazy, the query
        // would apply them only after the waiting time.
        var during = Lasting.Select((row, i) => EffectTestBattle.Changes(before[i], ground.Apply(soldiers[i], row.Effect))).ToList();
        ground.Battle.Seconds(1.1f);
        soldiers.ForEach(EffectTestBattle.ProcessHits);

        // This query is lazy and runs when it is compared, after the wait of 1.1 s, so its last
        // column shows what is still changed once the effects of one second are over. Here a row
        // must leave exactly the names in Leaves, no fewer.
        var found = Lasting.Select((row, i) => (row.Effect, during[i], EffectTestBattle.Changes(before[i], soldiers[i])));
        Assert.True(found.SequenceEqual(Lasting), string.Join('\n', found.Except(Lasting)));
        Assert.Equal(0, ground.Executor.AttributeEffects.InUse);
    }

    /// <summary>
    /// Applies each effect by two skills, the second twice as strong as the first. They overlap in either order, or until the wave ends.
    /// </summary>
    [Theory]
    [InlineData(3f, 1f)]
    [InlineData(1f, 3f)]
    [InlineData(99f, 99f)]
    public void Overlapping_effects_of_two_skills_restore_their_attributes(float firstSeconds, float secondSeconds)
    {
        var soldiers = Lasting.Select(_ => ground.TakeFreshSoldier()).ToList();
        var before = soldiers.Select(EffectTestBattle.RecordOf).ToList();
        for (var i = 0; i < Lasting.Length; i++)
        {
            // OfSkill changes the unit that it is given, so the effects are written out again for
            // each skill rather than shared.
            ground.Apply(soldiers[i], OfSkill(1, ground.Effects(Lasting[i].Effect), firstSeconds));
            ground.Apply(soldiers[i], OfSkill(2, ground.Effects(Lasting[i].Effect), secondSeconds));
        }
        // Four seconds outlast the effects of 1 s and 3 s, but not those of 99 s, which are still
        // active when EndWave has to remove them.
        for (var second = 0; second < 4; second++)
        {
            ground.Battle.Seconds(1f);
            soldiers.ForEach(EffectTestBattle.ProcessHits);
        }
        if (firstSeconds == secondSeconds)
            soldiers.ForEach(soldier => soldier.EndWave());

        // Only names outside Leaves count as errors, so here a row may leave less than it lists:
        // Kindle passes whether m_Burn_Info is changed or restored. Comparing a list of messages
        // with an empty one shows all faulty rows at once.
        Assert.Equal([], Lasting.SelectMany((row, i) => EffectTestBattle.Changes(before[i], soldiers[i])
            .Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(row.Leaves.Split(' '))
            .Select(name => $"{row.Effect} leaves {name}")));
    }

    /// <summary>
    /// The Lasting table lets m_jump outlast a timed buff of S.Jump, so it is the end of the wave
    /// that must clear it.
    /// </summary>
    [Fact]
    public void Jumping_units_land_at_the_end_of_a_wave()
    {
        var soldier = ground.Apply(ground.TakeFreshSoldier(), "Jumping(true)");
        Assert.True(soldier.m_jump);
        soldier.EndWave();
        Assert.False(soldier.m_jump);
    }

    [Fact]
    public void All_but_eight_effect_ids_have_a_rule()
    {
        // Enum.GetValues returns the ids in ascending order, which the expected list relies on. A
        // new SAttribute member without a rule makes this fail, and so does a rule for one of the
        // eight.
        var marks = Enum.GetValues<SAttribute>().Where(id => !AttributeEffectRuleRegistry.Has(id));
        Assert.Equal([0, 12, 28, 35, 38, 59, 60, 228], marks.Select(id => (int)id));
    }

    /// <summary>
    /// The cases run in order and share one battle. The two rows of Bleed(1, 9) cost nothing at
    /// once but leave two bleeding soldiers behind, so the second HarmPerTicking row takes 2 times
    /// 10 from a soldier that does not bleed itself, where the first took nothing. Thresholds
    /// include their bound: at 40 percent health, Execute(39) does nothing and Execute(40) deals
    /// 1000.
    /// </summary>
    [Fact]
    public void Instant_effects_deal_the_expected_amounts()
    {
        // Percentages of attack are taken from 125, the base of 100 plus this bonus: Heal(40)
        // gives 50, and Harm(30) with offset -10 costs 37.5 + 10, cut to 47. Judge(40) adds the 3
        // of SoulJudge to its 50. Percentages of health use the maximum of 1000, the current 400
        // or the missing 600, so HealByMissingHealth(50) gives 300.
        ground.Sender.AtkExt = 25;
        ground.Sender.SoulJudge = -3;
        (string Effects, int Change)[] cases =
        [
            ("With({ offset = -10 }, Harm(30))", -47), ("Heal(40)", 50), ("Judge(40)", -53),
            ("HarmByMaxHealth(30)", -300), ("HarmByMaxHealth(30, 200)", -200), ("HealByMaxHealth(30, 120)", 120),
            ("HarmByCurrentHealth(10)", -40), ("HealByMissingHealth(50)", 300),
            ("Instant(S.HP_Suck, { percent = 10, offset = 1 })", 61), ("SetHealth(75)", 350), ("AttackHarmByMaxHealth(10)", 0),
            ("Execute(39)", 0), ("Execute(40)", -1000), ("HarmBelowHealth(80, 39)", 0), ("HarmBelowHealth(80, 40)", -100),
            ("HarmBySkill(50)", 0), ("HarmByWounds(80, 1)", -160), ("HarmByOwnAttack(80)", -20), ("HarmPerTarget(80)", 0),
            ("HarmBleeding(80)", 0), ("Buff(0, 1, nil, B.SBuffType_Bleed), HarmBleeding(80)", -100),
            ("HarmIfAffected(B.SBuffType_Speed, 80)", 0), ("Slow(1, 1), HarmIfAffected(B.SBuffType_Speed, 80)", -100),
            ("HarmPerDamnation(8)", 0), ("Damn(1), Damn(1), Damn(1), HarmPerDamnation(8)", -30),
            ("HarmInFocus(1, 80)", 0), ("Focus(1, 5, 1), HarmInFocus(1, 80), HarmInFocus(2, 8)", -100),
            ("Mark(77, 9), HarmByMarked(77, 80)", -108), ("With({ params = 'many' }, HarmByMarked(77, 80))", 0),
            ("With({ params = 'many' }, TriggerFollowUp(1))", 0), ("HarmTarget(80), HarmOthers(80), FedHarm(), HarmHighMorale(80)", 0),
            ("HarmPerTicking(Q.Bleed_Opp, 8)", 0), ("Bleed(1, 9)", 0), ("Bleed(1, 9)", 0), ("HarmPerTicking(Q.Bleed_Opp, 8)", -20),
            ("Critical(1, 80)", -100), ("Critical(-1, 80)", 0), ("CriticalOn(Q.Bleed_Opp, 1, 80)", 0),
            ("CriticalPerDamnation(0.5, 80)", 0), ("Damn(1), Damn(1), CriticalPerDamnation(0.5, 80)", -100),
        ];
        // Each case gets a new wounded soldier, and the effect text is in both tuples so that a
        // failure names its case. Health is not cut off at zero here: Execute(40) leaves -600.
        foreach (var (effects, change) in cases)
            Assert.Equal((effects, change), (effects, ground.Apply(Wounded(), effects).CurHp - 400));

        // HarmTarget works on the sender's current target and HarmOthers on other units. The
        // target loses 80 percent of 125, which is 100, and another soldier 8 percent, which is
        // 10.
        var target = ground.Sender.CurTargetUnit = Wounded();
        Assert.Equal(300, ground.Apply(target, "HarmTarget(80), HarmOthers(8)").CurHp);
        Assert.Equal(390, ground.Apply(Wounded(), "HarmTarget(80), HarmOthers(8)").CurHp);
        // The skill's own attack of 100 counts in full, HarmBySkill adds 50 percent of it, and
        // HarmBelowHealthBySkill 20 percent, since the soldier has no more than 40 percent of its
        // health.
        Assert.Equal(400 - 100 - 50 - 20, ground.Apply(Wounded(), "HarmBySkill(50), HarmBelowHealthBySkill(20, 40)", "atk = 100").CurHp);

        var distant = Wounded();
        // Offsets of 3 and 4 make a distance of 5. At 8 percent of 125, which is 10, per unit of
        // distance, the soldier loses 50.
        distant.Owner.Position = ground.Sender.Position + new Vector3(3f, 0f, 4f);
        Assert.Equal(350, ground.Apply(distant, "HarmPerDistance(8)").CurHp);

        ground.Sender.CurHp = 500;
        // The tuple is evaluated from left to right, so the effect is applied before the sender's
        // health is read. The soldier itself keeps its 400.
        Assert.Equal((400, 600), (ground.Apply(Wounded(), "HealSender(80)").CurHp, ground.Sender.CurHp));

        var giant = ground.TakeFreshSoldier();
        // This is a quarter of the maximum, below the threshold of 50 percent. The maximum times
        // 50 exceeds the range of int, so a threshold computed that way in 32 bits would overflow.
        // The expected loss is 100 plus 20 percent of it.
        giant.GetAttributeManager().SetHp(1 << 24, 1 << 26);
        Assert.Equal((1 << 24) - 120, ground.Apply(giant, "HarmBelowHealthBySkill(20, 50)", "atk = 100").CurHp);
    }

    [Fact]
    public void Critical_hits_use_the_first_tier_within_the_roll()
    {
        // The probabilities are upper bounds for one roll, not shares: up to 0.1 takes the first
        // tier, up to 0.3 the second, and the rest the third. So the second tier gets 0.2 of the
        // hits, not 0.3. A loss is the percentage of the attack of 100 plus the value, as in 300 +
        // 3.
        var tiers = ground.Effects("""
            Instant(S.Crit, { critInfo = { { probability = 0.1, percent = -300, value = -3 },
              { probability = 0.3, percent = -200, value = -2 }, { probability = 1, percent = -100, value = -1 } } })
            """);
        var soldier = ground.TakeFreshSoldier();
        // The fixed seed makes the counts repeatable. The ranges below still leave room around the
        // expected 100 and 200, in case the order of the rolls changes.
        Game.Current.Random.Reseed(3);
        var losses = Enumerable.Range(0, 1000).CountBy(_ =>
        {
            // Health is refilled before each hit, so that the difference from 1000 is the loss by
            // this hit alone.
            soldier.CurHp = 1000;
            return 1000 - ground.Apply(soldier, tiers).CurHp;
        }).ToDictionary();
        Assert.Equal([101, 202, 303], losses.Keys.Order());
        Assert.InRange(losses[303], 70, 130);
        Assert.InRange(losses[202], 160, 240);
    }

    /// <summary>
    /// An effect of 2.5 s acts after 1 s, after 2 s and at its end, so Bleed(20, 2.5) costs 3 times
    /// 20. RecoverMissingHealth(50) heals half of what is still missing each time: 300 + 150 + 75 =
    /// 525. A plain second Bleed replaces the first and ticks twice for 10. Refreshing keeps the
    /// first with its 60, and Stacking runs both, 60 + 20 = 80.
    /// </summary>
    [Fact]
    public void Periodic_effects_tick_every_second_and_once_more_at_their_end()
    {
        (string Effects, int Change)[] cases =
        [
            ("Bleed(20, 2.5)", -60), ("Poison(20, 2.5)", -60), ("Decay(20, 2.5)", -60), ("BurnPoints(10, 2.5)", -30),
            ("Smoulder(20, 2.5)", 0), ("Kindle(2, 9), Kindle(2, 9), Kindle(2, 9), Smoulder(20, 2.5)", -120),
            ("Recover(1, 2.5)", 30), ("RecoverMissingHealth(50, 2.5)", 525), ("RecoverPoints(100, 2.5, 50, 50)", 350),
            ("HarmByMaxHealth(10), BleedByLostHealth(25, 1.5)", -156), ("Ticking(Q.RecoveryMp, 2.5, { offset = 9 })", 0),
            ("Bleed(20, 2.5), Bleed(10, 1.5)", -20), ("Refreshing(Bleed(20, 2.5)), Bleed(10, 1.5)", -60),
            ("Stacking(2, Bleed(20, 2.5)), Stacking(2, Bleed(10, 1.5))", -80),
        ];
        var soldiers = cases.Select(row => ground.Apply(Wounded(), row.Effects)).ToList();
        var faster = ground.Apply(ground.TakeFreshSoldier(), "GainMoveSpeed(10, 2.5), GainAttackSpeed(10, 2.5)");
        ground.Battle.Seconds(4f);
        soldiers.Append(faster).ToList().ForEach(EffectTestBattle.ProcessHits);

        Assert.Equal(cases, cases.Select((row, i) => (row.Effects, soldiers[i].CurHp - 400)));
        // The gains add up and stay after the effects have ended: 5 plus three times 10 percent of
        // 5 is 6.5, and three times 10 is 30.
        Assert.Equal((6.5f, 30), (faster.m_Speed_Update, faster.GetInitiativenessManager().GetCommonAtkExtOffset()));
        Assert.Equal((0, 0), (ground.Executor.PeriodicEffects.InUse, ground.Logic.GetCurSequelaeCountByType((int)Sequelae.Bleed_Opp)));
    }

    [Fact]
    public void Undoing_effects_does_not_heal_dead_units()
    {
        // The first two effects have changed the health and are still active when the third takes
        // all of it. Their records are released on death, and undoing them must not bring the unit
        // back above zero.
        var soldier = ground.Apply(ground.TakeFreshSoldier(),
            "Buff(S.SetCurHp, 9, { percent = 50 }), Weaken(S.MaxHpChange, 20, 9), HarmByMaxHealth(100)");
        soldier.UnitDead();
        Assert.True(soldier.UnitIsDead());
        Assert.Equal(0, ground.Executor.AttributeEffects.InUse);
    }

    [Fact]
    public void Benefits_for_the_sender_outlast_the_victim()
    {
        ground.Sender.CurHp = 500;
        // The harm comes first and takes all health, yet the later effects still reach the sender:
        // 80 percent of the plain attack of 100 raises 500 to 580. The death of the victim must
        // not take these gains back.
        var soldier = ground.Apply(ground.TakeFreshSoldier(), "HarmByMaxHealth(100), HealSender(80), DoubleHitPoints(3)");
        soldier.UnitDead();
        Assert.Equal((580, 3), (ground.Sender.CurHp, ground.Sender.doubleHitPoint.v));
        Assert.Equal(0, ground.Executor.AttributeEffects.InUse);
    }

    [Fact]
    public void Expiring_health_bonuses_do_not_kill()
    {
        // The bonus raises health and maximum from 1000 to 1500, and the harm leaves 500. Taking
        // back the bonus of 500 would then leave zero, so the health stops at 1.
        var soldier = ground.Apply(ground.TakeFreshSoldier(), "Strengthen(S.MaxHpChange, 50, 1), Instant(S.HP, { offset = -1000 })");
        ground.RunEffects(soldier, 1.1f);
        Assert.Equal((1, 1000), (soldier.CurHp, soldier.MaxHp));
    }

    [Fact]
    public void Cooldown_effects_reduce_one_or_all_future_cooldowns()
    {
        var soldier = ground.TakeFreshSoldier();
        var book = soldier.GetInitiativenessManager();
        // With -1 the call ends the cooldown and with 1 it starts a full one, so that the
        // reductions below begin from a known state.
        book.ReplenishEnergy(EffectTestBattle.Sid, -1f, 0f);
        book.ReplenishEnergy(EffectTestBattle.Sid, 1f, 0f);
        var full = book.Get_Unit_CD_Time(EffectTestBattle.Sid);
        ground.Apply(soldier, $"Recharge({EffectTestBattle.Sid}, 25), Recharge(5, 25)");
        // Recharge shortens only the cooldown that is running. The entry for skill 5 must not
        // count for this one, or less than three quarters would be left.
        Assert.Equal(full * 3 / 4, book.Get_Unit_CD_Time_Cur(EffectTestBattle.Sid));
        ground.Apply(soldier, $"ShortenCooldown({EffectTestBattle.Sid}, 50)");
        // ShortenCooldown halves the full length. The running cooldown, at three quarters of the
        // old length, would exceed the new one and is cut down to it.
        Assert.Equal((full / 2, full / 2), (book.Get_Unit_CD_Time(EffectTestBattle.Sid), book.Get_Unit_CD_Time_Cur(EffectTestBattle.Sid)));
    }

    [Fact]
    public void Effects_trigger_the_follow_up_they_name()
    {
        const string OnEnemies = "nocuity = Kinds.Nocuity.Opposite, impacts = Kinds.Impacts.Harm";
        var (wanted, other) = (ground.Effects("Harm(50)", OnEnemies), ground.Effects("Harm(7)", OnEnemies));
        // The wanted follow-up stands second, so that simply taking the first one would show: it
        // would leave 993 instead of 950.
        ground.Sender.GetInitiativenessManager().GetBattleSkillInfos(EffectTestBattle.Sid)![0]._uidExtData = [other, wanted];
        Assert.Equal(950, ground.Apply(ground.TakeFreshSoldier(), $"TriggerFollowUp({wanted._uid})").CurHp);
    }

    [Fact]
    public void Knockbacks_move_units_and_end_on_the_ground()
    {
        var pushed = ground.TakeFreshSoldier();
        var thrown = ground.TakeFreshSoldier();
        var pulled = ground.TakeFreshSoldier();
        // Measures on the ground plane, so height does not count, and reads the positions anew at
        // each call.
        float Away() => Vector2.Distance(pushed.Position.ToGround(), ground.Sender.Position.ToGround());
        var (away, fromCentre) = (Away(), pulled.Position.Length());
        ground.Apply(pushed, "KnockBack(3)");
        ground.Apply(thrown, "KnockUp(2)");
        ground.Apply(pulled, "Pull(4, 9)");
        // After 8 steps the thrown unit is near its height of 2. The 17 steps that follow bring it
        // down and complete the push of 3. The pulled unit is measured from the origin, to which
        // it has then come 2 closer.
        ground.Battle.Steps(8);
        Assert.InRange(thrown.Position.Y, 1.9f, 2.2f);
        ground.Battle.Steps(17);

        Assert.Equal(away + 3f, Away(), 0.05f);
        Assert.Equal(fromCentre - 2f, pulled.Position.Length(), 0.05f);
        Assert.Equal(CUnit.GroundHeight, thrown.Position.Y, 0.1f);
        Assert.False(pushed.Unmovable() || thrown.Unmovable());
    }

    [Fact]
    public void Each_slow_and_each_raise_ends_by_itself()
    {
        const string Brief = "Levitate { slow = 0.5, seconds = 1, stacks = 9, harm = 1, aloft = 1, fall = 1 }, BreakArmour(50, 1)";
        const string Long = "Levitate { slow = 0.2, seconds = 2, stacks = 9, harm = 1, aloft = 1, fall = 1 }, BreakArmour(80, 2)";
        var soldier = ground.Apply(ground.Apply(ground.TakeFreshSoldier(), Brief), Long);
        (float, float)[] values = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            // The values are read before time runs on, so the samples are from 0, 1.05 and 2.1 s.
            // Both slows count, 5 - 0.5 - 0.2 = 4.3, and each gives back its own part. Broken
            // armour does not add up: 80 holds instead of 130, and the end of the 50 leaves it in
            // place.
            var now = (MathF.Round(soldier.m_Speed_Update, 2), soldier.GetAttributeManager().GetArmorBreakValue());
            ground.RunEffects(soldier, 1.05f);
            return now;
        })];
        Assert.Equal([(4.3f, 80f), (4.8f, 80f), (5f, 0f)], values);
    }

    [Fact]
    public void Stacked_slows_levitate_and_landing_deals_damage_and_restores_speed()
    {
        var soldier = ground.TakeFreshSoldier();
        var slow = ground.Effects("Levitate { slow = 0.2, seconds = 9, stacks = 3, harm = 50, aloft = 1, fall = 7 }");
        // Two of the three stacks needed: the unit is neither lifted nor harmed yet.
        ground.Apply(ground.Apply(soldier, slow), slow);
        Assert.Equal((false, 1000), (soldier.Unmovable(), soldier.CurHp));

        // The third slow lifts the unit and deals the 50 once. The fourth adds nothing, as the
        // speed shows: 5 - 3 * 0.2 = 4.4.
        ground.Apply(ground.Apply(soldier, slow), slow);
        ground.RunEffects(soldier, 0.9f);
        Assert.Equal((true, 950), (soldier.Unmovable(), soldier.CurHp));
        Assert.Equal(4.4f, soldier.m_Speed_Update, 0.001f);
        Assert.InRange(soldier.Position.Y, 1.9f, 2.2f);

        // This is 1.4 s after the lift, longer than the one second aloft. The fall costs 7, and
        // landing ends the slows although they were given 9 s.
        ground.RunEffects(soldier, 0.5f);
        Assert.Equal((false, 943), (soldier.Unmovable(), soldier.CurHp));
        Assert.Equal(5f, soldier.m_Speed_Update, 0.001f);
        Assert.Equal(CUnit.GroundHeight, soldier.Position.Y, 0.1f);
    }

    /// <summary>Makes an effect unit part of another skill, and its effects as many times as strong as the skill's number says.</summary>
    private static BattleSkillInfo OfSkill(int number, BattleSkillInfo unit, float seconds)
    {
        // The unit is changed in place. The new skill id keeps the two skills apart, and for
        // number 2 a percentage of 15 becomes 30.
        unit._sid += number;
        foreach (var entry in unit._sattributeData!)
        {
            entry._percent = entry._percent.v * number;
            entry._percent2 = entry._percent2.v * number;
            entry.Offset = entry.Offset.v * number;
            // An entry without a time keeps none, so that only the lasting ones are stretched or
            // shortened.
            entry._time = entry._time > 0f ? seconds : 0f;
        }
        return unit;
    }

    /// <summary>
    /// Gives 400 of 1000 health, on which the thresholds of 39 and 40 percent and the differences
    /// in the tables rest.
    /// </summary>
    private CUnit Wounded()
    {
        var soldier = ground.TakeFreshSoldier();
        soldier.CurHp = 400;
        return soldier;
    }
}
