namespace GameHost;

/// <summary>A soldier that was still in its troop when the battle ended.</summary>
public sealed class Report_Unit
{
    public int _camp;

    /// <summary>The kind of soldier.</summary>
    public int _modeid;

    /// <summary>The share of its health that is left.</summary>
    public float _ratio;

    public int _serverId;
    public int _curHp;
    public int _place;
}
