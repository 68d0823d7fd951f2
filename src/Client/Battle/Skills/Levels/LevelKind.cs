namespace GameHost;

/// <summary>What a skill rises in.</summary>
internal enum LevelKind
{
    Level,
    Break,
    Star,
}
