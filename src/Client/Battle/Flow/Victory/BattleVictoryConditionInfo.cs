namespace GameHost;

/// <summary>One rule of a victory: the camp that wins when all conditions of the list hold.</summary>
public sealed class BattleVictoryConditionInfo
{
    public int camp;
    public List<int> conditionTypeList = [];
    public int specialTarget;
    public float percent;
}
