namespace GameHost;

/// <summary>What a skill rises in.</summary>
internal enum LevelUpKind
{
    Level,
    Break,
    Star,
}
