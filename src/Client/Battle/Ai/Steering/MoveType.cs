/*
 * Selects the branch of the steering's fixed step; types without one at most turn the unit towards
 * its target.
 */
namespace GameHost;

/// <summary>How the steering moves a unit.</summary>
public enum MoveType
{
    /// <summary>
    /// Must stay 0, because the steering ends a move by resetting its data to default.
    /// </summary>
    Stop_Move = 0,
    Normal_Move = 1,
    Skill_Move = 2,
    Skill_Assault = 3,
    Skill_Jump = 4,
    SuddenStrike = 5,
    Skill_Jump_Behind = 6,
    Skill_Jump_Front = 7,
    AI_Move = 8,
    Charm_Move = 9,
    Taunt_Move = 10,
    ChannelSkill = 11,
    Skill_Raid = 12,
    FixedDistanceAssault = 13,
    Skill_Jump_Back = 14,
}
