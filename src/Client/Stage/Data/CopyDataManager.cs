using Zaro;

namespace GameHost;

/// <summary>
/// Dungeon data: the player's progress and the state of each node of the entered floor. Server messages only change this data; if the
/// floor's <see cref="CopyManager"/> is loaded, an in-event notifies it of each change, and it updates the scene.
/// </summary>
public sealed partial class CopyDataManager : Manager
{
    private const int LastNormalFloor = 9999;
    private const int FirstAdvancedFloor = 10001;

    /// <summary>
    /// Number of the first event floor. Event floors up to LastEventFloor always count as passed. When the player enters one from
    /// FirstLateEventFloor on, it becomes the current normal floor; the others become the current advanced floor.
    /// </summary>
    private const int FirstEventFloor = 50000, FirstLateEventFloor = 100000, LastEventFloor = 110000;

    private readonly RoleCopyData copyData = new();
    private readonly HashSet<int> dontUpdateDic = [];

    /// <summary>Only used by scripts.</summary>
    public int KillMonsterId;

    /// <summary>Whether the scene of a floor is loaded.</summary>
    public bool IsInCopy { get; set; }

    public Dictionary<int, CopyItemData> CopyItemDic { get; } = [];

    /// <summary>All nodes of the entered floor, including those without a state.</summary>
    public List<int> BaseDnfRdmIdList { get; } = [];

    /// <summary>Nodes that the scripts have hidden. Their objects are kept, but inactive.</summary>
    public Dictionary<int, bool> NeedHideItemDic { get; } = [];

    /// <summary>Node ids by the id of their random instance, for all instances seen since the game was started.</summary>
    public Dictionary<int, int> RandomItemDic { get; } = [];

    /// <summary>Beaten monsters that stay on the map until their death has been shown.</summary>
    public Dictionary<int, KillCacheState> cacheKillMonsterList { get; } = [];

    /// <summary>Chosen model variants, by node id.</summary>
    public Dictionary<int, ModelChangeInfo> ModelData { get; } = [];

    private static ConfigManager Config => InstanceManager.Config;

    public RoleCopyData getCopyData() => copyData;

    public int GetCurrentFloor() => copyData.m_CurrEnterFloor;

    public bool CheckCopyLevelIsPass(int nCopyId) =>
        nCopyId is >= FirstEventFloor and <= LastEventFloor || (HighestPassedFloor(nCopyId) is not 0 and var last && last >= nCopyId);

    public bool GetLevelIsCanGO(int nCopyId) =>
        nCopyId <= (HighestPassedFloor(nCopyId) is not 0 and var last ? last + 1 : IsNormal(nCopyId) ? 1 : FirstAdvancedFloor);

    public Dictionary<int, CopyItemData> GetCopyItemDic() => CopyItemDic;

    /// <summary>The node's state, which is created on request. Null if there is none, or if the scripts do not know the node.</summary>
    public CopyItemData? GetAndCreateCopyItemData(int id, bool bCreate)
    {
        if (CopyItemDic.TryGetValue(id, out var state) || !bCreate)
            return state;
        if (Config.getBaseDnfRdmNodeCfgDicById(id) is not { } node)
            return null;
        node.UpdateShowModel(GetModelSaogaoInNodeId(id));
        return CopyItemDic[id] = new CopyItemData { baseDnfRdmNodeCfg = node };
    }

    public void RemoveCopyItemData(int id) => CopyItemDic.Remove(id);

    /// <summary>Whether the node must not be on the map.</summary>
    public bool CheckIsRemoveItem(int id)
    {
        if (!CopyItemDic.TryGetValue(id, out var state))
            return true;
        var node = state.baseDnfRdmNodeCfg;
        if (node.copyId != GetCurrentFloor() || (node.hideToAcceptDuty == 1 && state.isHideByDuty))
            return true;
        if (node.IsMonster)
            return !IsMonsterPresent(id, state);
        return node.nodeType == CopyNodeType.Build_SX_Res
            || (node is { nodeType: CopyNodeType.Item, isDestroy: 0 } && state.isGot)
            || (node.trigger == TriggerType.GateNext && !CheckCopyLevelIsPass(node.copyId));
    }

