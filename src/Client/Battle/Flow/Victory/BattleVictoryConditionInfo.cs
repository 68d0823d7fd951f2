namespace GameHost;

/// <summary>A victory rule: <see cref="camp"/> wins when all conditions in the list are met.</summary>
public sealed class BattleVictoryConditionInfo
{
    public int camp;
    public List<int> conditionTypeList = [];
    public int specialTarget;
    public float percent;
}
