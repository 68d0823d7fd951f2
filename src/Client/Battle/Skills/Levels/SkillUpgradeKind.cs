namespace GameHost;

/// <summary>The kind of upgrade that a skill gets.</summary>
internal enum SkillUpgradeKind
{
    Level,
    Break,
    Star,
}
