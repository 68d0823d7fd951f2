namespace GameHost;

/// <summary>The behaviour trees of a unit, used as indices into its tree array. At most one runs at a time.</summary>
public enum BehaviorTreeType
{
    Attack = 0,
    Skill = 1,
    SkillSword = 2,
    SkillDragonKnight = 3,
    SkillJump = 4,
    SuddenStrike = 5,
    Charm = 6,
    TDMode = 7,
    ChannelSkill = 8,
    SkillRaid = 9,
    FixedDistanceAssault = 10,
    Count = 11,
}
