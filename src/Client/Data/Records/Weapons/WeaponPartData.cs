namespace GameHost;

/// <summary>One part that can be fitted to a weapon.</summary>
public sealed class WeaponPartData
{
    [SourceKey("id")] public int WeaponPartId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("basePartId")] public int BaseId;
    [SourceKey("star")] public int Star;
}
