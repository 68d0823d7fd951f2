namespace GameHost;

/// <summary>A part that can be attached to a weapon.</summary>
public sealed class WeaponPartData
{
    [RecordFieldKey("id")] public int WeaponPartId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("basePartId")] public int BaseId;
    [RecordFieldKey("star")] public int Star;
}
