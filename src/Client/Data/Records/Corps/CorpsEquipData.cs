namespace GameHost;

/// <summary>One piece of equipment; a corps wears up to four.</summary>
public sealed class CorpsEquipData
{
    [Key("id")] public int EquipId;
    [Key("ownerId")] public int OwnerId;
    [Key("baseId")] public int BaseId;
    [Key("lv")] public int Lv;
    [Key("corpsId")] public int CorpsId;
    [Key("quality")] public int Quality;
}
