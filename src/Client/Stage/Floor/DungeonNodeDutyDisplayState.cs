using static GameHost.DutyTipEffect;

namespace GameHost;

/// <summary>What a node displays about its duties.</summary>
/// <param name="Tip">The marker above it.</param>
/// <param name="NameState">The state of its name plate; null leaves it unchanged.</param>
internal readonly record struct DungeonNodeDutyDisplayState(DutyTipEffect Tip, int? NameState)
{
    /// <summary>
    /// All markers that a duty (a task of the player) can show above a node, the most urgent first. A node with several duties shows only
    /// the most urgent marker.
    /// </summary>
    private static readonly DutyTipEffect[] Urgency = [QuestionYellow, ShockYellow, QuestionBlue, ShockBlue, QuestionGray, ShockGray, None];

    public static DungeonNodeDutyDisplayState ForNode(BaseDnfRdmNodeCfgCS node, CopyDataManager data)
    {
        var display = new DungeonNodeDutyDisplayState(None, null);
        foreach (var id in node.tdutyIds.Where(id => id != 0))
        {
            if (data.GetDutyData(id) is not { BaseDutySI: { } duty } state)
            {
                display = display.ForOffer(ShockGray);
                continue;
            }
            if (node.id == duty.Begin_Nodes_C || node.id == duty.End_Nodes_C)
                display = display.ForOffer(TipFor(data.DutyCanFinish_Chk(state, node.id) ? TaskState.CanFinish : state.eState, duty));
            if (!duty.conditionNodeMap.TryGetValue(node.id, out var condition))
                continue;
            if (data.ConditionWasCompleted_Chk(condition.id))
                display = display with { NameState = CopyItemBehaviour.ConditionMet };
            else if (state.eState is TaskState.Accepted or TaskState.CanFinish)
                display = display.ForGoal(duty, node);
        }
        return display;
    }

    private static DutyTipEffect TipFor(TaskState state, BaseDutyCS duty) => (state, duty.eShowType_C) switch
    {
        (TaskState.CanAccept, Duty_ShowType.main) => ShockYellow,
        (TaskState.CanAccept, Duty_ShowType.theme) => ShockBlue,
        (TaskState.Accepted, _) => QuestionGray,
        (TaskState.CanFinish, Duty_ShowType.main) => QuestionYellow,
        (TaskState.CanFinish, Duty_ShowType.theme) => QuestionBlue,
        _ => None,
    };

    private DungeonNodeDutyDisplayState ForOffer(DutyTipEffect tip) =>
        Array.IndexOf(Urgency, tip) < Array.IndexOf(Urgency, Tip) ? this with { Tip = tip } : this;

    private DungeonNodeDutyDisplayState ForGoal(BaseDutyCS duty, BaseDnfRdmNodeCfgCS node)
    {
        var state = duty.eType == Duty_ShowType.hide ? this : ForOffer(TipFor(TaskState.CanFinish, duty));
        var isMonster = node.nodeType is CopyNodeType.Monster or CopyNodeType.Dialog_MONSTER;
        return isMonster ? state with { NameState = CopyItemBehaviour.MustBeBeaten } : state;
    }
}
