using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Brings what is seen of a node in line with its state: its object, its effect on the ground, and its obstacle.</summary>
public sealed partial class CopyManager
{
    private readonly Dictionary<int, SceneObject> m_allItemDic = [], m_allEffectDic = [], m_allNavMeshObstacleDic = [];

    public SceneObject? GetCopyItemObj(int baseDnfRdmId) => m_allItemDic.GetValueOrDefault(baseDnfRdmId);

    /// <summary>0 for an object that is no node's.</summary>
    public int GetCopyItemKey(SceneObject? obj) => m_allItemDic.FirstOrDefault(entry => entry.Value == obj).Key;

    /// <summary>
    /// A node that has an object is refreshed at once; any other, also one that is <paramref name="reset"/>, waits for its ring.
    /// </summary>
    public void UpdateCopyItem(int id, bool reset)
    {
        if (m_CopyDataManager.ContainDontUpdateNodeId(id))
            return;
        var isGone = m_CopyDataManager.CheckIsRemoveItem(id);
        if (isGone || reset)
            RemoveItemObject(id);
        if (isGone)
            return;
        var node = m_CopyDataManager.CopyItemDic[id].baseDnfRdmNodeCfg;
        UpdateNavMeshObstacle(id, node);
        if (m_allItemDic.ContainsKey(id))
            CreateOrUpdateItem(id);
        else
            rings.Add(LoadCopyItem.Of(id, node));
    }

    /// <summary>An object is placed once, and never moved.</summary>
    public void CreateOrUpdateItem(int key)
    {
        if (m_CopyDataManager.GetAndCreateCopyItemData(key, false) is not { baseDnfRdmNodeCfg: var node } state)
            return;
        if (CopyUtil.IsPath(node.effectPath) && !m_allEffectDic.ContainsKey(key)
            && Owner.SpawnAt(node.vecPostion, node.effectPath) is { } effect)
            m_allEffectDic[key] = effect;
        if ((GetCopyItemObj(key) ?? Owner.Spawn(node.showModel)) is not { } shown)
        {
            Log.Error("load item error : " + node.showModel);
            return;
        }
        m_allItemDic[key] = shown;
        shown.Active = !m_CopyDataManager.NeedHideItemDic.ContainsKey(key);
        if (!shown.Active)
            return;
        var view = shown.Get<CopyItemBehaviour>() ?? AddView(shown, node);
        view.UpdateBehaviour(state);
        RefreshNodeDutyState(view);
        if (m_CopyDataManager.GetKillMonsterState(key) == KillCacheState.Die)
            PlayMonsterDieAction(key);
    }

    public void RevomeItemEffect(int id) => Remove(m_allEffectDic, id);

    /// <summary>Shows the most urgent tip of the node's duties, and colours its name.</summary>
    public void RefreshNodeDutyState(CopyItemBehaviour copyItemBehaviour)
    {
        var info = copyItemBehaviour.nodeBaseInfo;
        var node = info.nType == CopyNodeType.Item ? null : m_ConfigManager.getBaseDnfRdmNodeCfgDicById(info.nNodeId);
        var signs = node is null ? default : DutySigns.Of(node, m_CopyDataManager);
        if (signs.NameState is { } nameState)
            copyItemBehaviour.UpdateNameState(nameState);
        copyItemBehaviour.BindDutyEffect(CopyUtil.GetDutyTipEffect(signs.Tip));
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
        Remove(m_allItemDic, id);
        Remove(m_allNavMeshObstacleDic, id);
    }

    private void UpdateNavMeshObstacle(int key, BaseDnfRdmNodeCfgCS node)
    {
        if (m_allNavMeshObstacleDic.ContainsKey(key) || node.navmeshParamList is not [var radius, var height, var x, var y, var z])
            return;
        var obstacle = m_allNavMeshObstacleDic[key] = new SceneObject($"obstacle_{key}", Owner) { Position = node.vecPostion };
        obstacle.Add(new NavObstacle { Radius = radius, Height = height, Centre = new Vector3(x, y, z) });
    }
}
