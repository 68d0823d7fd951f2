namespace GameHost;

/// <summary>One building: local position, Euler angles and what it is.</summary>
public sealed class BuildingDataInfo
{
    public string? key;
    public float x;
    public float y;
    public float z;
    public float rx;
    public float ry;
    public float rz;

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
