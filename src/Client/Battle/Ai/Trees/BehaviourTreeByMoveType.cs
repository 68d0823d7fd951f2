/*
 * Translates in two steps: HeroIsSkillChangeType stores the result of RequestFor on the unit, and
 * HeroChangeTreeToSkillType later passes it to TreeFor. For example, Skill_Assault becomes the
 * request DragonKnight, which selects the tree SkillDragonKnight. A new kind of request needs an
 * arm in both methods.
 */
namespace GameHost;

/// <summary>Maps a skill's movement to the behaviour tree that carries it out.</summary>
internal static class BehaviourTreeByMoveType
{
    /// <summary>
    /// The four jump moves share one request. Unlisted moves give None, on which
    /// HeroIsSkillChangeType fails.
    /// </summary>
    public static SkillTreeChangeType RequestFor(MoveType move) => move switch
    {
        MoveType.Skill_Move => SkillTreeChangeType.Sword,
        MoveType.Skill_Assault => SkillTreeChangeType.DragonKnight,
        MoveType.Skill_Jump or MoveType.Skill_Jump_Behind or MoveType.Skill_Jump_Front or MoveType.Skill_Jump_Back =>
            SkillTreeChangeType.SkillJump,
        MoveType.SuddenStrike => SkillTreeChangeType.SuddenStrike,
        MoveType.ChannelSkill => SkillTreeChangeType.ChannelSkill,
        MoveType.Skill_Raid => SkillTreeChangeType.SkillRaid,
        MoveType.FixedDistanceAssault => SkillTreeChangeType.FixedDistanceAssault,
        _ => SkillTreeChangeType.None,
    };

    /// <summary>
    /// Null means no switch. A request without an arm here is lost silently, since the caller
    /// resets it either way.
    /// </summary>
    public static BehaviorTreeType? TreeFor(SkillTreeChangeType request) => request switch
    {
        SkillTreeChangeType.Sword => BehaviorTreeType.SkillSword,
        SkillTreeChangeType.DragonKnight => BehaviorTreeType.SkillDragonKnight,
        SkillTreeChangeType.SkillJump => BehaviorTreeType.SkillJump,
        SkillTreeChangeType.SuddenStrike => BehaviorTreeType.SuddenStrike,
        SkillTreeChangeType.ChannelSkill => BehaviorTreeType.ChannelSkill,
        SkillTreeChangeType.SkillRaid => BehaviorTreeType.SkillRaid,
        SkillTreeChangeType.FixedDistanceAssault => BehaviorTreeType.FixedDistanceAssault,
        _ => null,
    };
}
