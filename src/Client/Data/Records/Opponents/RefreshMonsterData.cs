namespace GameHost;

/// <summary>Later waves of a battle. Created by scripts.</summary>
public sealed class RefreshMonsterData
{
    public int refreshID;
    public int roundCount;
    public Dictionary<int, RefreshMonsterDataInfo> refreshMonsterDataInfoDic = [];
}
