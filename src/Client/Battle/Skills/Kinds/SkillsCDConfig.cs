namespace GameHost;

/// <summary>Skills of one group cool down together.</summary>
public enum SkillsCDConfig
{
    NothingCD = 0,
    Common = 1,
    HarmCD = 2,
    AssistCD = 3,
    HarmCD_1 = 4,
    AssistCD_1 = 5,
    ALONE = 6,
}
