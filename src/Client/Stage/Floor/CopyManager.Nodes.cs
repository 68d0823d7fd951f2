using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Keeps the scene objects of a node in line with its state: its model, its ground effect and its obstacle.</summary>
public sealed partial class CopyManager
{
    private readonly Dictionary<int, SceneObject> allItemDic = [], allEffectDic = [], allNavMeshObstacleDic = [];

    public SceneObject? GetCopyItemObj(int baseDnfRdmId) => allItemDic.GetValueOrDefault(baseDnfRdmId);

    /// <summary>The node that an object belongs to; 0 if none.</summary>
    public int GetCopyItemKey(SceneObject? obj) => allItemDic.FirstOrDefault(entry => entry.Value == obj).Key;

    /// <summary>
    /// Updates the object of a node at once if it exists. Otherwise, or after a <paramref name="reset"/>, the node is queued for loading.
    /// </summary>
    public void UpdateCopyItem(int id, bool reset)
    {
        if (copyDataManager.ContainDontUpdateNodeId(id))
            return;
        var isGone = copyDataManager.CheckIsRemoveItem(id);
        if (isGone || reset)
            RemoveItemObject(id);
        if (isGone)
            return;
        var node = copyDataManager.CopyItemDic[id].baseDnfRdmNodeCfg;
        UpdateNavMeshObstacle(id, node);
        if (allItemDic.ContainsKey(id))
            CreateOrUpdateItem(id);
        else
            unloadedNodes.Add(LoadCopyItem.Create(id, node));
    }

    /// <summary>Creates the node's object if there is none, and updates its appearance. Only a new object is positioned.</summary>
    public void CreateOrUpdateItem(int key)
    {
        if (copyDataManager.GetAndCreateCopyItemData(key, false) is not { baseDnfRdmNodeCfg: var node } state)
            return;
        if (CopyUtil.IsPath(node.effectPath) && !allEffectDic.ContainsKey(key)
            && Owner.SpawnAt(node.vecPostion, node.effectPath) is { } effect)
            allEffectDic[key] = effect;
        if ((GetCopyItemObj(key) ?? Owner.Spawn(node.showModel)) is not { } shown)
        {
            Log.Error("load item error : " + node.showModel);
            return;
        }
        allItemDic[key] = shown;
        shown.Active = !copyDataManager.NeedHideItemDic.ContainsKey(key);
        if (!shown.Active)
            return;
        var view = shown.Get<CopyItemBehaviour>() ?? AddView(shown, node);
        view.UpdateBehaviour(state);
        RefreshNodeDutyState(view);
        if (copyDataManager.GetKillMonsterState(key) == KillCacheState.Die)
            PlayMonsterDieAction(key);
    }

    public void RevomeItemEffect(int id) => Remove(allEffectDic, id);

    /// <summary>Shows the most urgent marker of the node's duties, and colours its name.</summary>
    public void RefreshNodeDutyState(CopyItemBehaviour copyItemBehaviour)
    {
        var info = copyItemBehaviour.nodeBaseInfo;
        var node = info.nType == CopyNodeType.Item ? null : configManager.getBaseDnfRdmNodeCfgDicById(info.nNodeId);
        var state = node is null ? default : DungeonNodeDutyDisplayState.ForNode(node, copyDataManager);
        if (state.NameState is { } nameState)
            copyItemBehaviour.UpdateNameState(nameState);
        copyItemBehaviour.BindDutyEffect(CopyUtil.GetDutyTipEffect(state.Tip));
    }

    private static CopyItemBehaviour AddView(SceneObject shown, BaseDnfRdmNodeCfgCS node)
    {
        CopyItemBehaviour view = node.IsMonster ? shown.Add<CopyMonsterBehaviour>() : shown.Add<CopyNormalBehaviour>();
        view.TransFrom(node);
        return view;
    }

    private static void Remove(Dictionary<int, SceneObject> objects, int id)
    {
        if (objects.Remove(id, out var known))
            known.Destroy();
    }

    private void RemoveItemObject(int id)
    {
        RevomeItemEffect(id);
        Remove(allItemDic, id);
        Remove(allNavMeshObstacleDic, id);
    }

    private void UpdateNavMeshObstacle(int key, BaseDnfRdmNodeCfgCS node)
    {
        if (allNavMeshObstacleDic.ContainsKey(key) || node.navmeshParamList is not [var radius, var height, var x, var y, var z])
            return;
        var obstacle = allNavMeshObstacleDic[key] = new SceneObject($"obstacle_{key}", Owner) { Position = node.vecPostion };
        obstacle.Add(new NavObstacle { Radius = radius, Height = height, Centre = new Vector3(x, y, z) });
    }
}
