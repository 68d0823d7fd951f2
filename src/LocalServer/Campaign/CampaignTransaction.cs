using System.Text.Json;
using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>
/// One request of the campaign. It changes a copy of the player's progress and collects messages. Only if nothing was rejected are the
/// progress and the reward saved, in one write, and then the messages sent.
/// </summary>
internal sealed partial class CampaignTransaction
{
    private readonly ClientConnection session;
    private readonly JsonObject parameters;
    private readonly DungeonNodeAndDutyDefinitions[] floors = ServerDataFileReader.ReadFloors();
    private readonly CampaignProgress progress;
    private readonly List<(int Id, JsonObject Content)> messages = [];
    private readonly long now;
    private (int Coins, int Gold) earnings;

    /// <summary>Coins that this transaction pays for a won battle. The player gains experience in proportion to them.</summary>
    private int victoryCoins;

    private CampaignTransaction(ClientConnection session, JsonObject parameters)
    {
        (this.session, this.parameters) = (session, parameters);
        progress = CampaignProgress.ReadFrom(session.Player.Parts);
        now = session.Clock.GetUtcNow().ToUnixTimeSeconds();
    }

    private DungeonNodeAndDutyDefinitions Floor => FloorOf(progress.Floor);

    /// <summary>
    /// Handles a campaign request: runs the handler, finishes the fulfilled duties that have no rewarder, saves the player's progress, and
    /// sends the handler's return value as the response, after all other messages. If that is null, nothing is sent.
    /// </summary>
    public static void HandleRequest(
        ClientConnection session, int id, JsonObject parameters, Func<CampaignTransaction, JsonObject?> handler)
    {
        var transaction = new CampaignTransaction(session, parameters);
        var before = transaction.CreateDutySnapshot();
        var response = handler(transaction);
        transaction.FinishDutiesWithoutRewarder();
        transaction.Commit();
        if (response is null)
            return;
        transaction.SendChanges(before);
        session.Send(id, RequestHandlerRegistry.Success, response);
    }

    private static JsonObject Object(object members) => JsonSerializer.SerializeToNode(members)!.AsObject();

    private DungeonNodeAndDutyDefinitions FloorOf(int number) =>
        Array.Find(floors, floor => floor.Number == number) ?? throw RequestRejectedException.NotPossible;

    private int ReadNumber(string key) => parameters[key].ToInt();

    private bool IsDone(int node) => progress.Done.Contains(node);

    /// <summary>
    /// Returns the node of the current floor whose id is the request's "nodeId". Rejects the request if the node is of another kind or not
    /// available now.
    /// </summary>
    private DungeonNode RequestedNode(params DungeonNodeKind[] kinds) =>
        Open(ReadNumber("nodeId")) is var node && kinds.Contains(node.Kind) ? node : throw RequestRejectedException.NotPossible;

    private DungeonNode Open(int id) =>
        Floor.FindNode(id) is { } node && IsPresent(node) && (node.RequiredNode == 0 || IsDone(node.RequiredNode))
            ? node
            : throw RequestRejectedException.NotPossible;

    private bool IsPresent(DungeonNode node)
    {
        if (Floor.FindRunStarter(node) is { } starter)
            return ActiveRun(starter) is { } run && !run.Beaten.Contains(node.Id);
        return Floor.Duties.All(duty => progress.Finished.Contains(duty.Id)
            ? !duty.TemporaryNodes.Contains(node.Id)
                && (duty.RemovalStyle == DungeonNodeRemovalStyle.Changed || !duty.RemovedNodes.Contains(node.Id))
            : !duty.TemporaryNodes.Contains(node.Id) || StatusOf(duty) is DungeonDutyStatus.Accepted or DungeonDutyStatus.CanFinish);
    }

    /// <summary>
    /// Marks a floor's node as completed, and pays and returns its reward. Rejects the request if the node was completed before.
    /// </summary>
    private JsonObject Complete(DungeonNode node) =>
        progress.Done.Add(node.Id) ? Earn(node.Coins, node.Gold) : throw RequestRejectedException.NotPossible;

    private JsonObject Earn(int coins, int gold)
    {
        earnings = (earnings.Coins + coins, earnings.Gold + gold);
        return new JsonObject { ["coin"] = coins, ["gold"] = gold };
    }

    private void Send(int id, object content) => messages.Add((id, Object(content)));

    private void Commit()
    {
        var player = session.Player;
        player.Earn("coin", earnings.Coins);
        player.Earn("gold", earnings.Gold);
        PlayerExperienceRules.AddForVictory(player, victoryCoins);
        progress.SaveTo(player.Parts);
        player.Save();
        if (earnings != default)
            Send(RequestHandlerRegistry.RoleUpdate, player.Earnings());
    }

    private void SendChanges(DungeonDutyStatesSnapshot before)
    {
        var sweepable =
            from floor in floors
            from node in floor.Nodes
            where IsDone(node.Id) && SweepsLeft(node) > 0
            select node.Id;
        // First, so that the scripts know the completed nodes when they receive the rest.
        session.Send(CampaignRequestHandlers.CompletedNodes, RequestHandlerRegistry.Success,
            Object(new { done = progress.Done, sweepable, isBlessed = progress.IsBlessed }));
        SendDutyChanges(before);
        foreach (var (id, content) in messages)
            session.Send(id, RequestHandlerRegistry.Success, content);
    }
}
