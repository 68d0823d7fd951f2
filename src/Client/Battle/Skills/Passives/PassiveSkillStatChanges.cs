/*
 * Adds the bonuses of passive results to a soldier and takes them away again. Apply finds the
 * handler for the result's type and runs it both for switching on and for switching off. Most
 * handlers add an amount multiplied by Sign, so the second call subtracts what the first one added
 * as long as the inputs are the same. Others assign a value outright, and speed uses an inverse
 * formula. Nothing remembers the amount that was added, so a switch-off relies on the result and
 * the soldier's numbers as they are at that moment.
 */
using static GameHost.PassiveResultsType;
using static GameHost.PassiveResultToggleEvent;

namespace GameHost;

/// <summary>
/// What the results of passive skills change in a soldier's attributes. An amount that depends on another attribute is calculated again
/// when the result is switched off. Types without an entry are handled by the unit types and by the skill executor.
/// </summary>
internal static class PassiveSkillStatChanges
{
    private const float MaxSpeed = 20f;

    /// <summary>
    /// The scale of Percent depends on the row. With PercentOf, 15 means 15 percent, but
    /// Result_ADD_Fervor takes a fraction: 0.15 of 200 attack gives 30. Result_ADD_ATK_DIS adds a
    /// tenth of it to the distance. The gloves row joins two delegates, so one event runs the
    /// ranged and then the melee handler; the cast is needed because bare method names cannot be
    /// added.
    /// </summary>
    private static readonly Dictionary<PassiveResultsType, Action<PassiveResultToggleEvent>> ByType = new()
    {
        // Attack
        [Result_ADD_ATK] = AddAttack,
        [Result_Weapon_Mastery_Stick] = AddAttack,
        [Result_ADD_ATK_By_BaseATK] = s => AddAttack(s, PercentOf(s.Unit.BaseATK, s.Percent)),
        [Result_ADD_Fervor] = s => AddAttack(s, (int)(s.Unit.Atk * s.Percent * 100f / 100f)),
        [Result_ADD_ATK_By_RaceTroop_Count] = TroopCountPassiveBonuses.AddAttack,
        [Result_ADD_ATK_DIS] = s => s.Unit.m_attackDistance += s.Percent * (s.Sign * 0.1f),
        [Result_ADD_ATK_SPEED] = AddAttackSpeed,
        [Result_Change_Multiple_Target_Count] = s => s.Unit.m_multipleTargetCount = s.On ? s.Value : 0,
        [Result_ADD_DEADLY] = SetDeadly,
        [Result_Weapon_Mastery_Nunchucks] = AddCrit,
        [Result_ADD_CRIT_HARM_EXT] = s => s.Unit.m_critHarmExt += s.SignedValue,
        [Result_ADD_ArmorBreak] = AddArmorBreak,
        [Result_ADD_ArmorBreak_By_RaceTroop_Count] = TroopCountPassiveBonuses.AddArmorBreak,
        [Result_ADD_PhyDamageCorrect] = s => s.Attributes.UpdatePhyDamageCorrect(s.SignedValue / 100f),
        [Result_ADD_MagDamageCorrect] = s => s.Attributes.UpdateMagDamageCorrect(s.SignedValue / 100f),
        [Result_BuffType_Damage_Percent] = s => s.Attributes.UpdateBufTypeDamagePercent((SBuffType)s.Value, (int)s.SignedPercent),

        // Defence
        [Result_ADD_DEF] = AddDefence,
        [Result_ADD_DEF_By_BaseDEF] = s => s.Unit.DefUpdate += ValuePlusPercentOf(s, s.Unit.BaseDEF),
        [Result_ADD_DEF_By_RaceTroop_Count] = TroopCountPassiveBonuses.AddDefence,
        [Result_DISCOUNT_HARM] = s => s.Attributes.SetDiscount_PhysicalHarm(s.SignedValue, s.SignedPercent),
        [Result_ADD_DODGE_WITH_Long_Distance_Warrior] = AddRangedDodge,
        [Result_ADD_DODGE_WITH_Near_Distance_Warrior] = AddMeleeDodge,
        [Result_Weapon_Mastery_Gloves] = (Action<PassiveResultToggleEvent>)AddRangedDodge + AddMeleeDodge,

        // These three are not reverted when they are switched off.
        [Result_ADD_Archer_Percent_DR] = s => s.Attributes.SetArcherDamageReductionPercent(s.Percent),
        [Result_ADD_Magic_Percent_DR] = s => s.Attributes.SetMagicDamageReductionPercent(s.Percent),
        [Result_ADD_Magic_Percent_UK] = s => s.Attributes.SetMagicUniqueSkillPercent(s.Percent),

        // Body
        [Result_ADD_MAX_HP] = s => s.Attributes.SetHpOffset(s.SignedValue),
        [Result_ADD_MAX_HP_By_BaseHP] = s => s.Attributes.SetHpOffset(ValuePlusPercentOf(s, s.Unit.BaseHP)),
        [Result_ADD_Hp_Limit] = AddHpLimit,
        [Result_ADD_Cure_Value] = AddCure,
        [Result_ADD_MOVE_SPEED] = AddSpeed,
    };

