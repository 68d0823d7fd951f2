/*
 * Names the numeric codes for sides, troop types, races and ranks.
 */
namespace GameHost;

/// <summary>
/// Cast to and from plain int camps, so the numbers must stay; WarriorName_Load counts other values
/// as neither side.
/// </summary>
public enum Camp
{
    Self = 1,
    Enemy = 2,
}

public enum Army_Type
{
    Army_Nothing = 0,
    Army_Aggressivity = 1,
    Army_Defensive = 2,
    Army_Surprise = 3,
    Army_Shoot = 4,
    Army_Magic = 5,
}

public enum Army_Race
{
    Army_Nothing = 0,
    Army_Human = 1,
    Army_Orcs = 2,
    Army_Forest = 3,
    Army_Ghost = 4,
    Army_Hell = 5,
    Army_Desert = 6,
    Army_Nagas = 7,
}

public enum MilitaryRank
{
    Sapper = 0,
    Platoon = 1,
    CompanyCommander = 2,
    BattalionCommander = 3,
    RegimentalCommander = 4,
    brigadier = 5,
}
