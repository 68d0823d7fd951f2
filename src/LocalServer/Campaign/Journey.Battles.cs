using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Monsters, and the runs against time.</summary>
internal sealed partial class Journey
{
    /// <summary>Sets the battles of the campaign apart from those that have a name.</summary>
    private const string AtNode = "node ";

    /// <summary>Begins the "battle" at the node of that id.</summary>
    public JsonObject Attack() => Battles.Open(session, AtNode + Unbeaten(Number("battle")).Id);

    public JsonObject Summon() => Object(new { nodeId = Unbeaten(Asked(NodeKind.Altar).Id).Id });

    /// <summary>
    /// A monster of a run can be beaten again in the next one, but pays only once. It also pays when the run has ended during the
    /// battle; only the run has nothing of it then.
    /// </summary>
    public JsonObject Win()
    {
        var battle = Battles.Close(session, parameters);
        var monster = Floor.Node(battle.StartsWith(AtNode) ? int.Parse(battle[AtNode.Length..]) : 0) ?? throw Refusal.NotPossible;
        var reward = IsDone(monster.Id) ? Earn(0, 0) : Take(monster);
        spoils = earned.Coins;
        Tell(Messages.Monsters, new { type = 0, monsters = new[] { MonsterNews(monster) } });
        foreach (var purse in Floor.Nodes.Where(node => node.Kind == NodeKind.Purse && node.After == monster.Id))
            Tell(Messages.RandomNode, new { type = 1, node = PurseNews(purse) });
        if (Floor.StarterOf(monster) is { } starter && IsThere(monster))
            CountInRun(starter, monster);
        if (progress.IsBlessed)
            Tell(Messages.Bless, new { type = 2 });
        progress.IsBlessed = false;
        if (monster.Kind == NodeKind.Boss)
        {
            progress.Passed = Math.Max(progress.Passed, progress.Floor);
            Tell(Messages.Progress, ProgressNews());
        }
        return reward;
    }

    public JsonObject Sweep()
    {
        var monster = Asked(NodeKind.Monster);
        if (!IsDone(monster.Id) || SweepsLeft(monster) <= 0)
            throw Refusal.NotPossible;
        progress.Swept[monster.Id] = progress.Swept.GetValueOrDefault(monster.Id) + 1;
        Tell(Messages.Monsters, new { type = 0, monsters = new[] { MonsterNews(monster) } });
        return Earn(monster.Coins, monster.Gold);
    }

    /// <summary>
    /// Starts the run of a node anew, unless it is under way or won. Without a "nodeId" it tells how the floor's run stands.
    /// </summary>
    public JsonObject StartRun(NodeKind kind)
    {
        if (!parameters.ContainsKey("nodeId"))
            return RunNews(Array.Find(Floor.Nodes, node => node.Kind == kind) ?? throw Refusal.NotPossible);
        var starter = Asked(kind);
        if (IsDone(starter.Id) || RunOf(starter) is not null)
            throw Refusal.NotPossible;
        progress.Runs[starter.Id] = new Progress.Run(now, []);
        return RunNews(starter);
    }

    private FloorNode Unbeaten(int id) =>
        Open(id) is { IsFought: true } node && (!IsDone(id) || Floor.StarterOf(node) is not null) ? node : throw Refusal.NotPossible;

    /// <summary>Null unless it is under way.</summary>
    private Progress.Run? RunOf(FloorNode starter) =>
        progress.Runs.GetValueOrDefault(starter.Id) is { } run && now <= run.Started + starter.Seconds && !IsDone(starter.Id) ? run : null;

    private void CountInRun(FloorNode starter, FloorNode monster)
    {
        var beaten = progress.Runs[starter.Id].Beaten;
        beaten.Add(monster.Id);
        if (beaten.Count == starter.Monsters.Length)
            Take(starter);
        Tell(starter.Kind == NodeKind.Jail ? Messages.Jail : Messages.Clearing, RunNews(starter));
    }

    /// <summary>The client knows a jail by its node, and a clearing by its floor.</summary>
    private JsonObject RunNews(FloorNode starter)
    {
        var (run, isJail) = (progress.Runs.GetValueOrDefault(starter.Id) ?? new Progress.Run(0, []), starter.Kind == NodeKind.Jail);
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
