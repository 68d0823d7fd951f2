namespace GameHost;

/// <summary>How a skill is used. 0 means that there is no skill with the id.</summary>
public enum SkillsType
{
    Initiative = 1,
    Passive = 2,
    Initiative_Addition = 3,
    Summon_Skill = 4,
    forcibly = 5,
}
