namespace GameHost;

/// <summary>A part that can be attached to a weapon.</summary>
public sealed class WeaponPartData
{
    [SourceKey("id")] public int WeaponPartId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("basePartId")] public int BaseId;
    [SourceKey("star")] public int Star;
}
