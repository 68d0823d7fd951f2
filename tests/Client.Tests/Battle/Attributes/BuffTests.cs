/*
 * Checks how the effects that a unit carries meet each other and end: whether a repeated one
 * stacks, refreshes or replaces, what masks and immunities keep out, and what cleansing, hits and
 * death remove. The tests apply scripted effects to fresh soldiers or to the sender of an
 * EffectTestBattle, move time on, and read attack, states and record counts. A long random run
 * compares the records that units carry with those that the executor has in use, and the last test
 * measures that repeated hits allocate no memory.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class BuffTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    /// <summary>
    /// Adds 10 to AtkExt for one second, which makes AtkExt the sign of whether the effect is
    /// active.
    /// </summary>
    private const string Ten = "Strengthen(S.ATK, 10, 1)";

    private readonly EffectTestBattle ground = new(battle);

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// A plain repeat with the same key, or with the same marker, replaces the first effect: 30 and
    /// one record. Another key stacks: 40 and two records. Refreshing keeps the strength of 10 but
    /// restarts its time, so it still holds after 1.2 s. With reset = 0 the first effect is
    /// prolonged too, so the attack is still 40 then.
    /// </summary>
    [Fact]
    public void Repeated_effects_stack_refresh_or_replace()
    {
        // The first effect adds 10; the second, 0.6 s later, 30. Expected: attack and record count then, and the attack 0.6 s later.
        (string Form, bool IsSameKey, int Attack, int Records, int Later)[] cases =
        [
            ("{0}", true, 30, 1, 30),
            ("{0}", false, 40, 2, 30),
            ("Marking(7, {0})", false, 30, 1, 30),
            ("Refreshing({0})", true, 10, 1, 10),
            ("Stacking(2, {0})", true, 40, 2, 30),
            ("Stacking(0, {0})", true, 40, 2, 30),
            ("With({{ additive_s = 0 }}, {0})", true, 40, 2, 30),
            ("With({{ reset = 0 }}, {0})", true, 40, 2, 40),
        ];
        foreach (var row in cases)
        {
            // The forms go through string.Format, so their literal braces are doubled.
            var (first, second) = (Written(row.Form, Ten), Written(row.Form, "Strengthen(S.ATK, 30, 1)"));
            // Taking over the _uid of the first effect makes the second count as a repeat of it.
            second._uid = row.IsSameKey ? first._uid : second._uid;
            var soldier = ground.Apply(ground.TakeFreshSoldier(), first);
            ground.RunEffects(soldier, 0.6f);
            // Apply stands first in the tuple, so the record count already includes the second
            // effect.
            var (attack, records) = (ground.Apply(soldier, second).AtkExt, soldier.GetBufferManager().GetAttributeNum(SAttribute.ATK));
            ground.RunEffects(soldier, 0.6f);
            // AtkExt is read here at 1.2 s, when the first effect's own second is over and the
            // second effect has 0.4 s left.
            Assert.Equal(row, (row.Form, row.IsSameKey, attack, records, soldier.AtkExt));
        }

        BattleSkillInfo Written(string form, string effect) => ground.Effects(string.Format(form, effect));
    }

    [Fact]
    public void Overlapping_stuns_end_independently()
    {
        // The shorter stun ends at 0.5 s and must not clear the state that the longer one still
        // holds at 0.8 s.
        var soldier = ground.Apply(ground.Apply(ground.TakeFreshSoldier(), "Stacking(0, Stun(0.5))"), "Stacking(0, Stun(1))");
        ground.RunEffects(soldier, 0.8f);
        Assert.True(soldier.m_dizziness);
    }

    [Fact]
    public void Effects_refreshed_on_expiry_keep_ticking()
    {
        var bleed = ground.Effects("Refreshing(Bleed(10, 1.5))");
        var soldier = ground.Apply(ground.TakeFreshSoldier(), bleed);
        ground.Battle.Seconds(1.6f);
        // The 1.5 s of bleeding have just run out when the same effects are applied again. The
        // expected loss of 20 is two ticks of 10.
        ground.Executor.AssistFuntion(ground.Sender, soldier, bleed, default);
        ground.RunEffects(soldier, 1.2f);
        Assert.Equal(980, soldier.CurHp);
    }

    [Fact]
    public void Masks_and_immunities_filter_effects()
    {
        // The codes "3002002" and "3003001" differ from the blocking "3003002" in one digit each,
        // and let the effect through. Entries are separated by &, and spaces around them do no
        // harm. Reading stops at an entry that is not a number: before "many" a code still blocks,
        // after it the code has no effect.
        const string Rooted = "Debuff(S.ATK, 1, { offset = 1, sbuffLev = 2 }, B.SBuffType_Immobilize)";
        (string Effect, string? Immunity, bool Lands)[] cases =
        [
            ($"OnRanks({{ 0 }}, {Ten})", null, true),
            ($"OnRanks({{ 1, 2 }}, {Ten})", null, false),
            ($"OnKinds({{ 1, 4 }}, OnRaces({{ 2 }}, {Ten}))", null, false),
            ($"OnKinds({{ 1, 4 }}, OnRaces({{ 2 }}, With({{ targetCondType = 1 }}, {Ten})))", null, true),
            (Rooted, "3003002", false),
            (Rooted, "3002002", true),
            (Rooted, "3003001", true),
            (Rooted, " 1000000 & 2003002 & 3003102 ", false),
            (Rooted, "3003002&3001002", true),
            (Rooted, "3003002&many", false),
            (Rooted, "many&3003002", true),
            ("Mighty(Debuff(S.ATK, 1, { offset = 1 }, B.SBuffType_Suppress))", "1001002", false),
            ("Debuff(S.ATK, 1, { offset = 1 }, B.SBuffType_Shield_Real)", "1003012", false),
        ];
        foreach (var row in cases)
        {
            var soldier = ground.TakeFreshSoldier();
            soldier.GetBufferManager().SetImmuneBuf(row.Immunity, true, 0, 0f);
            // Each effect in the table changes S.ATK, so an AtkExt other than zero means that it
            // has landed.
            Assert.Equal(row, (row.Effect, row.Immunity, ground.Apply(soldier, row.Effect).AtkExt != 0));
        }
    }

    [Fact]
    public void Immunity_from_a_root_effect_outlasts_it_and_expires()
    {
        var bind = ground.Effects("With({ immuneBufInfo = ImmunityTo(B.SBuffType_Bind), durationTime = 1 }, Bind(1))");
        var soldier = ground.Apply(ground.TakeFreshSoldier(), bind);
        // The binding lasts one second and the immunity one more, so at 1.9 s a new Bind still
        // fails, and at 2.1 s it works again.
        ground.RunEffects(soldier, 1.9f);
        Assert.False(ground.Apply(soldier, bind).m_binding);
        ground.RunEffects(soldier, 0.2f);
        Assert.True(ground.Apply(soldier, bind).m_binding);
    }

    [Fact]
    public void Cleansing_removes_weaker_effects_of_its_category_but_no_suppression()
    {
        // Cleanse leaves the Mighty stun, which Purify removes; Dispel takes only the attack
        // bonus, and the pull survives all rows. UnmarkSender works on the sender, so the soldier
        // keeps everything.
        const string Carried = $"{Ten}, Marking(7, Silence(9)), Mighty(Stun(9)), Pull(0, 9), Bleed(9, 9)";
        (string Cleaner, string Left)[] cases =
        [
            ("Cleanse()", "strong stunned pulled"),
            ("Purify()", "strong pulled"),
            ("Purify(B.SBuffType_Bleed)", "strong silenced stunned pulled"),
            ("Dispel()", "silenced stunned pulled bleeding"),
            ("Unmark(7)", "strong stunned pulled bleeding"),
            ("UnmarkSender(7)", "strong silenced stunned pulled bleeding"),
        ];
        foreach (var row in cases)
        {
            var him = ground.Apply(ground.Apply(ground.TakeFreshSoldier(), Carried), row.Cleaner);
            (string Name, bool Holds)[] states =
            [
                ("strong", him.AtkExt > 0), ("silenced", him.m_forbidden_magic), ("stunned", him.m_dizziness), ("pulled", him.m_attract),
                ("bleeding", him.GetBufferManager().GetSequelae_Status(Sequelae.Bleed_Opp)),
            ];
            // The names are joined in the order of the states array, so the expected text must
            // follow it.
            Assert.Equal(row, (row.Cleaner, string.Join(' ', states.Where(state => state.Holds).Select(state => state.Name))));
        }
    }

    [Fact]
    public void Hit_limited_effects_count_only_hits_of_their_skill()
    {
        ground.Apply(ground.Sender, $"ForHits(2, Strengthen(S.ATK, 10, 9), {EffectTestBattle.Sid}), ForHits(1, Slow(20, 9))");
        ground.Apply(ground.TakeFreshSoldier(), "Harm(1)");
        EffectTestBattle.ProcessHits(ground.Sender);
        // The bonus tied to the skill id is used up, while the slow, which names no skill, stays:
        // 5 less 20 percent is 4.
        Assert.Equal((0, 4f), (ground.Sender.AtkExt, ground.Sender.m_Speed_Update));
    }

    [Fact]
    public void Markers_and_exposure_increase_hits_and_their_effects()
    {
        var soldier = ground.Apply(ground.TakeFreshSoldier(), "With({ percent = 50, offset = 25 }, Mark(7, 9))");
        ground.Apply(soldier, $"IncreaseHarmFromSkill({EffectTestBattle.Sid}, 100, 9)");
        Assert.Equal(1000 - 2 * 250, ground.Apply(soldier, "Harm(100)", "harmType = 2, atk = 100, identifiersRequire = 7").CurHp);
        // This hit starts from the 500 health that the one before left, so the order of the two
        // matters.
        Assert.Equal(500 - 225, ground.Apply(soldier, "Harm(100)", "harmType = 1, identifiersRequire = 7").CurHp);
    }

    [Fact]
    public void Every_effect_record_is_undone_and_released_exactly_once()
    {
        string[] words =
        [
            Ten, $"Stacking(3, {Ten})", $"Refreshing({Ten})", $"Marking(7, {Ten}), Marking(7, {Ten}), Unmark(7), Unmark(7)",
            $"Cleanse(), Weaken(S.ATK, 10, 2), Dispel(), {Ten}", "Buff(S.Remove_SbuffCategory_Assist, 0.3, { sbuffLev = 3 })",
            "Stun(0.4), Stun(0.2)", "Shield(80, 1)", "Harm(150)", $"{Ten}, HarmByMaxHealth(45), {Ten}, Bleed(90, 2)", "Vanish(0), Stun(1)",
            "Stacking(2, Sting(1))", "Stacking(2, Marking(7, Bleed(60, 1.2)))", "Refreshing(Recover(20, 1))", "HealByMaxHealth(100)",
        ];
        var effects = words.Select(word => ground.Effects(word, "harmType = 2")).ToList();
        var soldiers = Enumerable.Range(0, 6).Select(_ => ground.TakeFreshSoldier()).ToList();
        // A fixed seed repeats the same run each time, so a failure can be reproduced.
        var (random, deaths) = (new RandomSource(14), 0);
        for (var turn = 0; turn < 1500; turn++)
        {
            var slot = random.Range(0, soldiers.Count);
            var (soldier, buffs) = (soldiers[slot], soldiers[slot].GetBufferManager());
            Action[] deeds =
            [
                () => buffs.CleanAttribute(7), () => buffs.CleanSequelaee(7), buffs.CleanAllAttribute,
                () => EffectTestBattle.ProcessHits(soldier), () => ground.Battle.Steps(9),
                .. effects.Select(effect => (Action)(() => ground.Apply(soldier, effect))),
            ];
            deeds[random.Range(0, deeds.Length)]();

            // This must hold after each single deed: a record missing on either side means that
            // one was lost or released twice.
            var carried = Enum.GetValues<SAttribute>().Sum(id => soldiers.Sum(him => him.GetBufferManager().GetAttributeNum(id)));
            Assert.Equal(carried, ground.Executor.AttributeEffects.InUse);
            // After 100 deaths the dead stay in their slots, so the later turns also apply effects
            // to dead units.
            if (!soldier.UnitIsDead() || deaths == 100)
                continue;
            // A soldier must give up its records before it leaves the array, since the sum above
            // would no longer count them.
            Retire(soldier);
            (soldiers[slot], deaths) = (ground.TakeFreshSoldier(), deaths + 1);
        }
        soldiers.ForEach(Retire);
        // Guards the test itself: with few deaths the run would hardly check the path through
        // death.
        Assert.True(deaths > 30);
        Assert.Equal((0, 0), (ground.Executor.AttributeEffects.InUse, ground.Executor.PeriodicEffects.InUse));
        Assert.All(Enum.GetValues<SAttribute>(), id => Assert.Equal(0, ground.Logic.GetCurAttributeCountByType((int)id)));
        Assert.All(Enum.GetValues<Sequelae>(), id => Assert.Equal(0, ground.Logic.GetCurSequelaeCountByType((int)id)));

        static void Retire(CUnit soldier)
        {
            soldier.GetBufferManager().CleanAllAttribute();
            // Checked between the two calls, so that it judges what CleanAllAttribute alone has
            // restored.
            Assert.Equal((0, false, 0), (soldier.AtkExt, soldier.m_dizziness, soldier.ObserveList.Count));
            soldier.GetBufferManager().ClearData();
        }
    }

    [Fact]
    public void Effects_on_dead_units_are_not_counted()
    {
        var soldiers = new[] { "Bleed(1, 9), Poison(1, 9)", "Bleed(1, 9), Petrify(9)" }
            .Select(effects => ground.Apply(ground.TakeFreshSoldier(), effects)).ToList();
        // Both soldiers bleed and one is petrified. Removing the second must lower both counts by
        // one.
        Assert.Equal((2, 1), Counted());
        soldiers[1].CurHp = 0;
        soldiers[1].UnitDeadNoAction(); // the body stays petrified
        soldiers[1].ClearUnitData();
        Assert.Equal((1, 0), Counted());

        (int, int) Counted() => (ground.Logic.GetCurSequelaeCountByType((int)Sequelae.Bleed_Opp),
            ground.Logic.GetCurAttributeCountByType((int)SAttribute.Petrifaction));
    }

    [Fact]
    public void Hits_and_effects_allocate_nothing()
    {
        // Without a shield: the framework's ordered map boxes its keys until the runtime has optimised it.
        var effects = ground.Effects($$"""
            Harm(10), Critical(1, 10), HarmByMarked(7, 1), Heal(20), {{Ten}}, Stun(0.05), Bleed(1, 0.05), Hex(1, 0.05),
            SpeedUpAttacks(5, 0.05), KnockBack(0.1), With({ additive_s = 0 }, Slow(5, 0.05)), Cleanse(B.SBuffType_Dizziness),
            HealByMaxHealth(100),
            With({ immuneBufInfo = ImmunityTo(B.SBuffType_Charm, B.SBuffType_Taunt) }, Bind(0.05))
            """, "harmType = 2, atk = 10");
        var soldier = ground.TakeFreshSoldier();
        // The first run lets the code be compiled and buffers grow, so that only the second,
        // measured one has to be free of allocations.
        Run();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run()
        {
            for (var step = 0; step < 200; step++)
            {
                if (step % 5 == 0)
                    ground.Executor.HarmFunction(ground.Sender, soldier, effects, default);
                EffectTestBattle.ProcessHits(soldier);
                soldier.GetBufferManager().Step();
            }
        }
    }
}
