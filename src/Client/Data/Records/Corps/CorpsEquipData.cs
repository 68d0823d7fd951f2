namespace GameHost;

/// <summary>A piece of equipment; a corps has up to four.</summary>
public sealed class CorpsEquipData
{
    [RecordFieldKey("id")] public int EquipId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("baseId")] public int BaseId;
    [RecordFieldKey("lv")] public int Lv;
    [RecordFieldKey("corpsId")] public int CorpsId;
    [RecordFieldKey("quality")] public int Quality;
}
