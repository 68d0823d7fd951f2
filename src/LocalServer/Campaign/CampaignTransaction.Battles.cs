using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Monsters, and the runs against time.</summary>
internal sealed partial class CampaignTransaction
{
    /// <summary>Sets the battles of the campaign apart from those that have a name.</summary>
    private const string AtNode = "node ";

    /// <summary>Begins the "battle" at the node of that id.</summary>
    public JsonObject Attack() => BattleService.Open(session, AtNode + FindUnbeatenMonster(ReadNumber("battle")).Id);

    public JsonObject Summon() => Object(new { nodeId = FindUnbeatenMonster(RequestedNode(FloorNodeKind.Altar).Id).Id });

    /// <summary>
    /// A monster of a run can be beaten again in the next one, but pays only once. It also pays when the run has ended during the
    /// battle; only the run has nothing of it then.
    /// </summary>
    public JsonObject FinishVictory()
    {
        var battle = BattleService.Close(session, parameters);
        var monster = Floor.FindNode(battle.StartsWith(AtNode) ? int.Parse(battle[AtNode.Length..]) : 0)
            ?? throw RequestRejectedException.NotPossible;
        var reward = IsDone(monster.Id) ? Earn(0, 0) : Complete(monster);
        victoryCoins = earnings.Coins;
        Send(Messages.Monsters, new { type = 0, monsters = new[] { MonsterMessage(monster) } });
        foreach (var purse in Floor.Nodes.Where(node => node.Kind == FloorNodeKind.Purse && node.After == monster.Id))
            Send(Messages.RandomNode, new { type = 1, node = PurseMessage(purse) });
        if (Floor.FindRunStarter(monster) is { } starter && IsPresent(monster))
            RecordInRun(starter, monster);
        if (progress.IsBlessed)
            Send(Messages.Bless, new { type = 2 });
        progress.IsBlessed = false;
        if (monster.Kind == FloorNodeKind.Boss)
        {
            progress.Passed = Math.Max(progress.Passed, progress.Floor);
            Send(Messages.Progress, ProgressMessage());
        }
        return reward;
    }

    public JsonObject RepeatVictory()
    {
        var monster = RequestedNode(FloorNodeKind.Monster);
        if (!IsDone(monster.Id) || SweepsLeft(monster) <= 0)
            throw RequestRejectedException.NotPossible;
        progress.Swept[monster.Id] = progress.Swept.GetValueOrDefault(monster.Id) + 1;
        Send(Messages.Monsters, new { type = 0, monsters = new[] { MonsterMessage(monster) } });
        return Earn(monster.Coins, monster.Gold);
    }

    /// <summary>
    /// Starts the run of a node anew, unless it is under way or won. Without a "nodeId" it tells how the floor's run stands.
    /// </summary>
    public JsonObject StartRun(FloorNodeKind kind)
    {
        if (!parameters.ContainsKey("nodeId"))
            return RunMessage(Array.Find(Floor.Nodes, node => node.Kind == kind) ?? throw RequestRejectedException.NotPossible);
        var starter = RequestedNode(kind);
        if (IsDone(starter.Id) || ActiveRun(starter) is not null)
            throw RequestRejectedException.NotPossible;
        progress.Runs[starter.Id] = new Progress.Run(now, []);
        return RunMessage(starter);
    }

    private FloorNode FindUnbeatenMonster(int id) =>
        Open(id) is { IsFought: true } node && (!IsDone(id) || Floor.FindRunStarter(node) is not null) ? node
        : throw RequestRejectedException.NotPossible;

    /// <summary>Null unless it is under way.</summary>
    private Progress.Run? ActiveRun(FloorNode starter) =>
        progress.Runs.GetValueOrDefault(starter.Id) is { } run && now <= run.Started + starter.Seconds && !IsDone(starter.Id) ? run : null;

    private void RecordInRun(FloorNode starter, FloorNode monster)
    {
        var beaten = progress.Runs[starter.Id].Beaten;
        beaten.Add(monster.Id);
        if (beaten.Count == starter.Monsters.Length)
            Complete(starter);
        Send(starter.Kind == FloorNodeKind.Jail ? Messages.Jail : Messages.Clearing, RunMessage(starter));
    }

    /// <summary>The client knows a jail by its node, and a clearing by its floor.</summary>
    private JsonObject RunMessage(FloorNode starter)
    {
        var (run, isJail) = (progress.Runs.GetValueOrDefault(starter.Id) ?? new Progress.Run(0, []), starter.Kind == FloorNodeKind.Jail);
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
        return new JsonObject { ["opt"] = 0, ["endTime"] = run.Started + starter.Seconds, [key] = Object(info) };
    }
}
