namespace GameHost;

/// <summary>The three levels of a skill that can be raised separately; see <see cref="SkillUpgradeLevels"/>.</summary>
internal enum SkillUpgradeKind
{
    Level,
    Break,
    Star,
}
