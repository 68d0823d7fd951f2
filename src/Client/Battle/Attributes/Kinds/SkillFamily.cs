namespace GameHost;

/// <summary>Skills that are recognised by their id, divided by ten million. All other skills belong to ordinary units.</summary>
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
