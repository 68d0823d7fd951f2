namespace GameHost;

/// <summary>A condition of a duty. Built by the scripts.</summary>
public sealed class BaseCondition
{
    public int id;
    public string? des;
    public int luaType;
    public BaseConditionType type;
    public int param1;

    /// <summary>The node's id, if <see cref="IsMetAtNode"/>.</summary>
    public int param2;

    public int param3;
    public int exid;
    public int giftid;

    public bool IsMetAtNode => type is BaseConditionType.KillMonster or BaseConditionType.NodeMissionEnding
        or BaseConditionType.Divination or BaseConditionType.FinishBuild;

    /// <summary>Sets <see cref="type"/> from the number that the scripts filled in.</summary>
    public void Trans() => type = (BaseConditionType)luaType;
}
