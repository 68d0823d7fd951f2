using System.Text.Json.Nodes;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>Duties and their conditions, and the nodes that appear and disappear with them.</summary>
public sealed partial class CopyDataManager
{
    public Dictionary<int, DutyData> Server_DutyData { get; } = [];

    public Dictionary<int, ConditionData> Server_ConditionData { get; } = [];

    /// <summary>Stores the duty's state. Outside the dungeon it takes effect when the next floor is entered.</summary>
    public void UpdateDutyData(DutyData dutyData)
    {
        dutyData.Trans();
        Server_DutyData[dutyData.baseId] = dutyData;
        if (IsInCopy)
            UpdateDutyNode(dutyData);
        Event.fireIn(DungeonEventNames.UpdateDuty, dutyData.baseId);
    }

    public DutyData? GetDutyData(int baseDutyId) => Server_DutyData.GetValueOrDefault(baseDutyId);

    public void ClearDutyData() => Server_DutyData.Clear();

    /// <summary>
    /// Reveals the participating nodes of an active duty until their condition is met. A rewarded duty loses its state nodes.
    /// </summary>
    public void UpdateDutyNode(DutyData dutyData)
    {
        if (dutyData.BaseDutySI is not { } duty)
            return;
        var isUnderWay = dutyData.eState is not (TaskState.CanAccept or TaskState.FinishAndReward);
        var done = duty.partakeNodeList.Count > 0 ? GetFinishNodesAboutTask(dutyData) : [];
        foreach (var node in duty.partakeNodeList)
        {
            if (isUnderWay && !done.ContainsKey(node))
                FindState(node)?.isHideByDuty = false;
            else
                RemoveCopyItemData(node);
        }
        if (dutyData.eState == TaskState.FinishAndReward)
            duty.stateNodeList.ForEach(RemoveCopyItemData);
    }

    /// <summary>The nodes at which conditions of the duty have been met.</summary>
    public Dictionary<int, bool> GetFinishNodesAboutTask(DutyData dutyData)
    {
        var nodes = new Dictionary<int, bool>();
        foreach (var id in dutyData.BaseDutySI?.conditionList ?? [])
        {
            if (Config.GetBaseCondition(id) is not { } condition)
                Log.Error($"{id} in basecondition can not find ");
            else if (ConditionWasCompleted_Chk(id) && condition is { IsMetAtNode: true, param2: > 0 })
                nodes[condition.param2] = true;
        }
        return nodes;
    }

    /// <summary>Whether the duty can be finished, or only lacks the condition that is met at this node.</summary>
    public bool DutyCanFinish_Chk(DutyData dutyData, int nNodeId)
    {
        if (dutyData.eState != TaskState.Accepted)
            return dutyData.eState == TaskState.CanFinish;
        return dutyData.BaseDutySI?.conditionList.FindAll(id => !ConditionWasCompleted_Chk(id)) is [var last]
            && Config.GetBaseCondition(last) is { IsMetAtNode: true } condition && condition.param2 == nNodeId;
    }

    public bool ConditionWasCompleted_Chk(int nBaseConditionId) =>
        Server_ConditionData.GetValueOrDefault(nBaseConditionId) is { state: (int)ConditionState.Finished };

    /// <summary>Stores the condition's progress. The map shows it with the next update of its duty.</summary>
    public void UpdateConditionData(int nBaseConditionId, JsonObject tLuaTable) =>
        Server_ConditionData[nBaseConditionId] = ConditionData.Read(tLuaTable);

    private void ReadCondition(JsonObject data)
    {
        var condition = data.Required<JsonObject>("condition");
        UpdateConditionData(condition.Required<int>("baseId"), condition);
    }
}
