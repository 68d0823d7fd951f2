using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Finds out when the army has reached the node that it was sent to.</summary>
public sealed partial class CopyMapManager
{
    /// <summary>How far from its capsule a node is reached.</summary>
    private const float NodeContactDistance = 3f;

    private PickupProgressRing clickRing = new(null);

    /// <summary>The node that the army is walking to; one at most.</summary>
    public List<int> selectObject { get; } = [];

    public SceneObject? clickAni => clickRing.Object;

    public void addSelectNpc(int baseDnfRdmId)
    {
        HideClickAni();
        clearSelectNpc();
        selectObject.Add(baseDnfRdmId);
    }

    public void clearSelectNpc() => selectObject.Clear();

    public void HideClickAni() => clickRing.Hide();

    private void CheckArrival()
    {
        if (selectObject is [var id, ..] && IsSettled(id))
            clearSelectNpc();
        if (selectObject.Count == 0 && clickRing.IsPlaying)
            HideClickAni();
    }

    /// <summary>True once the army has met the node, or never will.</summary>
    private bool IsSettled(int id)
    {
        // A far node gets its object later.
        if (Floor.GetCopyItemObj(id) is not { } node)
            return copyDataManager.CheckIsRemoveItem(id);
        if (Vector3.Distance(node.Position, GetRolePosition()) >= (node.Get<CapsuleCollider>()?.Radius
            ?? 0f) * node.LocalScale.X + NodeContactDistance)
        {
            if (clickRing.IsPlaying)
                HideClickAni();
            return false;
        }
        Army?.StopWhenClickBuilding();
        if (node.Get<CopyItemBehaviour>() is not { nodeBaseInfo: var info }
            || StageScriptQueries.Call<int, bool?>("CopyDataMgr", "CheckCanDoTask", id) is not true)
        {
            RecordCurPosition();
            return true;
        }
        if (info is { nShowType: 0, nTrigger: TriggerType.Gift } && !IsPickupComplete(node, info))
            return false;
        RecordCurPosition();
        // A great box must stay for its show, though the server will say at once that it is taken.
        if (CopyUtil.HoardOf(configManager.getBaseDnfRdmNodeCfgDicById(id)) is not null)
            copyDataManager.SetDontUpdateNodeId(id);
        ScriptScreenEvents.Raise("CLICK_COPY_MONSTER", info);
        return true;
    }

    /// <summary>Before a gift is taken, a ring fills around it.</summary>
    private bool IsPickupComplete(SceneObject node, NodeBaseInfo info)
    {
        if (clickRing.IsPlaying || clickRing.IsMissing)
            return !clickRing.IsFilling;
        if (clickRing.TryStart(info.vecPostion, node.Get<CopyObjectBehaviour>()?.footProScale ?? 1f))
            playerArm?.TurnTowards(node.Position);
        return false;
    }
}
