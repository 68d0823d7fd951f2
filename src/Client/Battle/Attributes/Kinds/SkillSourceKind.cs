namespace GameHost;

/// <summary>Skills that are recognised by their id, divided by ten million. All other skills belong to ordinary units.</summary>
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
