namespace GameHost;

/// <summary>The tree that a soldier has asked for, to carry out the movement of the skill he has cast.</summary>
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
