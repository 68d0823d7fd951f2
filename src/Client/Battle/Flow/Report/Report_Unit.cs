namespace GameHost;

/// <summary>A soldier that was still in its troop when the battle ended.</summary>
public sealed class Report_Unit
{
    public int _camp;

    /// <summary>Kind of soldier.</summary>
    public int _modeid;

    /// <summary>Remaining health, as a fraction of the maximum.</summary>
    public float _ratio;

    public int _serverId;
    public int _curHp;
    public int _place;
}
