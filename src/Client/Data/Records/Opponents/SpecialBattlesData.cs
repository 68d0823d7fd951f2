namespace GameHost;

/// <summary>A battle whose armies are given instead of chosen. Built by the scripts.</summary>
public sealed class SpecialBattlesData
{
    public int specialID;

    /// <summary>By camp: 1 the own side, 2 the enemy.</summary>
    public Dictionary<int, List<SpecialBattlesCorpsDataInfo>> specialBattlesCorpsDataInfoDic = [];

    public List<SpecialBattlesWeaponDataInfo> specialBattlesWeaponDataInfoList = [];
    public int godID;
}
