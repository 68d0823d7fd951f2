namespace GameHost;

/// <summary>The buildings of a battlefield. Built by the scripts.</summary>
public sealed class BuildingsData
{
    public int mapid;
    public Dictionary<int, BuildingDataInfo> buildingDataInfoDic = [];
}
