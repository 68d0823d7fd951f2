namespace GameHost;

/// <summary>An animation that a skill plays with one of its deliveries, and when.</summary>
public sealed class ActionTableInfo
{
    [Key("actionName")] public string? actionName;
    [Key("actionDelay")] public float actionDelay;
}
