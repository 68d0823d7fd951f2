namespace GameHost;

/// <summary>A timed event of the player. The server ends it.</summary>
public sealed class EventDatas
{
    [Key("id")] public int eventId;
    [Key("ownerId")] public int OwnerId;
    [Key("baseId")] public int BaseId;
    [Key("module")] public int moduleId;
    [Key("type")] public int eventType;
    [Key("expireTime")] public string? expireTime;
    public List<int> pEventParams = [];
}
