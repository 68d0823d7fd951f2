using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Shows deaths, occupied buildings, finished duties and the positions that the army is guided to. Missing effects are skipped.
/// </summary>
public sealed partial class CopyManager
{
    /// <summary>Seconds for which a dead monster lies before it fades out.</summary>
    private const float CorpseSeconds = 3f;

    /// <summary>
    /// Collider radius of a node at which the effect of a finished duty (a task of the player) has its original size. For other nodes it is
    /// scaled in proportion.
    /// </summary>
    private const float DoneEffectRadius = 1.9f;

    /// <summary>
    /// Only acts on monsters in the kill cache. If the monster has no object yet, its death is played once the object is created.
    /// </summary>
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
        }, CorpseSeconds);
        monster.SpawnAt(monster.Position, "animation/copy/FX_BossDead");
    }

    public void PlayOccupyBuildingAction(int baseDnfRdmId)
    {
        if (FindNodeConfig(baseDnfRdmId) is { nodeType: CopyNodeType.Build_ZYJZ } && GetCopyItemObj(baseDnfRdmId) is { } building)
            Owner.SpawnAt(building.Position, "animation/copy/FX_dnf_UseYanhua");
        UpdateCopyItem(baseDnfRdmId, false);
    }

    /// <summary>
    /// Refreshes the nodes of a duty. If it is finished, its state nodes leave as configured, and the duties that follow are refreshed too.
    /// </summary>
    public void UpdateCopyDuty(int baseDutyId) => RefreshDuty(baseDutyId, []);

    public void UpdateArrowTarget(ArrowTargetInfo arrowTargetInfo)
    {
        foreach (var target in arrowTargetInfo.checkList.Where(target => Owner.Child(TargetEffectName(target)) is null))
            Owner.SpawnAt(target.pos, target.fxPathStr, TargetEffectName(target));
    }

    public void RemoveArrowTarget(ArrowTargetInfo arrowTargetInfo)
    {
        foreach (var target in arrowTargetInfo.checkList.Where(target => !string.IsNullOrEmpty(target.fxPathStr)))
            Owner.Child(TargetEffectName(target)).Destroy();
    }

    private static string TargetEffectName(ArrowTargetItem target) => $"target_fx_{target.posId}";

    private BaseDnfRdmNodeCfgCS? FindNodeConfig(int id) => configManager.getBaseDnfRdmNodeCfgDicById(id);

    /// <summary>
    /// Implements <see cref="UpdateCopyDuty"/>: refreshes the nodes of a duty. If it is finished, also shows
    /// how its nodes leave the floor, and refreshes the duties that follow it. <paramref name="shownDuties"/>
    /// collects the ids of the duties refreshed so far, because duties can follow each other in a circle.
    /// </summary>
    private void RefreshDuty(int id, HashSet<int> shownDuties)
    {
        if (!shownDuties.Add(id) || configManager.GetBaseDuty(id) is not { } duty)
            return;
        var state = copyDataManager.GetDutyData(id)?.eState;
        var isFinished = state == TaskState.FinishAndReward;
        if (isFinished)
        {
            RemoveDutyNodes(duty);
            duty.nextDutyList.ForEach(next => RefreshDuty(next, shownDuties));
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
        if (GetCopyItemObj(node)?.GetOrAdd<RunAwayBehaviour>() is not { } runAway)
            return;
        runAway.SetDoneCall(() =>
        {
            runAway.Enabled = false;
            UpdateCopyItem(node, false);
        });
        runAway.Enabled = true;
        runAway.StartAction();
    }
}
