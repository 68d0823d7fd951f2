namespace GameHost;

/// <summary>One condition of a duty. Built by the scripts.</summary>
public sealed class BaseCondition
{
    public int id;
    public string? des;
    public int luaType;
    public BaseConditionType type;
    public int param1;

    /// <summary>The node, for the conditions that are met at one.</summary>
    public int param2;

    public int param3;
    public int exid;
    public int giftid;

    public bool IsMetAtNode => type is BaseConditionType.KillMonster or BaseConditionType.NodeMissionEnding
        or BaseConditionType.Divination or BaseConditionType.FinishBuild;

    public void Trans() => type = (BaseConditionType)luaType;
}
