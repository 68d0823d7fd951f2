/*
 * Reduces the duties attached to a node to one sign and one name plate state. Of folds them in one
 * by one, using Offer where a duty begins or ends and AsGoalOf where it has an open condition. The
 * sign can only become more urgent, whereas a later duty's name state replaces an earlier one's.
 */
using static GameHost.DutyTipEffect;

namespace GameHost;

/// <summary>What a node shows of its duties.</summary>
/// <param name="Tip">The sign over it.</param>
/// <param name="NameState">The state of its name plate; null leaves that as it is.</param>
internal readonly record struct DutySigns(DutyTipEffect Tip, int? NameState)
{
    /// <summary>The most urgent first.</summary>
    private static readonly DutyTipEffect[] Urgency = [QuestionYellow, ShockYellow, QuestionBlue, ShockBlue, QuestionGray, ShockGray, None];

    public static DutySigns Of(BaseDnfRdmNodeCfgCS node, CopyDataManager data)
    {
        var signs = new DutySigns(None, null);
        foreach (var id in node.tdutyIds.Where(id => id != 0))
        {
            if (data.GetDutyData(id) is not { BaseDutySI: { } duty } state)
            {
                signs = signs.Offer(ShockGray);
                continue;
            }
            // Being finishable at this node overrides the duty's recorded state.
            if (node.id == duty.Begin_Nodes_C || node.id == duty.End_Nodes_C)
                signs = signs.Offer(TipFor(data.DutyCanFinish_Chk(state, node.id) ? TaskState.CanFinish : state.eState, duty));
            if (!duty.conditionNodeMap.TryGetValue(node.id, out var condition))
                continue;
            if (data.ConditionWasCompleted_Chk(condition.id))
                signs = signs with { NameState = CopyItemBehaviour.Done };
            else if (state.eState is TaskState.Accepted or TaskState.CanFinish)
                signs = signs.AsGoalOf(duty, node);
        }
        return signs;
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

    /// <summary>
    /// The lower index wins: ShockBlue (3) replaces QuestionGray (4), not the reverse. An unlisted
    /// tip would get -1 and beat every listed one, so Urgency must contain each tip offered.
    /// </summary>
    private DutySigns Offer(DutyTipEffect tip) =>
        Array.IndexOf(Urgency, tip) < Array.IndexOf(Urgency, Tip) ? this with { Tip = tip } : this;

    private DutySigns AsGoalOf(BaseDutyCS duty, BaseDnfRdmNodeCfgCS node)
    {
        // An accepted duty is also given its CanFinish sign here, so a main duty's goal shows
        // QuestionYellow, not QuestionGray. A hidden duty adds no sign, but its monster still gets
        // the name state.
        var signs = duty.eType == Duty_ShowType.hide ? this : Offer(TipFor(TaskState.CanFinish, duty));
        var isMonster = node.nodeType is CopyNodeType.Monster or CopyNodeType.Dialog_MONSTER;
        return isMonster ? signs with { NameState = CopyItemBehaviour.Wanted } : signs;
    }
}
