namespace GameHost;

/// <summary>When a battle is won. Built by the scripts.</summary>
public sealed class BattleVictoryCondition
{
    public int conditionID;

    /// <summary>The soldier whose fall decides the battle.</summary>
    public int specialTarget;

    /// <summary>The share of its health at which the special soldier counts as fallen.</summary>
    public float percent;

    /// <summary>Seconds after which the battle is decided.</summary>
    public float fightingTime;

    public List<BattleVictoryConditionInfo> mVictoryConditionInfoList = [];
    public int killCount;
    public int killReliefCount;
}
