namespace GameHost;

/// <summary>A piece of equipment; a corps has up to four.</summary>
public sealed class CorpsEquipData
{
    [SourceKey("id")] public int EquipId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("baseId")] public int BaseId;
    [SourceKey("lv")] public int Lv;
    [SourceKey("corpsId")] public int CorpsId;
    [SourceKey("quality")] public int Quality;
}
