using System.Text.Json.Nodes;
using Vrk;

namespace GameHost;

/// <summary>Entering a floor, which happens before its scene is loaded.</summary>
public sealed partial class CopyDataManager
{
    /// <summary>
    /// Value of "mode" in the server's message about a floor: the player is already there, and the floor is only refreshed.
    /// </summary>
    private const int RefreshMode = 2;

    /// <summary>
    /// Value of a node's "modelType": the node's state is not created when the player enters the floor, but only when a message or a duty
    /// (a task of the player) mentions the node.
    /// </summary>
    private const int NotOnEntryModelType = 3;

    /// <summary>
    /// Commits an analytics event when the player reaches a floor. The first ten floors, and every fifth up to the sixtieth, have types of
    /// their own.
    /// </summary>
    private static void LogArrival(int floor)
    {
        var analysis = SDKCenter.GetGameAnalysis();
        if (floor is >= 1 and <= 10 || (floor is > 10 and <= 60 && floor % 5 == 0))
            analysis.WriteEvent($"AnalysisTypeGameReachDungeon{floor}F");
        else
            analysis.Commit();
    }

    private static List<int> IdsOnFloor(int floor, string module) =>
        DungeonToScriptCalls.Call<int, List<int>>(module, "GetIdListByCopyIdForCS", floor) ?? [];

    private void EnterFloor(JsonObject data)
    {
        NeedHideItemDic.Clear();
        dontUpdateDic.Clear();
        CopyItemDic.Clear();
        BaseDnfRdmIdList.Clear();
        clearConfigDic.Clear();
        jailConfigDic.Clear();
        var mode = data.Required<int>("mode");
        if (data["floorObj"] is JsonObject floor)
        {
            ReadFloor(floor, mode);
            ReadNodes(data, floor);
        }
        InitAllItemInFloor(GetCurrentFloor());
    }

    private void ReadFloor(JsonObject data, int mode)
    {
        var (floor, progress) = (data.Required<int>("baseID"), copyData);
        LogArrival(floor);
        if (mode != RefreshMode)
            progress.m_CurrEnterFloor = floor;
        if (progress.m_CurrEnterFloor is <= LastNormalFloor or (>= FirstLateEventFloor and <= LastEventFloor))
            progress.m_nNormCurrFloor = progress.m_CurrEnterFloor;
        else
            progress.m_nAdvCurrFloor = progress.m_CurrEnterFloor;
        progress.m_gotCount = data.Required<int>("gotCount");
        progress.m_killCount = data.Required<int>("killCount");
        progress.m_occupiedCount = data.Required<int>("occupiedCount");
        for (var variant = 1; variant <= 2; variant++)
            foreach (var node in CommaSeparatedListParser.Ints(data.Required<JsonNode>($"saigaio{variant}").Text()))
                UpdateModelPath(node, variant);
        var (x, z) = (data.Required<int>("posX"), data.Required<int>("posY"));
        if (x != 0 && z != 0)
            setCurrentPosition(x / 100f, z / 100f);
    }

    private void ReadNodes(JsonObject data, JsonObject floor)
    {
        foreach (var monster in Entries(ListOf(data, "monsters")))
            ReadMonster(monster);
        foreach (var gift in Numbers(ListOf(floor, "giftsGotList")))
            CollectGift(gift);
        foreach (var building in Entries(ListOf(data, "buildings")))
            Occupy(building);
        foreach (var random in Entries(ListOf(data, "rdmNodes")))
        {
            ReadRandomNode(random);
            RandomItemDic.TryAdd(random.Read<int>("id"), random.Read<int>("baseId"));
        }
    }

    /// <summary>
    /// Creates states for the nodes that the server did not mention, and applies the duties in order of their ids: the highest decides
    /// about a node that several share.
    /// </summary>
    private void InitAllItemInFloor(int floor)
    {
        RegisterTimeTrial(Config.GetCopyClearConfig(floor), clearConfigDic);
        foreach (var jail in IdsOnFloor(floor, "BaseDnfJailDataMgr"))
            RegisterTimeTrial(Config.getCopyJailById(jail), jailConfigDic);
        BaseDnfRdmIdList.AddRange(IdsOnFloor(floor, "BaseDnfRdmNodeCfgDataMgr"));

        var duties = new SortedSet<int>();
        foreach (var id in BaseDnfRdmIdList)
        {
            if (Config.getBaseDnfRdmNodeCfgDicById(id) is not { } node)
                continue;
            node.tdutyIds.ForEach(duty => duties.Add(duty));
            if (node is { nodeType: not CopyNodeType.Build_SX_Res, hideToAcceptDuty: not 1, modelType: not NotOnEntryModelType })
                FindState(id);
        }
        foreach (var duty in duties.Select(GetDutyData).OfType<DutyData>())
            UpdateDutyNode(duty);
    }
}
