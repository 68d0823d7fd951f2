using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Deaths, occupations, finished duties and the places that the army is guided to. An effect that is missing is left out.
/// </summary>
public sealed partial class CopyManager
{
    /// <summary>Seconds that a beaten monster lies before it fades.</summary>
    private const float BodySeconds = 3f;

    /// <summary>The radius of the node that the effect of a finished duty is drawn for.</summary>
    private const float DoneEffectRadius = 1.9f;

    /// <summary>Only for a monster in the kill cache. One that has no object yet dies when it gets one.</summary>
    public void PlayMonsterDieAction(int baseDnfRdmId)
    {
        if (!copyDataManager.cacheKillMonsterList.ContainsKey(baseDnfRdmId))
            return;
        if (GetCopyItemObj(baseDnfRdmId) is not { } monster)
        {
            copyDataManager.cacheKillMonsterList[baseDnfRdmId] = KillCacheState.Die;
            return;
        }
        copyDataManager.DeleteKillMonsterCache(baseDnfRdmId);
        monster.Get<Animator>()?.Play("Dead");
        monster.GetOrAdd<MonsterTransparencyCtrl>().SetMonsterFadeOut(() =>
        {
            if (this.Exists())
                UpdateCopyItem(baseDnfRdmId, false);
        }, BodySeconds);
        monster.SpawnAt(monster.Position, "animation/copy/FX_BossDead");
    }

    public void PlayOccupyBuildingAction(int baseDnfRdmId)
    {
        if (NodeOf(baseDnfRdmId) is { nodeType: CopyNodeType.Build_ZYJZ } && GetCopyItemObj(baseDnfRdmId) is { } building)
            Owner.SpawnAt(building.Position, "animation/copy/FX_dnf_UseYanhua");
        UpdateCopyItem(baseDnfRdmId, false);
    }

    /// <summary>
    /// Refreshes the nodes of a duty. When it is finished they leave in its manner, and the duties after it have their turn.
    /// </summary>
    public void UpdateCopyDuty(int baseDutyId) => ShowDuty(baseDutyId, []);

    public void UpdateArrowTarget(ArrowTargetInfo arrowTargetInfo)
    {
        foreach (var place in arrowTargetInfo.checkList.Where(place => Owner.Child(MarkOf(place)) is null))
            Owner.SpawnAt(place.pos, place.fxPathStr, MarkOf(place));
    }

    public void RemoveArrowTarget(ArrowTargetInfo arrowTargetInfo)
    {
        foreach (var place in arrowTargetInfo.checkList.Where(place => !string.IsNullOrEmpty(place.fxPathStr)))
            Owner.Child(MarkOf(place)).Destroy();
    }

    private static string MarkOf(ArrowTargetItem place) => $"target_fx_{place.posId}";

    private BaseDnfRdmNodeCfgCS? NodeOf(int id) => configManager.getBaseDnfRdmNodeCfgDicById(id);

    /// <summary>Duties may follow each other in a circle; each is shown once.</summary>
    private void ShowDuty(int id, HashSet<int> shownDuties)
    {
        if (!shownDuties.Add(id) || configManager.GetBaseDuty(id) is not { } duty)
            return;
        var state = copyDataManager.GetDutyData(id)?.eState;
        var isFinished = state == TaskState.FinishAndReward;
        if (isFinished)
        {
            RemoveDutyNodes(duty);
            duty.nextDutyList.ForEach(next => ShowDuty(next, shownDuties));
        }
        List<int> nodes = [duty.Begin_Nodes_C, duty.End_Nodes_C, .. duty.partakeNodeList];
        if (isFinished || state == TaskState.Accepted)
            nodes.AddRange(duty.conditionNodeMap.Keys);
        foreach (var node in nodes.Except(isFinished ? [0, .. duty.stateNodeList] : [0]))
            UpdateCopyItem(node, false);
    }

    private void RemoveDutyNodes(BaseDutyCS duty)
    {
        if (duty.eLeaveEffect == BaseDutyCS.LeaveType.Effect && GetCopyItemObj(duty.End_Nodes_C) is { } end)
        {
            var size = end.Get<CapsuleCollider>()?.Radius / DoneEffectRadius ?? 1f;
            Owner.SpawnAt(end.Position, "animation/copy/FX_NPCMission", $"done_effect_{duty.End_Nodes_C}")?.LocalScale = new Vector3(size);
        }
        foreach (var node in duty.stateNodeList)
        {
            if (duty.eLeaveEffect == BaseDutyCS.LeaveType.Move)
                StartRunningAway(node);
            else
                UpdateCopyItem(node, false);
        }
    }

    private void StartRunningAway(int node)
    {
        allEffectDic.GetValueOrDefault(node)?.Active = false;
        if (GetCopyItemObj(node)?.GetOrAdd<RunAwayBehaviour>() is not { } flight)
            return;
        flight.SetDoneCall(() =>
        {
            flight.Enabled = false;
            UpdateCopyItem(node, false);
        });
        flight.Enabled = true;
        flight.StartAction();
    }
}