    public void NotifyCopyItemVisible(int baseDnfRdmId, bool bVisible)
    {
        if (bVisible)
            NeedHideItemDic.Remove(baseDnfRdmId);
        else
            NeedHideItemDic[baseDnfRdmId] = true;
        Refresh(baseDnfRdmId);
    }

    /// <summary>Freezes a node's object: changes of the node's state no longer affect it.</summary>
    public void SetDontUpdateNodeId(int nodeId) => dontUpdateDic.Add(nodeId);

    public void RemoveDontUpdateNodeId(int nodeId) => dontUpdateDic.Remove(nodeId);

    public bool ContainDontUpdateNodeId(int nodeId) => dontUpdateDic.Contains(nodeId);

    /// <summary>Keeps a beaten monster on the map until its death has been shown.</summary>
    public void AddKillMonsterCache(int nodeId) => cacheKillMonsterList.TryAdd(nodeId, KillCacheState.Show);

    public void DeleteKillMonsterCache(int nodeId) => cacheKillMonsterList.Remove(nodeId);

    public KillCacheState GetKillMonsterState(int nodeId) => cacheKillMonsterList.GetValueOrDefault(nodeId);

    public bool GetMonsterIsKill(int baseDnfRdmId) => CopyItemDic.TryGetValue(baseDnfRdmId, out var state)
        && (state.nStar > 0 || copyData.m_guildBossKilleds.ContainsKey(baseDnfRdmId));

    /// <summary>
    /// Always false. Kept for older scripts: random monsters are beaten like all others, see <see cref="GetMonsterIsKill"/>.
    /// </summary>
    public bool GetMonsterIsKillRandom(int copy, int nodeId) => false;

    public int GetRandomIdByStaticId(int staticId) => RandomItemDic.FirstOrDefault(entry => entry.Value == staticId).Key;

    public int GetCopyRandomObj(int id) => RandomItemDic.GetValueOrDefault(id);

    public int GetModelSaogaoInNodeId(int nNodeId) => ModelData.GetValueOrDefault(nNodeId)?.saigao ?? 0;

    /// <summary>Sets the model variant of a node. It also applies to a state that is created later.</summary>
    internal void UpdateModelPath(int nodeId, int saigao)
    {
        ModelData[nodeId] = new ModelChangeInfo { nodeId = nodeId, saigao = saigao };
        if (!CopyItemDic.TryGetValue(nodeId, out var state))
            return;
        state.baseDnfRdmNodeCfg.UpdateShowModel(saigao);
        Refresh(nodeId, reset: true);
    }

    /// <summary>
    /// Returns the configuration of the first node that <paramref name="predicate"/> accepts; null if there is none. Nodes without a state
    /// are not searched.
    /// </summary>
    internal BaseDnfRdmNodeCfgCS? FindNode(Func<BaseDnfRdmNodeCfgCS, bool> predicate) => Nodes.FirstOrDefault(predicate);

    protected override void OnCreate()
    {
        ListenToServer();
        Owner.SurvivesSceneLoads = true;
    }

    private IEnumerable<BaseDnfRdmNodeCfgCS> Nodes => CopyItemDic.Values.Select(state => state.baseDnfRdmNodeCfg);

    private static bool IsNormal(int floor) => floor <= LastNormalFloor;

    private static void Refresh(int node, bool reset = false) => Event.fireIn(DungeonEventNames.UpdateNode, node, reset);

    /// <summary>
    /// Returns the highest floor that the player has passed in the series of this floor,
    /// which is the normal or the advanced one; 0 for none.
    /// </summary>
    private int HighestPassedFloor(int floor) => IsNormal(floor) ? copyData.m_nNormMaxFloor : copyData.m_nAdvMaxFloor;

    private CopyItemData? FindState(int node) => GetAndCreateCopyItemData(node, bCreate: true);

    private bool IsMonsterPresent(int id, CopyItemData state)
    {
        if (clearConfigDic.TryGetValue(id, out var clearing))
            return clearInfo.IsVisible(id, clearing, ServerTime);
        if (jailConfigDic.TryGetValue(id, out var jail))
            return jailInfo.IsVisible(id, jail, ServerTime);
        return state.nStar < 1 || state.baseDnfRdmNodeCfg.refreshNode != 0 || cacheKillMonsterList.ContainsKey(id);
    }
}
