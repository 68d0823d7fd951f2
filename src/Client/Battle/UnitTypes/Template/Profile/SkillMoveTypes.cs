/*
 * Packs move types into an int, one bit per MoveType value, which Includes checks against a
 * skill's _moveType.
 */
namespace GameHost;

/// <summary>A set of move types that skills can perform.</summary>
[Flags]
public enum SkillMoveTypes
{
    None = 0,
    Assault = 1 << MoveType.Skill_Assault,
    Raid = 1 << MoveType.Skill_Raid,
    Jumps = 1 << MoveType.Skill_Jump | 1 << MoveType.Skill_Jump_Behind | 1 << MoveType.Skill_Jump_Front,
}

public static class SkillMoveTypeExtensions
{
    /// <summary>
    /// The shift binds before the &amp;; one shared bit suffices, so Jumps matches any of its three
    /// types.
    /// </summary>
    public static bool Includes(this SkillMoveTypes types, BattleSequenceSkillInfo skill) => ((int)types & 1 << skill._moveType) != 0;
}
