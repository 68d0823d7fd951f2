namespace GameHost;

/// <summary>The server's record of one reroll of a soul heart.</summary>
public sealed class CorpsHeartsWashEvent
{
    [SourceKey("id")] public int eventId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("soulHeartId")] public int soulHeartId;
    [SourceKey("type")] public int eventType;
    [SourceKey("arrayIndex")] public int arrayIndex;
    [SourceKey("paramsList", Element = 0)] public int params1;
    [SourceKey("paramsList", Element = 1)] public int params2;
    [SourceKey("paramsList", Element = 2)] public int params3;
    [SourceKey("paramsList", Element = 3)] public int params4;
    [SourceKey("paramsList", Element = 4)] public int params5;
}
