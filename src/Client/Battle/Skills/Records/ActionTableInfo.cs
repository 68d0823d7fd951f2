namespace GameHost;

/// <summary>An animation that a skill plays with one of its deliveries, and its delay.</summary>
public sealed class ActionTableInfo
{
    [SourceKey("actionName")] public string? actionName;
    [SourceKey("actionDelay")] public float actionDelay;
}
