using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Duties. Their state is derived from the completed nodes; only which duties were accepted or finished is saved.</summary>
internal sealed partial class CampaignTransaction
{
    private const int SecondsPerDay = 24 * 60 * 60;

    private bool sendsAllDuties;

    private enum DungeonDutyStatus { CanAccept, Accepted, CanFinish, Finished }

    /// <summary>The duties of all floors that the player can reach, without those that wait for another duty.</summary>
    private IEnumerable<DungeonDuty> KnownDuties => floors.Where(floor => floor.Number <= progress.Passed + 1)
        .SelectMany(floor => floor.Duties).Where(duty => duty.RequiredDuty == 0 || progress.Finished.Contains(duty.RequiredDuty));

    /// <summary>Accepts the duty "dutyId" from its giver, or collects its reward from its taker.</summary>
    public JsonObject AdvanceDuty()
    {
        var duty = Array.Find(Floor.Duties, duty => duty.Id == ReadNumber("dutyId")) ?? throw RequestRejectedException.NotPossible;
        switch (StatusOf(duty))
        {
            case DungeonDutyStatus.CanAccept:
                Open(duty.Giver);
                progress.Accepted.Add(duty.Id);
                break;
            case DungeonDutyStatus.CanFinish:
                Open(duty.Rewarder);
                Finish(duty);
                break;
            default:
                throw RequestRejectedException.NotPossible;
        }
        return Object(new { baseId = duty.Id });
    }

    /// <summary>Null if the player does not know the duty yet.</summary>
    private DungeonDutyStatus? StatusOf(DungeonDuty duty)
    {
        if (!KnownDuties.Contains(duty))
            return null;
        if (progress.Finished.Contains(duty.Id))
            return DungeonDutyStatus.Finished;
        if (duty.Giver != 0 && !progress.Accepted.Contains(duty.Id))
            return DungeonDutyStatus.CanAccept;
        return duty.Goals.All(IsDone) ? DungeonDutyStatus.CanFinish : DungeonDutyStatus.Accepted;
    }

    private void Finish(DungeonDuty duty)
    {
        progress.Finished.Add(duty.Id);
        Earn(duty.Coins, duty.Gold);
        if (duty.RemovalStyle == DungeonNodeRemovalStyle.Changed)
            foreach (var node in duty.RemovedNodes.Select(Floor.FindNode).OfType<DungeonNode>())
                SendVariant(node);
    }

    /// <summary>Repeats, because a finished duty can start another whose goals are already met.</summary>
    private void FinishDutiesWithoutRewarder()
    {
        while (KnownDuties.FirstOrDefault(duty => duty.Rewarder == 0 && StatusOf(duty) == DungeonDutyStatus.CanFinish) is { } duty)
            Finish(duty);
    }

    private void ResetDailyDuties()
    {
        if (progress.Day == now / SecondsPerDay)
            return;
        progress.Day = now / SecondsPerDay;
        foreach (var daily in KnownDuties.Where(duty => duty.Kind == DungeonDuty.Kinds.Daily))
        {
            progress.Finished.Remove(daily.Id);
            progress.Done.ExceptWith(daily.Goals);
        }
    }

    /// <summary>Condition ids are derived from the duty's id: 121, 122 … for duty 12.</summary>
    private DungeonDutyStatesSnapshot CreateDutySnapshot() => new(
        [.. KnownDuties.Select(duty => (duty.Id, StatusOf(duty)!.Value))],
        [.. KnownDuties.SelectMany(duty => duty.Goals.Select((goal, i) => (duty.Id, duty.Id * 10 + i + 1, IsDone(goal))))]);

    /// <summary>The client shows a changed condition only when it receives its duty again, so the duty is sent too.</summary>
    private void SendDutyChanges(DungeonDutyStatesSnapshot before)
    {
        var (after, known) = (CreateDutySnapshot(), sendsAllDuties ? new DungeonDutyStatesSnapshot([], []) : before);
        var conditions = after.Conditions.Except(known.Conditions).ToArray();
        foreach (var (duty, id, isMet) in conditions)
            Send(CampaignRequestHandlers.Condition, new { condition = ConditionMessage(duty, id, isMet ? 1 : 0) });
        var duties = after.Duties.Where(duty => !known.Duties.Contains(duty) || conditions.Any(condition => condition.Duty == duty.Id))
            .Select(duty => new { id = duty.Id, baseId = duty.Id, state = (int)duty.Status }).ToArray();
        if (duties.Length > 0)
            Send(CampaignRequestHandlers.Duties, new { duties, areAll = sendsAllDuties });
    }

    private static object ConditionMessage(int duty, int id, int met) => new
    {
        id,
        baseId = id,
        belongTaskId = duty,
        state = met,
        progress = met,
        target = 1,
        tagTime = 0,
        key = 0,
        keyPrefix = "",
        ownerId = 0,
        isGuildTask = false,
    };

    private sealed record DungeonDutyStatesSnapshot(
        (int Id, DungeonDutyStatus Status)[] Duties, (int Duty, int Id, bool IsMet)[] Conditions);
}
