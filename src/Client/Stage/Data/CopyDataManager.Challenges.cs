using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// The runs against time, the wish well and the guild's boss. That a run is over is noticed only when its nodes are refreshed.
/// </summary>
public sealed partial class CopyDataManager
{
    public JailInfo jailInfo { get; } = new();

    public ClearInfo clearInfo { get; } = new();

    // The runs of the entered floor, by their monsters.
    public Dictionary<int, CopyJailConfigCS> jailConfigDic { get; } = [];

    public Dictionary<int, CopyClearConfigCS> clearConfigDic { get; } = [];

    private static double ServerTime => Facade.GetManager<AlarmClockManager>(ManagerName.AlarmClock)?.GetAccurateTime() ?? 0;

    public void SetCopyWishTimesByNodeId(int nodeId, int nTimes) =>
        copyData.m_wishTimes[nodeId] = new WishTimeClass { nodeId = nodeId, wishTimes = nTimes };

    public int GetCopyWishTimesByNodeId(int nodeId) => copyData.m_wishTimes.GetValueOrDefault(nodeId)?.wishTimes ?? 0;

    /// <summary>The boss that was being fought is beaten.</summary>
    public void UpdateGuildBossNodeId()
    {
        copyData.m_guildBossKilleds.TryAdd(copyData.m_curGuildBossNodeId, copyData.m_curGuildBossNodeId);
        copyData.m_curGuildBossNodeId = 0;
    }

    /// <summary>A monster that two runs name belongs to the first.</summary>
    private static void RegisterRun<T>(T? run, Dictionary<int, T> byMonster) where T : TimedRunConfig =>
        run?.listNodeId.ForEach(monster => byMonster.TryAdd(monster, run));

    private void ReadJail(JsonObject data)
    {
        var told = data.Required<JsonObject>("jailInfo");
        jailInfo.floorId = told.Required<int>("floorId");
        jailInfo.Read(told);
        ShowRunMonsters(configManager.getCopyJailById(told.Required<int>("baseId")));
    }

    private void ReadClearing(JsonObject data)
    {
        if (data["clearInfo"] is not JsonObject told)
            return;
        clearInfo.baseId = told.Required<int>("baseId");
        clearInfo.Read(told);
        ShowRunMonsters(configManager.GetCopyClearConfig(clearInfo.baseId));
    }

    /// <summary>From now on the run alone says which of its monsters are seen.</summary>
    private void ShowRunMonsters(TimedRunConfig? run)
    {
        foreach (var monster in run?.listNodeId ?? [])
        {
            FindState(monster)?.isHideByDuty = false;
            Refresh(monster);
        }
    }

    private void ReadWish(JsonObject data)
    {
        (copyData.m_wishWellLevel, copyData.m_wishWellExp) = (data.Required<int>("level"), data.Required<int>("exp"));
        SetCopyWishTimesByNodeId(data.Required<int>("nodeId"), data.Required<int>("times"));
        if (data.Required<int>("up") >= 1 && FindNode(node => node.nodeType == CopyNodeType.Build_XYC) is { } well)
            Refresh(well.id);
    }
}
