namespace GameHost;

/// <summary>The player's progress in the dungeon, which has a normal and an advanced series of floors.</summary>
public sealed class RoleCopyData
{
    // The highest floor passed; 0 for none.
    public int m_nNormMaxFloor;
    public int m_nAdvMaxFloor;

    public int m_nNormCurrFloor;
    public int m_nAdvCurrFloor;
    public int m_CurrEnterFloor;

    // Counters of the entered floor.
    public int m_killCount;
    public int m_occupiedCount;
    public int m_gotCount;

    public int m_wishWellLevel;
    public int m_wishWellExp;

    /// <summary>Wishes made at each node, by node id.</summary>
    public Dictionary<int, WishTimeClass> m_wishTimes = [];

    /// <summary>Node ids of the beaten guild bosses. Each id is its own value.</summary>
    public Dictionary<int, int> m_guildBossKilleds = [];

    /// <summary>Node id of the guild boss that is being fought; 0 for none.</summary>
    public int m_curGuildBossNodeId;
}

/// <summary>The number of wishes made at a node.</summary>
public sealed class WishTimeClass
{
    public int nodeId;
    public int wishTimes;
}
