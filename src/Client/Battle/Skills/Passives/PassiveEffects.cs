/*
 * Changes a soldier when a passive result is switched on or off, by way of a table that maps
 * result types to handlers. Control enters through Apply, which looks up the type of the switched
 * result and passes the whole PassiveSwitch to the handler it finds. Switching on and switching
 * off take the same path, so a handler has to get the direction from the switch itself, as
 * AddAttackSpeed does by way of the sign. Rows for bonuses that count troops lead to
 * TroopCountEffects. The table is the only state here and is not changed after it is built, so
 * effects remain only in the objects reached through the switch.
 */
#pragma warning disable CS0649, CS0169, CS9113, CS0414
using static GameHost.PassiveResultsType;
using static GameHost.PassiveSwitch;

namespace GameHost;

/// <summary>
/// What the results of passive skills do to a soldier's attributes. An amount that depends on another attribute is worked out
/// anew when the result is switched off. The types without a row are read by the kinds of soldier and by the executor.
/// </summary>
internal static class PassiveEffects
{
    private const float TopSpeed = 20f;

    /// <summary>
    /// Filled once, when the class is initialized. The index syntax assigns rather than adds, so a
    /// second row for the same type would silently replace the first instead of throwing. Where a
    /// method has overloads, the delegate type picks the one that takes just the switch.
    /// </summary>
    private static readonly Dictionary<PassiveResultsType, Action<PassiveSwitch>> ByType = new()
    {
        // Attack
        [Result_ADD_ATK] = AddAttack,
        [Result_Weapon_Mastery_Stick] = AddAttack,
        [Result_ADD_ATK_By_BaseATK] = _ => throw new NotImplementedException(),
        [Result_ADD_Fervor] = _ => throw new NotImplementedException(),
        [Result_ADD_ATK_By_RaceTroop_Count] = TroopCountEffects.AddAttack,
        [Result_ADD_ATK_DIS] = _ => throw new NotImplementedException(),
        [Result_ADD_ATK_SPEED] = AddAttackSpeed,
        [Result_Change_Multiple_Target_Count] = _ => throw new NotImplementedException(),
        [Result_ADD_DEADLY] = SetDeadly,
        [Result_Weapon_Mastery_Nunchucks] = AddCrit,
        [Result_ADD_CRIT_HARM_EXT] = _ => throw new NotImplementedException(),
        [Result_ADD_ArmorBreak] = AddArmorBreak,
        [Result_ADD_ArmorBreak_By_RaceTroop_Count] = TroopCountEffects.AddArmorBreak,
        [Result_ADD_PhyDamageCorrect] = _ => throw new NotImplementedException(),
        [Result_ADD_MagDamageCorrect] = _ => throw new NotImplementedException(),
        [Result_BuffType_Damage_Percent] = _ => throw new NotImplementedException(),

        // Defence
        [Result_ADD_DEF] = AddDefence,
        [Result_ADD_DEF_By_BaseDEF] = _ => throw new NotImplementedException(),
        [Result_ADD_DEF_By_RaceTroop_Count] = TroopCountEffects.AddDefence,
        [Result_DISCOUNT_HARM] = _ => throw new NotImplementedException(),
        [Result_ADD_DODGE_WITH_Long_Distance_Warrior] = AddDodgeOfShots,
        [Result_ADD_DODGE_WITH_Near_Distance_Warrior] = AddDodgeOfBlows,
        [Result_Weapon_Mastery_Gloves] = (Action<PassiveSwitch>)AddDodgeOfShots + AddDodgeOfBlows,

        // These three stay when they are switched off.
        [Result_ADD_Archer_Percent_DR] = _ => throw new NotImplementedException(),
        [Result_ADD_Magic_Percent_DR] = _ => throw new NotImplementedException(),
        [Result_ADD_Magic_Percent_UK] = _ => throw new NotImplementedException(),

        // Body
        [Result_ADD_MAX_HP] = _ => throw new NotImplementedException(),
        [Result_ADD_MAX_HP_By_BaseHP] = _ => throw new NotImplementedException(),
        [Result_ADD_Hp_Limit] = _ => throw new NotImplementedException(),
        [Result_ADD_Cure_Value] = AddCure,
        [Result_ADD_MOVE_SPEED] = AddSpeed,
    };

    /// <summary>
    /// A type without a row yields null from the lookup, and the conditional call then does
    /// nothing. A number that matches no enum member ends the same way, since the cast does not
    /// check it.
    /// </summary>
    public static void Apply(PassiveSwitch change) => ByType.GetValueOrDefault((PassiveResultsType)change.Result._prType)?.Invoke(change);

    private static int ValueAndShareOf(PassiveSwitch s, int amount) => s.Sign * ((int)(amount * s.Percent / 100f) + s.Value);

    private static void AddAttack(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddAttack(PassiveSwitch s, int share) => throw new NotImplementedException();

    /// <summary>
    /// Two numbers of the result take part: its main value and _value_c, which is multiplied by the
    /// sign here because it is read straight from the result.
    /// </summary>
    private static void AddAttackSpeed(PassiveSwitch s)
    {
        var book = s.Unit.GetInitiativenessManager();
        book.UpdateCommonAtkOffset(s.SignedValue);
        book.UpdateCommonAtkExtOffset(s.Sign * s.Result._value_c.v);
        // Must stay last: run any earlier, the refresh would precede one or both of the new
        // offsets.
        book.RefreshCommonAtkCD();
    }

    private static void SetDeadly(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddCrit(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddArmorBreak(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddDefence(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddDodgeOfShots(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddDodgeOfBlows(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddCure(PassiveSwitch s) => throw new NotImplementedException();

    private static void AddSpeed(PassiveSwitch s) => throw new NotImplementedException();
}
