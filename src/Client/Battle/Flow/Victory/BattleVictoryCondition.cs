namespace GameHost;

/// <summary>When a battle is won. Filled by scripts.</summary>
public sealed class BattleVictoryCondition
{
    public int conditionID;

    /// <summary>Kind of the special soldier whose death decides the battle.</summary>
    public int specialTarget;

    /// <summary>Remaining health at which the special soldier counts as dead, as a fraction of the maximum.</summary>
    public float percent;

    /// <summary>Seconds after which the battle is decided.</summary>
    public float fightingTime;

    public List<BattleVictoryConditionInfo> mVictoryConditionInfoList = [];
    public int killCount;
    public int killReliefCount;
}
