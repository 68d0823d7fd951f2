namespace GameHost;

/// <summary>A battle with predefined armies. Created by scripts.</summary>
public sealed class SpecialBattlesData
{
    public int specialID;

    /// <summary>Corps by camp: 1 is the player's side, 2 the enemy.</summary>
    public Dictionary<int, List<SpecialBattlesCorpsDataInfo>> specialBattlesCorpsDataInfoDic = [];

    public List<SpecialBattlesWeaponDataInfo> specialBattlesWeaponDataInfoList = [];
    public int godID;
}
