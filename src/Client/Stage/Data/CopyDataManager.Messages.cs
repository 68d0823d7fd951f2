using System.Text.Json.Nodes;
using Zaro;

namespace GameHost;

/// <summary>
/// The server's messages. One that lacks a member ends with a failure, which the event bus logs; what it has changed until then
/// stays. Of 302, 305, 306, 309, 664 and 665 only the scripts make something.
/// </summary>
public sealed partial class CopyDataManager
{
    /// <summary>The "type" of a random node's change that takes it away.</summary>
    private const int Removed = 2;

    public void onPushConditionUpdate(NetMessageEvent message) => ServerMessageListener.HandleIfAccepted(message, ReadCondition);

    /// <summary>The scripts make the records of duties, and hand them to <see cref="UpdateDutyData"/>.</summary>
    public void onStartDuty(NetMessageEvent message) { }

    /// <inheritdoc cref="onStartDuty"/>
    public void onDutyUpdateBatch(NetMessageEvent message) { }

    /// <summary>A wrong answer to a riddle may change its node as well as the right one.</summary>
    public void onDnfAnswer(NetMessageEvent message)
    {
        if ((message.m_Obj as JsonObject)?["roleDnfQA"] is JsonObject answer)
            Refresh(answer.Required<int>("nodeId"));
    }

    /// <summary>The items of a list that must be there; none when the member is something else.</summary>
    private static JsonArray ListOf(JsonObject data, string key) =>
        data.ContainsKey(key) ? data[key] as JsonArray ?? [] : throw new KeyNotFoundException($"The member \"{key}\" is missing.");

    private static IEnumerable<JsonObject> Entries(JsonArray? list) => (list ?? []).Select(entry => entry!.AsObject());

    private static IEnumerable<int> Numbers(JsonArray? list) => (list ?? []).Select(entry => entry!.GetValue<int>());

    private static void ReadBlessing(JsonObject data)
    {
        if (data.Required<int>("type") is 1 or 3)
            Event.fireIn(StageEvents.Blessed);
    }

    private void ListenToServer()
    {
        ServerMessageListener.Listen(ServerMessageId.DungeonProgress, ReadProgress);
        ServerMessageListener.Listen(ServerMessageId.FloorEntered, EnterFloor);
        ServerMessageListener.Listen(ServerMessageId.MonstersChanged, ReadMonsters);
        ServerMessageListener.Listen(ServerMessageId.GiftsCollected, ReadGifts);
        ServerMessageListener.Listen(ServerMessageId.BuildingOccupied, ReadOccupation);
        ServerMessageListener.Listen(ServerMessageId.RandomNodeChanged, ReadRandomChange);
        ServerMessageListener.Listen(ServerMessageId.Jail, ReadJail);
        ServerMessageListener.Listen(ServerMessageId.Wish, ReadWish);
        ServerMessageListener.Listen(ServerMessageId.Clearing, ReadClearing);
        ServerMessageListener.Listen(ServerMessageId.Blessing, ReadBlessing);
        ServerMessageListener.Listen(ServerMessageId.GuildBossNode, data => copyData.m_curGuildBossNodeId = data.Required<int>("nodeId"));
        ServerMessageListener.Listen(ServerMessageId.DutyCondition, ReadCondition);
        EventManager.Instance.AddListener<NetMessageEvent>(ServerMessageId.RiddleAnswered, onDnfAnswer);
        ServerMessageListener.Listen(ServerMessageId.NodeModelChanged, data => UpdateModelPath(data["nodeId"].Int(), data["saigao"].Int()));
    }

    private void ReadProgress(JsonObject data)
    {
        var (told, progress) = (data.Required<JsonObject>("roleDnf"), copyData);
        progress.m_nNormMaxFloor = told.Required<int>("maxFloor1");
        progress.m_nNormCurrFloor = told.Required<int>("curFloor1") is not 0 and var normal ? normal : 1;
        progress.m_nAdvMaxFloor = told.Required<int>("maxFloor2");
        progress.m_nAdvCurrFloor = told.Required<int>("curFloor2") is not 0 and var advanced ? advanced : FirstAdvancedFloor;
        (progress.m_wishWellLevel, progress.m_wishWellExp) = (told.Required<int>("wishLevel"), told.Required<int>("wishExp"));
        progress.m_wishTimes.Clear();
        foreach (var well in Entries(told["wishBuildingDataList"] as JsonArray))
        {
            var wishes = new WishTimeClass { nodeId = well.Required<int>("a"), wishTimes = well.Required<int>("b") };
            progress.m_wishTimes.TryAdd(wishes.nodeId, wishes);
        }
        foreach (var boss in Numbers(told["guildBossKilleds"] as JsonArray))
            progress.m_guildBossKilleds.TryAdd(boss, boss);
    }

    private void ReadMonsters(JsonObject data)
    {
        foreach (var monster in Entries(ListOf(data, "monsters")))
            if (ReadMonster(monster) is { } state)
                Refresh(state.baseDnfRdmNodeCfg.id);
    }

    private void ReadGifts(JsonObject data)
    {
        var autoPick = data.Required<int>("isAutoPick");
        var opened = Numbers(ListOf(data, "nodeIds")).Where(node => CollectGift(node) is not null).ToList();
        var rewards = Entries(ListOf(data, "rewards")).Select(reward => reward.Required<int>("a")).ToList();
        Event.fireIn(StageEvents.BoxOpened, opened, rewards, autoPick);
    }

    private void ReadOccupation(JsonObject data)
    {
        if (Occupy(data) is { } state)
            Event.fireIn(StageEvents.Occupied, state.baseDnfRdmNodeCfg.id);
    }

    private void ReadRandomChange(JsonObject data)
    {
        var told = data.Required<JsonObject>("node");
        var node = told.Read<int>("baseId");
        if (data.Read<int>("type") == Removed)
            RemoveCopyItemData(node);
        else
            ReadRandomNode(told)?.isDelete = false;
        Refresh(node);
        RandomItemDic.TryAdd(told.Read<int>("id"), node);
    }

    private CopyItemData? ReadMonster(JsonObject data)
    {
        var (stars, timesLeft) = (data.Required<int>("star"), data.Required<int>("timesLeft"));
        if (FindState(data.Required<int>("baseId")) is not { } state)
            return null;
        (state.nStar, state.nRemainCount) = (stars, timesLeft);
        return state;
    }

    private CopyItemData? ReadRandomNode(JsonObject data)
    {
        if (FindState(data.Read<int>("baseId")) is not { } state)
            return null;
        (state.rdmId, state.rdmPosX, state.rdmPosY) = (data.Read<int>("id"), data.Read<float>("posX"), data.Read<float>("posY"));
        (state.isOccupy, state.isGot) = (data.Read<bool>("isBuildVisitted"), data.Read<bool>("isGiftGot"));
        state.nStar = data.Read<bool>("isMonsterKilled") ? 1 : 0;
        return state;
    }

    private CopyItemData? CollectGift(int node)
    {
        if (FindState(node) is not { } state)
            return null;
        state.isGot = state.isGotBuff = true;
        return state;
    }

    private CopyItemData? Occupy(JsonObject building)
    {
        var state = CollectGift(building.Required<int>("nodeId"));
        state?.isOccupy = true;
        return state;
    }
}
