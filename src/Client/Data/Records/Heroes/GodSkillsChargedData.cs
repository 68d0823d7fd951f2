namespace GameHost;

/// <summary>How the heroes' energy charges on one map. Created by scripts.</summary>
public sealed class GodSkillsChargedData
{
    public int mMapId;
    public int mEnergyMax;
    public int mEnergyGrow;
    public int mTimeCharged;
    public int mSelfLoseHpCharged;
    public int mEnemyLoseHpCharged;
    public int mSelfTroopDeadCharged;
    public int mEnemyTroopDeadCharged;
    public int mMaxChargedCount;
}
