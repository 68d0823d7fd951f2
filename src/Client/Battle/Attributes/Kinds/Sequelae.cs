/*
 * Numbers the tick effects explicitly, with gaps after 12 and 66, so a range check can't tell
 * whether a value is defined.
 */
namespace GameHost;

/// <summary>What a periodic effect does on each tick.</summary>
public enum Sequelae
{
    Nothing = 0,
    RecoveryHp = 1,
    RecoveryMp = 2,
    DecreaseHp = 3,
    DecreaseMp = 4,
    Decrease_HP_With_ATK = 5,
    Bleed_Opp = 6,
    Bleed_OPP_ByHarm = 7,
    RecoveryHpHarm = 8,
    Burn_Opp = 9,
    RecoveryHp_Skill = 10,
    RecoveryAtkSpeed = 11,
    RecoveryMoveSpeed = 12,
    Burn_Ext_Opp = 66,
    Poisoning = 70,
    PetrifactionArrow = 71,
}
