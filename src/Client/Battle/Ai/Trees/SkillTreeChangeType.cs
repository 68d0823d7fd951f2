namespace GameHost;

/// <summary>The behaviour tree that a unit has requested for the movement of its current skill.</summary>
public enum SkillTreeChangeType
{
    None = 0,
    Sword = 1,
    DragonKnight = 2,
    SkillJump = 3,
    SuddenStrike = 4,
    ChannelSkill = 5,
    SkillRaid = 6,
    FixedDistanceAssault = 7,
}
