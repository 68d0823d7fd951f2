namespace GameHost;

/// <summary>What the server remembers of one roll of a soul heart.</summary>
public sealed class CorpsHeartsWashEvent
{
    [Key("id")] public int eventId;
    [Key("ownerId")] public int OwnerId;
    [Key("soulHeartId")] public int soulHeartId;
    [Key("type")] public int eventType;
    [Key("arrayIndex")] public int arrayIndex;
    [Key("paramsList", Element = 0)] public int params1;
    [Key("paramsList", Element = 1)] public int params2;
    [Key("paramsList", Element = 2)] public int params3;
    [Key("paramsList", Element = 3)] public int params4;
    [Key("paramsList", Element = 4)] public int params5;
}
