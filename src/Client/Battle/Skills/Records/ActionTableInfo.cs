namespace GameHost;

/// <summary>An animation that a skill plays with one of its deliveries, and its delay.</summary>
public sealed class ActionTableInfo
{
    [RecordFieldKey("actionName")] public string? actionName;
    [RecordFieldKey("actionDelay")] public float actionDelay;
}
