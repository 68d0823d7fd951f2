namespace GameHost;

/// <summary>Morale skills and those of commanders are told by the ten millions of their ids.</summary>
public enum SkillFamily
{
    Morale = 5,
    God = 7,
    Commander = 8,
    Artifact = 9,
}

public static class SkillFamilies
{
    public static SkillFamily Of(int sid) => (SkillFamily)(sid / 10_000_000);
}
