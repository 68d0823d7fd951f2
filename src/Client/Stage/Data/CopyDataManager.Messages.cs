/*
 * Turns the server's dungeon messages into changes of the player's progress and of the node
 * states, then refreshes the affected nodes or fires events about them. ListenToServer ties
 * message ids to the handlers. The helpers ReadMonster, ReadRandomNode, CollectGift and Occupy
 * only change a node's state and return it, or null if there is none. Refreshing and firing events
 * is left to their callers, because EnterFloor runs the same helpers for a whole floor before its
 * scene is loaded.
 */
using System.Text.Json.Nodes;
using Zaro;

namespace GameHost;

/// <summary>
/// Handlers of the server's dungeon messages. A missing member throws an exception, which the event bus logs; changes made before it
/// remain. The messages 302, 305, 306, 309, 664 and 665 are handled by scripts only.
/// </summary>
public sealed partial class CopyDataManager
{
    /// <summary>Value of "type" in the server's message about a random node: the node has been removed.</summary>
    private const int Removed = 2;

    /// <summary>
    /// Uses the same reader that ListenToServer registers for DutyCondition, so both routes store
    /// progress alike.
    /// </summary>
    public void onPushConditionUpdate(NetMessageEvent message) => ServerMessageSubscriptions.HandleIfAccepted(message, ReadCondition);

    /// <summary>Does nothing: the scripts build the duty records and pass them to <see cref="UpdateDutyData"/>.</summary>
    public void onStartDuty(NetMessageEvent message) { }

    /// <inheritdoc cref="onStartDuty"/>
    public void onDutyUpdateBatch(NetMessageEvent message) { }

    /// <summary>Refreshes the riddle's node. A wrong answer can change it as well.</summary>
    public void onDnfAnswer(NetMessageEvent message)
    {
        // A payload without a "roleDnfQA" object is ignored, but once that object is there, its
        // "nodeId" is mandatory.
        if ((message.m_Obj as JsonObject)?["roleDnfQA"] is JsonObject answer)
            Refresh(answer.Required<int>("nodeId"));
    }

    /// <summary>
    /// Returns an array from a message, or an empty array if the member with this key has another type. Throws if the member is missing.
    /// </summary>
    private static JsonArray ListOf(JsonObject data, string key) =>
        data.ContainsKey(key) ? data[key] as JsonArray ?? [] : throw new KeyNotFoundException($"The member \"{key}\" is missing.");

    /// <summary>
    /// Evaluated lazily: an entry that is null or not an object throws only when the loop reaches
    /// it, after earlier entries have been applied.
    /// </summary>
    private static IEnumerable<JsonObject> Entries(JsonArray? list) => (list ?? []).Select(entry => entry!.AsObject());

    private static IEnumerable<int> Numbers(JsonArray? list) => (list ?? []).Select(entry => entry!.GetValue<int>());

    private static void ReadBlessing(JsonObject data)
    {
        // Other types are dropped silently; nothing is stored either way.
        if (data.Required<int>("type") is 1 or 3)
            Event.fireIn(DungeonEventNames.Blessed);
    }

