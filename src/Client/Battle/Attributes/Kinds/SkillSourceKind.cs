namespace GameHost;

/// <summary>
/// The source of a skill: the skill's id divided by ten million. All other values mean that it belongs to ordinary units.
/// </summary>
public enum SkillSourceKind
{
    Morale = 5,
    God = 7,
    Commander = 8,
    Artifact = 9,
}

public static class SkillSourceKindLookup
{
    public static SkillSourceKind Of(int sid) => (SkillSourceKind)(sid / 10_000_000);
}
