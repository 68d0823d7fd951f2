/*
 * Names the targeting rules by explicit numbers with gaps; casting a number from a gap, such as 6,
 * throws nothing and gives a value that no member names.
 */
namespace GameHost;

/// <summary>How a soldier selects the target of a skill.</summary>
public enum DesType
{
    /// <summary>
    /// As 0, this is also what a field of this type holds until it is assigned.
    /// </summary>
    All = 0,
    Self = 1,
    Friend = 2,
    Enemy = 3,
    Opposite_Troop_Unit_Require_Leader = 4,
    Opposite_Troop_Unit_Require_LittleArmor = 5,
    Enemy_MaxHarmer = 8,
    Enemy_DIR = 9,
    Enemy_MinHp = 11,
    Enemy_Dis = 12,
    Enemy_Farthest_Troop = 14,
    Friend_Troop_Center = 16,
    Opposite_MinimumHp_Unit_Require_Leader = 17,
    Friend_Defensive_Troop = 18,
    Enemy_MaxATK_Troop = 19,
    Enemy_SecondATK_Troop = 20,
    Enemy_Farthes = 21,
    Enemy_LittleArmor_Leader = 22,
    Aromor_Leader_Uuit = 25,
    StrikeBack = 26,
    Random = 50,
    Friend_Troop_Min_Hp_Unit_Min_Hp = 51,
    Opposite_Troop_Max_Amount_Unit_Max_Hp = 53,
}