    private void ListenToServer()
    {
        ServerMessageSubscriptions.Listen(ServerMessageIds.DungeonProgress, ReadProgress);
        ServerMessageSubscriptions.Listen(ServerMessageIds.FloorEntered, EnterFloor);
        ServerMessageSubscriptions.Listen(ServerMessageIds.MonstersChanged, ReadMonsters);
        ServerMessageSubscriptions.Listen(ServerMessageIds.GiftsCollected, ReadGifts);
        ServerMessageSubscriptions.Listen(ServerMessageIds.BuildingOccupied, ReadOccupation);
        ServerMessageSubscriptions.Listen(ServerMessageIds.RandomNodeChanged, ReadRandomChange);
        ServerMessageSubscriptions.Listen(ServerMessageIds.Jail, ReadJail);
        ServerMessageSubscriptions.Listen(ServerMessageIds.Wish, ReadWish);
        ServerMessageSubscriptions.Listen(ServerMessageIds.Clearing, ReadClearing);
        ServerMessageSubscriptions.Listen(ServerMessageIds.Blessing, ReadBlessing);
        ServerMessageSubscriptions.Listen(ServerMessageIds.GuildBossNode, data =>
            copyData.m_curGuildBossNodeId = data.Required<int>("nodeId"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.DutyCondition, ReadCondition);
        EventManager.Instance.AddListener<NetMessageEvent>(ServerMessageIds.RiddleAnswered, onDnfAnswer);
        ServerMessageSubscriptions.Listen(ServerMessageIds.NodeModelChanged, data =>
            UpdateModelPath(data["nodeId"].Int(), data["saigao"].Int()));
    }

    private void ReadProgress(JsonObject data)
    {
        var (dungeonData, progress) = (data.Required<JsonObject>("roleDnf"), copyData);
        progress.m_nNormMaxFloor = dungeonData.Required<int>("maxFloor1");
        // Floor 0 is replaced by the first floor of its range: a "curFloor1" of 0 gives 1, while 7
        // stays 7.
        progress.m_nNormCurrFloor = dungeonData.Required<int>("curFloor1") is not 0 and var normal ? normal : 1;
        progress.m_nAdvMaxFloor = dungeonData.Required<int>("maxFloor2");
        progress.m_nAdvCurrFloor = dungeonData.Required<int>("curFloor2") is not 0 and var advanced ? advanced : FirstAdvancedFloor;
        (progress.m_wishWellLevel, progress.m_wishWellExp) = (dungeonData.Required<int>("wishLevel"), dungeonData.Required<int>("wishExp"));
        // Wish counts are replaced as a whole, whereas beaten guild bosses are only added below,
        // so those marked by UpdateGuildBossNodeId stay.
        progress.m_wishTimes.Clear();
        foreach (var well in Entries(dungeonData["wishBuildingDataList"] as JsonArray))
        {
            var wishes = new WishTimeClass { nodeId = well.Required<int>("a"), wishTimes = well.Required<int>("b") };
            // If a node is listed twice, its first entry counts.
            progress.m_wishTimes.TryAdd(wishes.nodeId, wishes);
        }
        foreach (var boss in Numbers(dungeonData["guildBossKilleds"] as JsonArray))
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
        // ToList makes CollectGift run here, once per node and before the event; a lazy query
        // would run it whenever a listener enumerates the list. Nodes without a state are left
        // out: for 5 and 9, with no state for 9, the event carries only 5.
        var opened = Numbers(ListOf(data, "nodeIds")).Where(node => CollectGift(node) is not null).ToList();
        var rewards = Entries(ListOf(data, "rewards")).Select(reward => reward.Required<int>("a")).ToList();
        Event.fireIn(DungeonEventNames.BoxOpened, opened, rewards, autoPick);
    }

    private void ReadOccupation(JsonObject data)
    {
        // Without a state for the building, no event is fired.
        if (Occupy(data) is { } state)
            Event.fireIn(DungeonEventNames.Occupied, state.baseDnfRdmNodeCfg.id);
    }

    private void ReadRandomChange(JsonObject data)
    {
        var nodeData = data.Required<JsonObject>("node");
        var node = nodeData.Read<int>("baseId");
        if (data.Read<int>("type") == Removed)
            RemoveCopyItemData(node);
        else
            ReadRandomNode(nodeData)?.isDelete = false;
        // Must follow both branches, so that the node is redrawn from its new state, whether
        // removed or updated.
        Refresh(node);
        // An id that is already registered keeps its first node.
        RandomItemDic.TryAdd(nodeData.Read<int>("id"), node);
    }

    private CopyItemData? ReadMonster(JsonObject data)
    {
        // Both members are read before the state is touched, so a message that lacks one changes
        // nothing on this monster.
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
        state.rdmId = data.Read<int>("id");
        state.rdmPosX = data.Read<float>("posX");
        state.rdmPosY = data.Read<float>("posY");
        (state.isOccupy, state.isGot) = (data.Read<bool>("isBuildVisitted"), data.Read<bool>("isGiftGot"));
        // Random nodes report only whether the monster was killed, so the star count is 1 or 0
        // here, unlike in ReadMonster.
        state.nStar = data.Read<bool>("isMonsterKilled") ? 1 : 0;
        return state;
    }

    private CopyItemData? CollectGift(int node)
    {
        if (FindState(node) is not { } state)
            return null;
        // Both flags are set together, whatever the node holds, so repeating the call is harmless.
        state.isGot = state.isGotBuff = true;
        return state;
    }

    private CopyItemData? Occupy(JsonObject building)
    {
        // An occupied building also counts as collected, hence the detour through CollectGift.
        var state = CollectGift(building.Required<int>("nodeId"));
        state?.isOccupy = true;
        return state;
    }
}
