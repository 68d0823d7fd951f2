/*
 * Travels with a hit as its tick type to select the unit's resistance, and is cast from the
 * numeric keys of the blindness table.
 */
namespace GameHost;

/// <summary>Class of an effect, which immunities and damage bonuses refer to.</summary>
public enum SBuffType
{
    /// <summary>
    /// BuffTypeDamagePercent skips the resistance lookup for this value, so the damage passes that
    /// step unchanged.
    /// </summary>
    Nothing = 0,
    SBuffType_Suppress = 1,
    SBuffType_Dizziness = 2,
    SBuffType_Immobilize = 3,
    SBuffType_Speed = 4,
    SBuffType_Bleed = 5,
    SBuffType_Damnation = 6,
    SBuffType_Burn = 7,
    SBuffType_Silencing = 8,
    SBuffType_ATK_Speed = 9,
    SBuffType_Poisoning = 10,
    SBuffType_Shield_Real = 11,
    SBuffType_Charm = 12,
    SBuffType_Taunt = 13,
    SBuffType_HarmCount = 14,
    SBuffType_SkillDamage = 15,
    SBuffType_AttributeModify = 16,
    SBuffType_Bind = 17,
    SBuffType_LightBomb = 18,
    SBuffType_Petrifaction = 19,
    SBuffType_Other = 99,
}
