namespace GameHost;

/// <summary>How far the player has come in the dungeon, which has a normal and an advanced series of floors.</summary>
public sealed class RoleCopyData
{
    // The highest floor that is passed; 0 for none.
    public int m_nNormMaxFloor;
    public int m_nAdvMaxFloor;

    public int m_nNormCurrFloor;
    public int m_nAdvCurrFloor;
    public int m_CurrEnterFloor;

    // What was done on the entered floor.
    public int m_killCount;
    public int m_occupiedCount;
    public int m_gotCount;

    public int m_wishWellLevel;
    public int m_wishWellExp;

    /// <summary>By node.</summary>
    public Dictionary<int, WishTimeClass> m_wishTimes = [];

    /// <summary>The nodes of the guild's bosses that are beaten, each under itself.</summary>
    public Dictionary<int, int> m_guildBossKilleds = [];

    /// <summary>The one that is being fought; 0 for none.</summary>
    public int m_curGuildBossNodeId;
}

/// <summary>How many wishes were made at a node.</summary>
public sealed class WishTimeClass
{
    public int nodeId;
    public int wishTimes;
}
