namespace GameHost;

/// <summary>One part that can be fitted to a weapon.</summary>
public sealed class WeaponPartData
{
    [Key("id")] public int WeaponPartId;
    [Key("ownerId")] public int OwnerId;
    [Key("basePartId")] public int BaseId;
    [Key("star")] public int Star;
}
