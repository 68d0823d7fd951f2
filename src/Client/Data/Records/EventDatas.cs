namespace GameHost;

/// <summary>A timed event of the player. The server ends it.</summary>
public sealed class EventDatas
{
    [RecordFieldKey("id")] public int eventId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("baseId")] public int BaseId;
    [RecordFieldKey("module")] public int moduleId;
    [RecordFieldKey("type")] public int eventType;
    [RecordFieldKey("expireTime")] public string? expireTime;
    public List<int> pEventParams = [];
}
