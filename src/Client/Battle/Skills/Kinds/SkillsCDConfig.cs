namespace GameHost;

/// <summary>Cooldown groups. Skills of one group share a cooldown, except in <see cref="ALONE"/>, where each has its own.</summary>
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
