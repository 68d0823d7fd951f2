using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Detects when the army has reached the node that it was sent to.</summary>
public sealed partial class CopyMapManager
{
    /// <summary>The army has reached a node when it is closer than this to the node's capsule collider.</summary>
    private const float NodeContactDistance = 3f;

    private PickupProgressRing clickRing = new(null);

    /// <summary>The node that the army is walking to; at most one entry.</summary>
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
        if (selectObject is [var id, ..] && IsVisitFinished(id))
            clearSelectNpc();
        if (selectObject.Count == 0 && clickRing.IsPlaying)
            HideClickAni();
    }

    /// <summary>
    /// Continues the army's visit to the node with this id: once the army is close enough, stops it,
    /// lets it pick up a gift, and notifies the scripts. Returns true when that is done or impossible.
    /// </summary>
    private bool IsVisitFinished(int id)
    {
        // The objects of distant nodes are created later.
        if (Floor.GetCopyItemObj(id) is not { } node)
            return copyDataManager.CheckIsRemoveItem(id);
        var radius = node.Get<CapsuleCollider>()?.Radius ?? 0f;
        if (Vector3.Distance(node.Position, GetRolePosition()) >= radius * node.LocalScale.X + NodeContactDistance)
        {
            if (clickRing.IsPlaying)
                HideClickAni();
            return false;
        }
        Army?.StopWhenClickBuilding();
        if (node.Get<CopyItemBehaviour>() is not { nodeBaseInfo: var info }
            || DungeonToScriptCalls.Call<int, bool?>("CopyDataMgr", "CheckCanDoTask", id) is not true)
        {
            RecordCurPosition();
            return true;
        }
        if (info is { nShowType: 0, nTrigger: TriggerType.Gift } && !IsPickupComplete(node, info))
            return false;
        RecordCurPosition();
        // A large box must stay for its opening, although the server reports it as taken at once.
        if (CopyUtil.LargeBoxModelPrefixOf(configManager.getBaseDnfRdmNodeCfgDicById(id)) is not null)
            copyDataManager.SetDontUpdateNodeId(id);
        GameToScreenEventSender.Raise("CLICK_COPY_MONSTER", info);
        return true;
    }

    /// <summary>
    /// Shows a progress ring around a gift while the army picks it up. Returns true when the ring is full, and the gift can be collected.
    /// </summary>
    private bool IsPickupComplete(SceneObject node, NodeBaseInfo info)
    {
        if (clickRing.IsPlaying || clickRing.IsMissing)
            return !clickRing.IsFilling;
        if (clickRing.TryStart(info.vecPostion, node.Get<CopyObjectBehaviour>()?.footProScale ?? 1f))
            playerArm?.TurnTowards(node.Position);
        return false;
    }
}
