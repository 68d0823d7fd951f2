namespace GameHost;

/// <summary>A timed event of the player. The server ends it.</summary>
public sealed class EventDatas
{
    [SourceKey("id")] public int eventId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("baseId")] public int BaseId;
    [SourceKey("module")] public int moduleId;
    [SourceKey("type")] public int eventType;
    [SourceKey("expireTime")] public string? expireTime;
    public List<int> pEventParams = [];
}
