/*
 * Holds values that RecordReader can fill through the attribute keys, without logic of its own.
 */
namespace GameHost;

/// <summary>The server's record of one reroll of a soul heart.</summary>
public sealed class CorpsHeartsWashEvent
{
    [RecordFieldKey("id")] public int eventId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("soulHeartId")] public int soulHeartId;
    [RecordFieldKey("type")] public int eventType;
    [RecordFieldKey("arrayIndex")] public int arrayIndex;
    /// <summary>
    /// These five fields share the array entry paramsList; none is Required, so RecordReader.Read
    /// leaves a field unchanged when its element is missing.
    /// </summary>
    [RecordFieldKey("paramsList", Element = 0)] public int params1;
    [RecordFieldKey("paramsList", Element = 1)] public int params2;
    [RecordFieldKey("paramsList", Element = 2)] public int params3;
    [RecordFieldKey("paramsList", Element = 3)] public int params4;
    [RecordFieldKey("paramsList", Element = 4)] public int params5;
}