    /// <summary>
    /// Types without a row find null and are skipped without an error.
    /// </summary>
    public static void Apply(PassiveResultToggleEvent change) =>
        ByType.GetValueOrDefault((PassiveResultsType)change.Result._prType)?.Invoke(change);

    /// <summary>
    /// The share is truncated before the value and the sign are applied: 5 percent of 130 is 6.5,
    /// cut to 6, and with a value of 20 this gives 26, or −26 when switched off.
    /// </summary>
    private static int ValuePlusPercentOf(PassiveResultToggleEvent s, int amount) => s.Sign * ((int)(amount * s.Percent / 100f) + s.Value);

    private static void AddAttack(PassiveResultToggleEvent s) => AddAttack(s, PercentOf(s.Unit.Atk, s.Percent));

    /// <summary>
    /// The parameter is an amount already worked out from a percentage, not the percentage itself.
    /// </summary>
    private static void AddAttack(PassiveResultToggleEvent s, int percent) => s.Unit.AtkExt += s.Sign * (s.Value + percent);

    private static void AddAttackSpeed(PassiveResultToggleEvent s)
    {
        var book = s.Unit.GetInitiativenessManager();
        book.UpdateCommonAtkOffset(s.SignedValue);
        book.UpdateCommonAtkExtOffset(s.Sign * s.Result._value_c.v);
        // Has to follow both updates, so that the refresh does not run on the old offsets.
        book.RefreshCommonAtkCD();
    }

    /// <summary>
    /// Assigned, not summed: a later result replaces the numbers of an earlier one, and switching
    /// off writes 0 to both.
    /// </summary>
    private static void SetDeadly(PassiveResultToggleEvent s)
    {
        s.Unit.m_deadly_Info.m_deadly = s.On ? s.Value : 0;
        s.Unit.m_deadly_Info.m_deadly_Value = s.On ? (int)s.Percent : 0;
    }

    private static void AddCrit(PassiveResultToggleEvent s)
    {
        s.Attributes.UpdateCritValue(s.SignedValue);
        // Only whole hundreds of _value_c count: 250 adds 2, and 99 adds nothing.
        s.Unit.m_critValue_Mod += s.SignedModifier;
    }

    private static void AddArmorBreak(PassiveResultToggleEvent s)
    {
        s.Attributes.UpdateArmorBreakValue(s.SignedValue);
        s.Attributes.UpdateArmorBreakPercent(s.SignedPercent);
    }

    private static void AddDefence(PassiveResultToggleEvent s)
    {
        s.Unit.DefUpdate += s.SignedValue;
        // Unlike in the crit and dodge handlers, the second and third values are added in full,
        // not divided by 100.
        s.Unit.DefUpdateLongExt += s.Sign * s.Result._value_c.v;
        s.Unit.DefUpdateNearExt += s.Sign * s.Result._value_h.v;
    }

    private static void AddRangedDodge(PassiveResultToggleEvent s)
    {
        s.Unit.m_dodge_With_Long_Distance_Warrion += s.SignedValue;
        s.Unit.m_dodge_With_Long_Distance_Warrion_Mod += s.SignedModifier;
    }

    private static void AddMeleeDodge(PassiveResultToggleEvent s)
    {
        s.Unit.m_dodge_With_Near_Distance_Warrion += s.SignedValue;
        s.Unit.m_dodge_With_Near_Distance_Warrion_Mod += s.SignedModifier;
    }

    /// <summary>
    /// With a maximum of 1030 HP, 5 percent is 51.5, cut to 51; a value of 20 makes the offset 71.
    /// MaxHp is read at each call, also when switching off.
    /// </summary>
    private static void AddHpLimit(PassiveResultToggleEvent s) =>
        s.Attributes.SetHpOffset(s.SignedValue + (int)(s.Percent * (s.Sign * 0.01f) * s.Unit.MaxHp));

    private static void AddCure(PassiveResultToggleEvent s)
    {
        s.Attributes.UpdateCureProCorrect(s.SignedPercent);
        // The second number comes from _percent_c; Value plays no part.
        s.Attributes.UpdateCureValueCorrect(s.Sign * s.Result._percent_c.v);
    }

    private static void AddSpeed(PassiveResultToggleEvent s)
    {
        var speed = s.Unit.m_Speed;
        // Switching off undoes the steps in reverse order. With a Percent of 0.5, a fraction here,
        // and a value of 1, speed 4 becomes 7, and (7 − 1) / 1.5 gives 4 again. Percent must not
        // be −1, which would make the divisor zero.
        s.Attributes.SetSpeed(s.On ? speed * (1f + s.Percent) + s.Value : (speed - s.Value) / (1f + s.Percent), MaxSpeed);
    }
}
