/*
 * Checks how passive skills change a unit's attributes and when their conditions fire, using the
 * first footman of a battle that has not begun. A test either teaches the unit a passive from the
 * script and runs evaluation passes over the troops, or hands a hand-built result straight to the
 * passiveness manager. Attribute bonuses are read back through the attribute manager. Conditional
 * passives are observed through the messages the unit sends itself, so the message list must be
 * emptied before each loss of health.
 */
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;

/// <summary>
/// Skill 5 is an active skill among the passives. It gives passive 6 an effect unit to strengthen
/// and gives the undo test a radius to compare.
/// </summary>
public sealed class PassiveTests() : SkillTestBattle("""
    local Result = Kinds.PassiveResultsType
    PassiveSkill(1, { results = { { prType = Result.Result_ADD_ATK, value = 10, percent = 20 }, MoreDefence(10) } })
    PassiveSkill(2, { results = { OnceHealthBelow(50, Bless {}) } })
    PassiveSkill(3, { results = { { prType = Result.Conditions_Compare_HP_More, percent_c = 0.4, compare_c = 1, effect = Bless {} } } })
    PassiveSkill(4, { results = { { prType = Result.Conditions_GetHurt_OnTime, percent_c = 30, value_c = 2, effect = Bless {} } } })
    Skill(5, { radius = 3, effects = { Strike({}, { atk = 10 }) } })
    PassiveSkill(6, { results = {
      { prType = Result.Result_Skill_Strengthen, strengthenUId = 51, strengthenValueType = "atk", value = 5 },
    } })
    PassiveSkill(7, { results = { AtTheStart(Summon { baseCorpsID = 901, lifeTime = 9, hpParam = 1, atkParam = 1 }) } })
    """)
{
    private AttributeManager Attributes => Sender.GetAttributeManager();

    private PassivenessManager Passives => Sender.GetPassivenessManager();

    [Fact]
    public void Passive_results_apply_once_and_are_undone_at_the_end_of_fight_or_life()
    {
        // Defence is measured as a difference, so its starting value has to be read before the
        // passive is learned.
        var defence = Attributes.GetDef_Update();
        (int, int) Bonus() => (Attributes.GetAttackExt(), Attributes.GetDef_Update() - defence);
        Attributes.SetATK(155);
        Passives.AddOnePassivitySkill(1, 1);

        EvaluatePassives();
        EvaluatePassives();
        // The second pass must add nothing. With attack at 155, 20 percent is 31, and the flat 10
        // makes 41.
        Assert.Equal((41, Attributes.GetBaseDEF() / 10), Bonus());
        EvaluatePassives(clean: true);
        Assert.Equal((0, 0), Bonus());

        // The bonus is put back first, so that the zero after the death proves a removal. No clean
        // pass is needed here: an ordinary pass drops the results of a unit without health.
        EvaluatePassives();
        Kill(Sender);
        EvaluatePassives();
        Assert.Equal((0, 0), Bonus());
    }

    [Fact]
    public void Additive_results_are_fully_undone()
    {
        PassiveResultsType[] additive =
        [
            Result_ADD_ATK, Result_ADD_DEF, Result_ADD_ATK_DIS, Result_DISCOUNT_HARM, Result_ADD_DEADLY, Result_ADD_MOVE_SPEED,
            Result_ADD_ATK_SPEED, Result_ADD_DODGE_WITH_Long_Distance_Warrior, Result_ADD_DODGE_WITH_Near_Distance_Warrior,
            Result_ADD_ArmorBreak, Result_ADD_MAX_HP, Result_ADD_CRIT_HARM_EXT, Result_ADD_DEF_By_RaceTroop_Count,
            Result_ADD_PhyDamageCorrect, Result_ADD_MagDamageCorrect, Result_ADD_ATK_By_RaceTroop_Count, Result_ADD_ATK_By_BaseATK,
            Result_ADD_DEF_By_BaseDEF, Result_ADD_MAX_HP_By_BaseHP, Result_ADD_ArmorBreak_By_RaceTroop_Count,
            Result_Change_Multiple_Target_Count, Result_ADD_Fervor, Result_ADD_Cure_Value, Result_Weapon_Mastery_Stick,
            Result_Weapon_Mastery_Nunchucks, Result_Weapon_Mastery_Gloves,
        ];
        var book = Sender.GetInitiativenessManager();
        book.AddOneSkill_Unit(5, 1);
        // Reflection picks the parameterless getters, so a new one joins the comparison by itself.
        // Getters that return reference types are left out, because equality of such objects need
        // not reflect their contents.
        var getters = typeof(AttributeManager).GetMethods()
            .Where(m => m.Name.StartsWith("Get") && m.GetParameters() is [] && m.ReturnType.IsValueType).ToList();
        // Cooldown and skill radius are added by hand because they live in the skill book, outside
        // the attribute manager.
        object?[] State() =>
            [.. getters.Select(get => get.Invoke(Attributes, null)), book.GetCommonAtkCD(), book.GetSkillsMap()[5].GetRadius()];

        Assert.All(additive, type =>
        {
            // One result object fills many fields at once, since the types differ in which of them
            // they read.
            var result = new PassiveResults { _prType = (int)type, _value = 25, _percent = 5f, _value_c = 200, _percent_c = 2f };
            (result._value_h, result._targetRace) = (3, (int)Army_Race.Army_Human);
            var before = State();
            Assert.True(Passives.SetResult(0, 1, result, on: true));
            // Without this check a type that changes nothing would pass the undo comparison below.
            Assert.NotEqual(before, State());
            Assert.True(Passives.SetResult(0, 1, result, on: false));
            Assert.Equal(before, State());
        });
    }

    [Theory]
    [InlineData(Army_Race.Army_Hell, 1, 2, 107)]
    [InlineData(Army_Race.Army_Hell, 1, 3, 27)]
    [InlineData(Army_Race.Army_Human, 1, 2, 0)]
    [InlineData(Army_Race.Army_Human, 2, 2, 107)]
    public void Troop_count_bonuses_scale_per_troop_or_by_tier(Army_Race race, int side, int upperTier, int bonus)
    {
        // The expected 107 is 7 + 100 and 27 is 7 + 20. The two Army_Hell rows differ in the upper
        // threshold alone: raising it from 2 to 3 swaps the bonus of 100 for the lower one of 20.
        var result = new PassiveResults { _prType = (int)Result_ADD_ATK_By_RaceTroop_Count, _targetRace = (int)race, _targetCamp = side };
        result._value = 7;
        result._conditionCount = 2;
        result._value_h = 20;
        result._conditionCount_c = upperTier;
        result._value_c = 100;

        Passives.SetResult(0, 1, result, on: true);

        Assert.Equal(bonus, Attributes.GetAttackExt());
    }

    [Fact]
    public void Two_armor_break_results_by_troop_count_are_both_undone()
    {
        var result = new PassiveResults { _prType = (int)Result_ADD_ArmorBreak_By_RaceTroop_Count, _value = 25 };
        result._targetRace = (int)Army_Race.Army_Human;
        // Both results share one type and differ in the second argument. Together they give 25 +
        // 25 = 50, and switching both off must return to 0 with no remainder from either.
        foreach (var (on, value) in new[] { (true, 50f), (false, 0f) })
        {
            Passives.SetResult(0, 1, result, on);
            Passives.SetResult(0, 2, result, on);
            Assert.Equal(value, Attributes.GetArmorBreakValue());
        }
    }

    [Fact]
    public void Skill_boosts_apply_once_across_waves()
    {
        Sender.GetInitiativenessManager().AddOneSkill_Unit(5, 1);
        Passives.AddOnePassivitySkill(6, 1);
        for (var wave = 0; wave < 3; wave++)
        {
            EvaluatePassives();
            EvaluatePassives(clean: true);
            Sender.ReSetData();
        }
        // The boost survives the clean pass, unlike an attribute bonus, so it must not be added
        // again in the next wave. The result is 10 + 5 = 15, where three additions would give 25.
        Assert.Equal(15, Sender.GetInitiativenessManager().GetBattleSkillInfos(5)![0].Atk.v);
    }

    [Fact]
    public void Health_thresholds_fire_once_per_wave_even_if_learned_twice()
    {
        Passives.AddOnePassivitySkill(2, 1);
        Passives.RemoveOnePassivitySkill(2);
        Passives.AddOnePassivitySkill(2, 1);

        // Health falls to 55, 45 and 35 percent, so the limit of 50 is crossed by the second loss.
        // A leftover from the first learning would show as 2.
        Assert.Equal([0, 1, 0], FiringsAfterLosses(45, 10, 10));
        Sender.ReSetData();
        // The reset arms the condition again while health is still below the limit, so a loss of 1
        // percent is enough to fire it.
        Assert.Equal([1, 0], FiringsAfterLosses(1, 1));
    }

    [Fact]
    public void Repeating_thresholds_advance_with_each_trigger()
    {
        Passives.AddOnePassivitySkill(3, 1);

        // Health is 95, 90 and then 85 percent. Each firing moves the threshold on, which is why
        // the third loss stays silent.
        Assert.Equal([1, 1, 0], FiringsAfterLosses(5, 5, 5));
    }

    [Theory]
    [InlineData(2.5f, 1)]
    [InlineData(3.5f, 0)]
    public void Damage_within_a_time_window_uses_battle_time(float seconds, int firings)
    {
        Passives.AddOnePassivitySkill(4, 1);

        Assert.Equal([0], FiringsAfterLosses(20));
        Battle.Logic.StartFight_Bool = true; // starts the clock, but not the troops
        Battle.Seconds(seconds);
        // After 2.5 seconds the earlier 20 still counts, and 20 + 15 exceeds the required 30.
        // After 3.5 seconds it has expired, and the two later losses total just 30, which does not
        // fire.
        Assert.Equal([firings, 0], FiringsAfterLosses(15, 15));
    }

    [Fact]
    public void Passives_can_summon_troops_during_troop_iteration()
    {
        Passives.AddOnePassivitySkill(7, 1);

        Battle.Fight().Steps(5);

        // Two troops come from the setup and the third from the passive. The summon happens while
        // the troops are being walked through, so adding a troop must not break that loop.
        Assert.Equal(3, Battle.Troops(Camp.Self).Count);
    }

    [Fact]
    public void Result_keys_wrap_for_long_ids()
    {
        // The key is uid * 10^12 + psid * 10,000 + rid * 10 + index, here 2 * 10^12 + 50,000 + 30
        // + 1.
        Assert.Equal(2_000_000_050_031ul, BattleSkillsLogic.ResultKey(uid: 2, psid: 5, rid: 3, index: 1));
        // 51001900 * 10,000 does not fit into 32 bits and wraps to -1,082,108,224 before the uid
        // part is added. Widening that product would change the key.
        Assert.Equal(2_000_000_000_000ul - 1_082_108_224 + 31, BattleSkillsLogic.ResultKey(uid: 2, psid: 51001900, rid: 3, index: 1));
    }

    /// <summary>Returns how many messages the unit sends itself after each loss of a percentage of its health.</summary>
    private int[] FiringsAfterLosses(params int[] percents) =>
    [
        .. percents.Select(percent =>
        {
            ForgetMessages();
            // The loss is a share of maximum health, not of what is left, so the percentages of
            // successive calls add up.
            Attributes.ChangeHp(-Attributes.GetMaxHp() * percent / 100, Harm_Type.Real, null, 0, 0);
            return Sender.FightInfo.Count;
        }),
    ];
}
