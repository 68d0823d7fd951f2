namespace GameHost;

/// <summary>How a skill is used. 0 stands for an id that is no skill.</summary>
public enum SkillsType
{
    Initiative = 1,
    Passive = 2,
    Initiative_Addition = 3,
    Summon_Skill = 4,
    forcibly = 5,
}
