namespace GameHost;

/// <summary>How a battle ends when neither side has won. Filled by scripts.</summary>
public sealed class BattleEndingCondition
{
    public int conditionID;
    public int kills;
    public float fightingTime;
    public int specialType;
    public float percent;

    /// <summary>A <see cref="BattleEndingConditionType"/>.</summary>
    public int ntype;

    public int nCamp;
}

public enum BattleEndingConditionType
{
    EndingCondition_CountDown = 0,
    EndingCondition_CountDown_MagicTower = 1,
    EndingCondition_CountDown_Customization = 2,
    EndingCondition_CountDown_Customization_1 = 3,
}
