using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Battles with monsters, and timed runs.</summary>
internal sealed partial class CampaignTransaction
{
    /// <summary>A campaign battle is named by this prefix and the monster's node id, such as "node 12".</summary>
    private const string BattlePrefix = "node ";

    /// <summary>Opens the battle with the monster whose node id is "battle".</summary>
    public JsonObject Attack() => BattleRequestHandlers.Open(session, BattlePrefix + FindUnbeatenMonster(ReadNumber("battle")).Id);

    /// <summary>Summons the boss of the altar "nodeId". Returns the node to fight.</summary>
    public JsonObject Summon() => Object(new { nodeId = FindUnbeatenMonster(RequestedNode(DungeonNodeKind.Altar).Id).Id });

    /// <summary>
    /// Ends the open battle, which the player must have won, and the army's blessing. Returns the monster's reward, which is paid only
    /// once. A boss opens the next floor. A monster of a timed run can be beaten again in the next run, and counts only if the current one
    /// has not expired.
    /// </summary>
    public JsonObject FinishVictory()
    {
        var battle = BattleRequestHandlers.Close(session, parameters);
        var monster = Floor.FindNode(battle.StartsWith(BattlePrefix) ? int.Parse(battle[BattlePrefix.Length..]) : 0)
            ?? throw RequestRejectedException.NotPossible;
        var reward = IsDone(monster.Id) ? Earn(0, 0) : Complete(monster);
        victoryCoins = earnings.Coins;
        Send(CampaignRequestHandlers.Monsters, new { type = 0, monsters = new[] { MonsterMessage(monster) } });
        foreach (var purse in Floor.Nodes.Where(node => node.Kind == DungeonNodeKind.Purse && node.RequiredNode == monster.Id))
            Send(CampaignRequestHandlers.RandomNode, new { type = 1, node = PurseMessage(purse) });
        if (Floor.FindRunStarter(monster) is { } starter && IsPresent(monster))
            RecordInRun(starter, monster);
        if (progress.IsBlessed)
            Send(CampaignRequestHandlers.Bless, new { type = 2 });
        progress.IsBlessed = false;
        if (monster.Kind == DungeonNodeKind.Boss)
        {
            progress.Passed = Math.Max(progress.Passed, progress.Floor);
            Send(CampaignRequestHandlers.Progress, ProgressMessage());
        }
        return reward;
    }

    /// <summary>
    /// Repeats the victory over the monster "nodeId" without a fight, and returns the reward. Rejected if the player has never beaten the
    /// monster, or has no repetitions left.
    /// </summary>
    public JsonObject RepeatVictory()
    {
        var monster = RequestedNode(DungeonNodeKind.Monster);
        if (!IsDone(monster.Id) || SweepsLeft(monster) <= 0)
            throw RequestRejectedException.NotPossible;
        progress.Swept[monster.Id] = progress.Swept.GetValueOrDefault(monster.Id) + 1;
        Send(CampaignRequestHandlers.Monsters, new { type = 0, monsters = new[] { MonsterMessage(monster) } });
        return Earn(monster.Coins, monster.Gold);
    }

    /// <summary>
    /// Starts a timed run at the jail or airship "nodeId": the player must beat all its monsters in time. Rejected while the run is in
    /// progress, and once it is won. Without a "nodeId", only returns the state of the floor's run.
    /// </summary>
    public JsonObject StartRun(DungeonNodeKind kind)
    {
        if (!parameters.ContainsKey("nodeId"))
            return RunMessage(Array.Find(Floor.Nodes, node => node.Kind == kind) ?? throw RequestRejectedException.NotPossible);
        var starter = RequestedNode(kind);
        if (IsDone(starter.Id) || ActiveRun(starter) is not null)
            throw RequestRejectedException.NotPossible;
        progress.Runs[starter.Id] = new CampaignProgress.Run(now, []);
        return RunMessage(starter);
    }

    private DungeonNode FindUnbeatenMonster(int id) =>
        Open(id) is { IsFought: true } node && (!IsDone(id) || Floor.FindRunStarter(node) is not null)
            ? node
            : throw RequestRejectedException.NotPossible;

    /// <summary>Returns the timed run in progress at this jail or airship; null if it has expired, is won, or was never started.</summary>
    private CampaignProgress.Run? ActiveRun(DungeonNode starter) =>
        progress.Runs.GetValueOrDefault(starter.Id) is { } run && now <= run.Started + starter.TimeLimit && !IsDone(starter.Id)
            ? run
            : null;

    private void RecordInRun(DungeonNode starter, DungeonNode monster)
    {
        var beaten = progress.Runs[starter.Id].Beaten;
        beaten.Add(monster.Id);
        if (beaten.Count == starter.Monsters.Length)
            Complete(starter);
        Send(starter.Kind == DungeonNodeKind.Jail ? CampaignRequestHandlers.Jail : CampaignRequestHandlers.Clearing, RunMessage(starter));
    }

    /// <summary>
    /// Describes a timed run for the client: start, end and beaten monsters. The "baseId" is the node's id for a jail, and the floor's
    /// number for an airship.
    /// </summary>
    private JsonObject RunMessage(DungeonNode starter)
    {
        var run = progress.Runs.GetValueOrDefault(starter.Id) ?? new CampaignProgress.Run(0, []);
        var isJail = starter.Kind == DungeonNodeKind.Jail;
        var info = new
        {
            id = starter.Id,
            baseId = isJail ? starter.Id : Floor.Number,
            floorId = Floor.Number,
            startedTime = run.Started,
            isFinished = IsDone(starter.Id) ? 1 : 0,
            killedNodes = string.Join(',', run.Beaten),
        };
        var key = isJail ? "jailInfo" : "clearInfo";
        return new JsonObject { ["opt"] = 0, ["endTime"] = run.Started + starter.TimeLimit, [key] = Object(info) };
    }
}
