/*
 * Checks what a soldier's states, values and looks do when several timed effects overlap on it.
 * Effects are written as script text, which EffectTestBattle applies to soldiers taken fresh from
 * a shared battle; the tests then let a set amount of time pass and read the soldier's fields
 * back. Three tests follow chosen overlaps. The last one runs a long random sequence and compares
 * the looks found on the soldier with those derived from the effects still active.
 */
using Engine;
using GameHost;
using Xunit;

/// <summary>States that several effects cause together: they last, and stay visible, until the last of these effects ends.</summary>
public sealed class StateTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    /// <summary>
    /// xUnit creates this class anew for each test but passes in one SharedBattle, so every test
    /// takes fresh soldiers instead of relying on the state of the battle.
    /// </summary>
    private readonly EffectTestBattle ground = new(battle);

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// Samples each state at 0.5 s, 1.5 s and 2.5 s. With durations of 2 and 1 the shorter effect
    /// is over by the second sample and the longer one by the third, hence "++-". A result of "+--"
    /// would mean that the end of the shorter effect cleared a state which the longer one still
    /// causes.
    /// </summary>
    [Fact]
    public void States_last_until_their_last_effect_ends()
    {
        (string Longer, string Shorter, Func<CUnit, bool> Holds)[] cases =
        [
            ("Freeze(2)", "Stun(1)", him => him.m_dizziness && him.IsFrozen),
            ("Stun(2)", "Freeze(1)", him => him.m_dizziness),
            ("Petrify(2)", "Freeze(1)", him => him.m_dizziness && him.IsPetrifaction && him.m_StatusManager.GetAnimatorSpeed() == 0f),
            ("Silence(2)", "Silence(1)", him => him.Forbidden_magic()),
            ("Blind(2)", "Marking(0, Blind(1))", him => him.m_blind),
            ("Hide(2)", "Hide(1)", him => him.Unit_Hide()),
            ("Invincible(2)", "Invincible(1)", him => him.Invincible()),
            ("Cooperate(2)", "Cooperate(1)", him => him.Cooperate()),
            ("Taunt(2)", "Taunt(1)", him => him.UnUseSkill() && him.m_TauntInfo.mTauntTarget is not null),
            ("Charm(2)", "Charm(1)", him => him.m_CharmStatus && him.CharmTargetUnit is not null),
            ("AlwaysCritical(2)", "AlwaysCritical(1)", him => him.GetAttributeManager().GetCrit_Common_Satisfy()),
            ("Parry(2)", "Parry(1)", him => him.m_Parry_Info.m_parry == -100),
            ("CheatDeath(2, 2)", "CheatDeath(1, 1)", him => him.m_deadly_Info.m_deadly > 0),
            ("Gild(30, 2)", "Stacking(0, Gild(10, 1))", him => him.IsGoldStone),
        ];
        // Every row has its own soldier, so the rows cannot disturb each other while they share
        // the three time steps. ToList applies the effects exactly once.
        var soldiers = cases.Select(row => ground.Apply(ground.Apply(ground.TakeFreshSoldier(), row.Longer), row.Shorter)).ToList();
        var seen = cases.Select(_ => "").ToArray();
        foreach (var seconds in (float[])[0.5f, 1f, 1f])
        {
            ground.Battle.Seconds(seconds);
            soldiers.ForEach(EffectTestBattle.ProcessHits);
            for (var i = 0; i < cases.Length; i++)
                seen[i] += cases[i].Holds(soldiers[i]) ? '+' : '-';
        }
        Assert.Equal(cases.Select(row => (row.Longer, row.Shorter, "++-")), cases.Select((row, i) => (row.Longer, row.Shorter, seen[i])));
    }

    /// <summary>
    /// The newer effects last 1 s and hide the older ones, which last 2 s: Feed reads -5 instead of
    /// -20, and skill 5 reads 0.1 instead of 0.2. After 1.1 s the older values must be back, and
    /// after 2.1 s everything must be zero.
    /// </summary>
    [Fact]
    public void The_older_effects_value_returns_when_the_newer_one_ends()
    {
        var soldier = ground.Apply(
            ground.TakeFreshSoldier(), "Marking(0, Feed(20, 2)), FanFlames(7, 2, 3, 2), IncreaseHarmFromSkill(5, 20, 2)");
        ground.Apply(soldier, "Marking(0, Feed(5, 1)), FanFlames(8, 1, 1, 1), IncreaseHarmFromSkill(5, 10, 1)");
        ground.Apply(soldier, "IncreaseHarmFromSkill(6, 30, 1)");
        Assert.Equal((-5f, 8, 0.1f, 0.3f), Values());
        ground.RunEffects(soldier, 1.1f);
        Assert.Equal((-20f, 7, 0.2f, 0f), Values());
        ground.RunEffects(soldier, 1f);
        Assert.Equal((0f, 0, 0f, 0f), Values());

        (float, int, float, float) Values() =>
            (soldier.m_Feed_Info.m_percent, soldier.m_Strengthen_Flame.m_BattleUid, Exposed(5), Exposed(6));

        // GetValueOrDefault lets a skill without an entry read as 0, so an expired effect may
        // either remove its entry or reset it.
        float Exposed(int sid) => soldier.mSkillDamageOffsetDic.GetValueOrDefault(sid).phyDamagePercent;
    }

    [Fact]
    public void Expired_effects_keep_innate_states()
    {
        const string Suppression = "1003002";
        var soldier = ground.TakeFreshSoldier();
        var (attributes, buffs) = (soldier.GetAttributeManager(), soldier.GetBufferManager());
        // Binding must not interrupt an action that is already playing, so the attack starts first
        // and its name is compared afterwards.
        soldier.GetStatusManager().PlayAction(ActionName.Attack_Name);
        attributes.SetBinding(true);
        Assert.Equal(ActionName.Attack_Name, soldier.GetStatusManager().GetActionName());
        attributes.SetInvincible(true);
        buffs.GrantInnateImmunity(Suppression);
        ground.Apply(soldier, $"Invincible(0.5), With({{ immuneBufInfo = '{Suppression}' }}, Bind(0.5))");
        // Granting and withdrawing the same immunity at run time must leave the innate one in
        // place.
        foreach (var isGranted in (bool[])[true, false])
            buffs.SetImmuneBuf(Suppression, isGranted, updateType: 0, sustainTime: 0f);
        // 0.6 s outlasts both effects of 0.5 s. The soldier must still be bound and invincible,
        // and m_impact stays false because the remaining immunity keeps KnockBack out.
        ground.RunEffects(soldier, 0.6f);
        ground.Apply(soldier, "KnockBack(3)");
        Assert.Equal((true, true, false), (soldier.m_binding, soldier.m_Invincible, soldier.m_impact));

        ground.Apply(soldier, "Bind(9)");
        attributes.SetBinding(false);
        Assert.False(soldier.m_binding);
    }

    /// <summary>Markers tell the test which effects are active.</summary>
    [Fact]
    public void Visible_state_effects_match_the_active_effects_after_any_sequence()
    {
        // Markers 201 to 210 identify the effects whose definitions are looked up directly. Wounds
        // use 301, outside that range, and are tracked separately. FirstWound is the index of the
        // first Bleed entry in words, so inserting an entry before it requires a new value here.
        const int FirstMarker = 201, Markers = 10, Wound = 301, FirstWound = 11;
        string[] words =
        [
            "Shown('Stunned', Marking(201, Stun(0.6)))", "Shown('Rooted', Marking(202, Stun(1)))",
            "Shown('Stunned', Marking(203, Freeze(0.8)))", "Shown('Frozen', Marking(204, Freeze(1.4)))",
            "Shown('Frozen', Marking(205, Petrify(0.5)))", "Marking(206, Refreshing(Petrify(1)))",
            "Shown('Poisoned', Marking(207, Stacking(2, Slow(1, 1))))",
            "Shown('Rooted', Marking(208, Slow(1, 0.5)))", "Shown('Burning', Marking(208, Slow(2, 0.9)))",
            "Marking(209, With({ shaderStr = 'any' }, Slow(1, 0.5)))", "Marking(210, With({ shaderStr = 'other' }, Slow(1, 1)))",
            "Shown('Burning', Marking(301, Bleed(1, 0.7)))", "Shown('Poisoned', Marking(301, Bleed(1, 0.7)))",
            "Gild(1, 0.7)", "Stacking(0, Gild(1, 0.4))", "Cleanse()", "Purify(B.SBuffType_Dizziness)", "Unmark(204), Unmark(201)",
        ];
        foreach (var name in (string[])["Stunned", "Rooted", "Frozen", "Burning", "Poisoned"])
            BattlePrefabManager.Instance.CreateBattleObjPool(name, $"Animation/effect/{name}", 1, 9);
        var effects = words.Select(word => ground.Effects(word)).ToList();
        var (soldier, random) = (ground.TakeFreshSoldier(), new RandomSource(5));
        var (buffs, looks) = (soldier.GetBufferManager(), soldier.GetEffectManager()!);
        var wound = "";
        for (var turn = 0; turn < 1500; turn++)
        {
            // Values beyond the last effect let 0.1 s pass instead, which gives effects the chance
            // to expire between applications.
            var action = random.Range(0, effects.Count + 8);
            if (action < effects.Count)
                ground.Apply(soldier, effects[action]);
            else
                ground.RunEffects(soldier, 0.1f);
            // Restores the health lost to the bleeding, so that the soldier survives all 1500
            // turns.
            soldier.CurHp = soldier.MaxHp;
            // Both wounds share marker 301 but differ in their look, so the one applied last
            // decides which name is expected.
            wound = action switch { FirstWound => "Burning", FirstWound + 1 => "Poisoned", _ => wound };

            var living = Enumerable.Range(FirstMarker, Markers).Select(marker => buffs.GetAttribute(marker)?.Definition)
                .OfType<SattributeData>();
            var isStatue = Has(SAttribute.Frozen) || Has(SAttribute.Petrifaction);
            // The expected looks come only from effects that are still active; null entries are
            // dropped by Text.
            var expected = living.Select(entry => entry._effectStr)
                .Append(buffs.GetSequelae_Status(Wound, default(StatusEffectKey)) ? wound : null)
                .Append(Has(SAttribute.Frozen) ? "ice" : null).Append(Has(SAttribute.Petrifaction) ? "stone" : null)
                .Append(buffs.GetAttribute_Status((int)Identifiers.Golden_Statue_Status) ? "gold" : null)
                .Append(isStatue ? "still" : null).Append(living.Any(entry => entry._shaderStr is not null) ? "buffed" : null);
            var shown = soldier.Owner.GetInSubtree<StateBuffEffect>().Select(look => (string?)look.nameStr)
                .Append(soldier.IsFrozen ? "ice" : null).Append(soldier.IsPetrifaction ? "stone" : null)
                .Append(soldier.IsGoldStone ? "gold" : null).Append(soldier.m_StatusManager.GetAnimatorSpeed() == 0f ? "still" : null)
                .Append(looks.GetParticle_Buff_Bind()!.Active ? "buffed" : null);
            // Only the expected names pass through Distinct. If markers 201 and 203 both ask for
            // "Stunned", the soldier must show it once, and a second copy fails the test. The turn
            // is compared too, so that a failure names it.
            Assert.Equal((turn, Text(expected.Distinct())), (turn, Text(shown)));
        }

        bool Has(SAttribute id) => buffs.GetAttribute(id) is not null;

        static string Text(IEnumerable<string?> names) => string.Join(' ', names.OfType<string>().Order());
    }
}
