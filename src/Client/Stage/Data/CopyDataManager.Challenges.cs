using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// Time trials, the wish well and the guild boss. The end of a time trial is not reported:
/// its monsters disappear when their nodes are next refreshed.
/// </summary>
public sealed partial class CopyDataManager
{
    public JailInfo jailInfo { get; } = new();

    public ClearInfo clearInfo { get; } = new();

    // The time trials of the entered floor, by the node ids of their monsters.
    public Dictionary<int, CopyJailConfigCS> jailConfigDic { get; } = [];

    public Dictionary<int, CopyClearConfigCS> clearConfigDic { get; } = [];

    private static double ServerTime => Facade.GetManager<AlarmClockManager>(ManagerName.AlarmClock)?.GetAccurateTime() ?? 0;

    public void SetCopyWishTimesByNodeId(int nodeId, int nTimes) =>
        copyData.m_wishTimes[nodeId] = new WishTimeClass { nodeId = nodeId, wishTimes = nTimes };

    public int GetCopyWishTimesByNodeId(int nodeId) => copyData.m_wishTimes.GetValueOrDefault(nodeId)?.wishTimes ?? 0;

    /// <summary>Marks the guild boss that is being fought as beaten.</summary>
    public void UpdateGuildBossNodeId()
    {
        copyData.m_guildBossKilleds.TryAdd(copyData.m_curGuildBossNodeId, copyData.m_curGuildBossNodeId);
        copyData.m_curGuildBossNodeId = 0;
    }

    /// <summary>
    /// Stores a time trial in <paramref name="byMonster"/> under the node id of each of its monsters. A monster that is listed in two time
    /// trials belongs to the first.
    /// </summary>
    private static void RegisterTimeTrial<T>(T? trial, Dictionary<int, T> byMonster) where T : DungeonTimeTrialConfig =>
        trial?.listNodeId.ForEach(monster => byMonster.TryAdd(monster, trial));

    private void ReadJail(JsonObject data)
    {
        var jailData = data.Required<JsonObject>("jailInfo");
        jailInfo.floorId = jailData.Required<int>("floorId");
        jailInfo.Read(jailData);
        RevealTimeTrialMonsters(Config.getCopyJailById(jailData.Required<int>("baseId")));
    }

    private void ReadClearing(JsonObject data)
    {
        if (data["clearInfo"] is not JsonObject clearData)
            return;
        clearInfo.baseId = clearData.Required<int>("baseId");
        clearInfo.Read(clearData);
        RevealTimeTrialMonsters(Config.GetCopyClearConfig(clearInfo.baseId));
    }

    /// <summary>
    /// Shows the monsters of a time trial on the floor, even if a duty (a task of the player) still hides them. From now on only the time
    /// trial decides whether they are visible.
    /// </summary>
    private void RevealTimeTrialMonsters(DungeonTimeTrialConfig? trial)
    {
        foreach (var monster in trial?.listNodeId ?? [])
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
