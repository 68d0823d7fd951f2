namespace GameHost;

/// <summary>A corps of a later wave.</summary>
public sealed class RefreshMonsterDataInfo
{
    public int corpsID;
    public float refresTime;
    public int roundFlag;
}
