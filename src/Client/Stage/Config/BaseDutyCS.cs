namespace GameHost;

/// <summary>Configuration of a duty: a task for the player on a floor. Built by the scripts.</summary>
public sealed class BaseDutyCS
{
    public int id;
    public string? beizhu;
    public string? name;
    public int type;
    public int ShowType_C;
    public int isAutoStart;
    public string? startCondition;
    public string? startExpress;
    public int startCheckPoint;
    public int preDuty;
    public int preDutyEnd;
    public int duration;
    public int CheckType_C;
    public int ShowOnlyDis_C;
    public int ShowConditionType_C;
    public int Begin_Nodes_C;
    public int End_Nodes_C;

    // Node ids, separated by commas; "0" for none. The state nodes are removed once the duty is rewarded.
    public string? State_Node_C;
    public string? Partake_Nodes_C;

    public string? hideShowType;
    public int LeaveEffect;
    public string? DutyDesc_C;
    public int condition1;
    public string? disc1;
    public int condition2;
    public string? disc2;
    public int condition3;
    public string? disc3;
    public int condition4;
    public string? disc4;
    public int condition5;
    public string? disc5;
    public int condition6;
    public string? disc6;
    public int condition7;
    public string? disc7;
    public string? end1Condition;
    public string? end2Condition;
    public string? end3Condition;
    public int end1Gift;
    public string? end1Desc;
    public int end2Gift;
    public string? end2Desc;
    public int end3Gift;
    public string? end3Desc;
    public int failedGift;
    public string? failedDesc;
    public int repeatType;
    public int isAutoFinish;
    public int finishCheckPoint;

    /// <summary>Ids of the duties that follow, separated by commas; "0" for none.</summary>
    public string? nextDuty;

    public int isClose;
    public string? JumpTo;
    public int copyId;

    // Derived by Trans.
    public Duty_ShowType eType;
    public Duty_ShowType eShowType_C;
    public LeaveType eLeaveEffect;
    public List<int> conditionList = [];
    public List<int> stateNodeList = [];
    public List<int> partakeNodeList = [];
    public List<int> nextDutyList = [];

    /// <summary>The conditions that are met at a node, by node id.</summary>
    public Dictionary<int, BaseCondition> conditionNodeMap = [];

    /// <summary>How the state nodes of a finished duty disappear.</summary>
    public enum LeaveType
    {
        None = 0,
        Move = 1,
        Effect = 2,
        Transform = 3,
    }

    /// <summary>Computes the derived fields. Call it exactly once, before the record is used.</summary>
    public void Trans()
    {
        eType = (Duty_ShowType)type;
        eShowType_C = (Duty_ShowType)ShowType_C;
        eLeaveEffect = (LeaveType)LeaveEffect;
        int[] conditions = [condition1, condition2, condition3, condition4, condition5, condition6, condition7];
        conditionList.AddRange(conditions.Where(id => id > 0));
        foreach (var id in conditionList)
            if (InstanceManager.Config.GetBaseCondition(id) is { IsMetAtNode: true } condition)
                conditionNodeMap[condition.param2] = condition;
        partakeNodeList.AddRange(CommaSeparatedListParser.Ints(Partake_Nodes_C));
        stateNodeList.AddRange(CommaSeparatedListParser.Ints(State_Node_C));
        nextDutyList.AddRange(CommaSeparatedListParser.Ints(nextDuty));
    }
}
