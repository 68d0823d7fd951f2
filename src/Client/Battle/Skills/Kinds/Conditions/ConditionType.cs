namespace GameHost;

/// <summary>The condition that makes a skill ready to be cast.</summary>
public enum ConditionType
{
    CD = 0,
    ATK_COUNT = 1,
    DEF_COUNT = 2,
    SELECT_LITTLE_ARMOR = 3,
    COUNT_LIMIT_ONE = 4,
    CD_LIMIT_COMMON = 5,
    DISTANCE_PROBABILITY = 6,
    HP_CHANGE_SELF = 7,
    SLOW_PROBABILITY = 8,
    DEATH_TRIGGER = 9,
    HP_REDUCE_RATE = 10,
    STRIKE_BACK = 11,
    Skill_COUNT = 12,
    Skill_Frequency = 20,
    BUFF_PROBABILITY = 51,
    Cooperate_Skill = 52,
    Zoarium_Skill = 53,
    DoubleHitPoint = 54,
}
