namespace GameHost;

/// <summary>All buildings of a map. Filled by scripts.</summary>
public sealed class BuildingsData
{
    public int mapid;
    public Dictionary<int, BuildingDataInfo> buildingDataInfoDic = [];
}
