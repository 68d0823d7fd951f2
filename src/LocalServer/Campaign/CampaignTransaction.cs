using System.Text.Json;
using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>
/// One request of the campaign. It works on a copy of the player's progress and collects what there is to tell; only when nothing
/// was refused is all of that kept, with the reward in the same file, and then sent.
/// </summary>
internal sealed partial class CampaignTransaction
{
    private readonly Session session;
    private readonly JsonObject parameters;
    private readonly FloorPlan[] floors = GameData.Floors();
    private readonly Progress progress;
    private readonly List<(int Id, JsonObject Content)> messages = [];
    private readonly long now;
    private (int Coins, int Gold) earnings;

    /// <summary>The coins among those that a victory has brought.</summary>
    private int victoryCoins;

    private CampaignTransaction(Session session, JsonObject parameters)
    {
        (this.session, this.parameters) = (session, parameters);
        progress = Progress.ReadFrom(session.Player.Parts);
        now = session.Clock.GetUtcNow().ToUnixTimeSeconds();
    }

    private FloorPlan Floor => FloorOf(progress.Floor);

    /// <summary>
    /// Answers a request by a deed, which gives the content of the answer, which is sent last; null when there is nothing to tell.
    /// </summary>
    public static void HandleRequest(Session session, int id, JsonObject parameters, Func<CampaignTransaction, JsonObject?> handler)
    {
        var campaignTransaction = new CampaignTransaction(session, parameters);
        var before = campaignTransaction.CreateDutyReport();
        var answer = handler(campaignTransaction);
        campaignTransaction.FinishDutiesWithoutTaker();
        campaignTransaction.Commit();
        if (answer is null)
            return;
        campaignTransaction.SendChanges(before);
        session.Send(id, RequestHandlers.Yes, answer);
    }

    private static JsonObject Object(object members) => JsonSerializer.SerializeToNode(members)!.AsObject();

    private FloorPlan FloorOf(int number) =>
        Array.Find(floors, floor => floor.Number == number) ?? throw RequestRejectedException.NotPossible;

    private int ReadNumber(string key) => parameters[key].ToInt();

    private bool IsDone(int node) => progress.Done.Contains(node);

    /// <summary>The node that is asked for, if it is of one of these kinds and the army can deal with it now.</summary>
    private FloorNode RequestedNode(params FloorNodeKind[] kinds) =>
        Open(ReadNumber("nodeId")) is var node && kinds.Contains(node.Kind) ? node : throw RequestRejectedException.NotPossible;

    private FloorNode Open(int id) =>
        Floor.FindNode(id) is { } node && IsPresent(node) && (node.After == 0 || IsDone(node.After)) ? node
        : throw RequestRejectedException.NotPossible;

    private bool IsPresent(FloorNode node)
    {
        if (Floor.FindRunStarter(node) is { } starter)
            return ActiveRun(starter) is { } run && !run.Beaten.Contains(node.Id);
        return Floor.Duties.All(duty => progress.Finished.Contains(duty.Id)
            ? !duty.Shows.Contains(node.Id) && (duty.Leaving == FloorDuty.LeaveMode.Changed || !duty.Leave.Contains(node.Id))
            : !duty.Shows.Contains(node.Id) || StateOf(duty) is DutyState.Accepted or DutyState.CanFinish);
    }

    /// <summary>Pays for a node that must not have been done before.</summary>
    private JsonObject Complete(FloorNode node) =>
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
        PlayerExperience.AddForVictory(player, victoryCoins);
        progress.SaveTo(player.Parts);
        player.Save();
        if (earnings != default)
            Send(RequestHandlers.RoleUpdate, player.Earnings());
    }

    private void SendChanges(DutyReport before)
    {
        // First, so that the scripts know what is done when they hear the rest.
        session.Send(Messages.CompletedNodes, RequestHandlers.Yes, Object(new { done = progress.Done, isBlessed = progress.IsBlessed }));
        SendDutyChanges(before);
        foreach (var (id, content) in messages)
            session.Send(id, RequestHandlers.Yes, content);
    }
}
