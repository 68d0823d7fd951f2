namespace GameHost;

/// <summary>The waves that a battle sends in later. Built by the scripts.</summary>
public sealed class RefreshMonsterData
{
    public int refreshID;
    public int roundCount;
    public Dictionary<int, RefreshMonsterDataInfo> refreshMonsterDataInfoDic = [];
}
