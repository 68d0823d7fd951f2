namespace GameHost;

/// <summary>Placement and settings of a building on a battlefield.</summary>
public sealed class BuildingDataInfo : BattlefieldPropTransform
{
    public string? key;

    /// <summary>Id of the monster rounds that a monster point spawns.</summary>
    public int refreshID;

    public float radius;
    public int buildingCamp;
    public string? modelpath;
    public int buildingType;
    public int buildingHp;

    /// <summary>Seconds in which an energy tower gains a point of charge.</summary>
    public float specialTime;
}
