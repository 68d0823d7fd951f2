namespace GameHost;

/// <summary>One building of a battlefield.</summary>
public sealed class BuildingDataInfo : BattlefieldPropPlacement
{
    public string? key;

    /// <summary>The waves that a monster point sends.</summary>
    public int refreshID;

    public float radius;
    public int buildingCamp;
    public string? modelpath;
    public int buildingType;
    public int buildingHp;

    /// <summary>Seconds an energy tower needs for one step of its charge.</summary>
    public float specialTime;
}
