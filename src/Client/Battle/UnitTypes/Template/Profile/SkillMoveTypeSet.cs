/*
 * Represents move types as bits numbered by their MoveType value, so Includes can test a skill's
 * _moveType with one shift.
 */
namespace GameHost;

/// <summary>A set of move types that skills can perform.</summary>
[Flags]
public enum SkillMoveTypeSet
{
    None = 0,
    Assault = 1 << MoveType.Skill_Assault,
    Raid = 1 << MoveType.Skill_Raid,
    Jumps = 1 << MoveType.Skill_Jump | 1 << MoveType.Skill_Jump_Behind | 1 << MoveType.Skill_Jump_Front,
}

public static class SkillMoveTypeSetExtensions
{
    /// <summary>
    /// An int shift uses only the count's low five bits, so _moveType 32 would test bit 0.
    /// </summary>
    public static bool Includes(this SkillMoveTypeSet set, BattleSequenceSkillInfo skill) => ((int)set & 1 << skill._moveType) != 0;
}
