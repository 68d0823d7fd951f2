using System.Text.Json;
using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>
/// One request of the campaign. It works on a copy of the player's progress and collects what there is to tell; only when nothing
/// was refused is all of that kept, with the reward in the same file, and then sent.
/// </summary>
internal sealed partial class Journey
{
    private readonly Session session;
    private readonly JsonObject parameters;
    private readonly FloorPlan[] floors = GameData.Floors();
    private readonly Progress progress;
    private readonly List<(int Id, JsonObject Content)> news = [];
    private readonly long now;
    private (int Coins, int Gold) earned;

    /// <summary>The coins among those that a victory has brought.</summary>
    private int spoils;

    private Journey(Session session, JsonObject parameters)
    {
        (this.session, this.parameters) = (session, parameters);
        progress = Progress.Of(session.Player.Parts);
        now = session.Clock.GetUtcNow().ToUnixTimeSeconds();
    }

    private FloorPlan Floor => FloorOf(progress.Floor);

    /// <summary>
    /// Answers a request by a deed, which gives the content of the answer, which is sent last; null when there is nothing to tell.
    /// </summary>
    public static void Answer(Session session, int id, JsonObject parameters, Func<Journey, JsonObject?> deed)
    {
        var journey = new Journey(session, parameters);
        var before = journey.DutyNews();
        var answer = deed(journey);
        journey.FinishDutiesWithoutTaker();
        journey.Keep();
        if (answer is null)
            return;
        journey.TellChanges(before);
        session.Send(id, Requests.Yes, answer);
    }

    private static JsonObject Object(object members) => JsonSerializer.SerializeToNode(members)!.AsObject();

    private FloorPlan FloorOf(int number) => Array.Find(floors, floor => floor.Number == number) ?? throw Refusal.NotPossible;

    private int Number(string key) => parameters[key].Whole();

    private bool IsDone(int node) => progress.Done.Contains(node);

    /// <summary>The node that is asked for, if it is of one of these kinds and the army can deal with it now.</summary>
    private FloorNode Asked(params NodeKind[] kinds) =>
        Open(Number("nodeId")) is var node && kinds.Contains(node.Kind) ? node : throw Refusal.NotPossible;

    private FloorNode Open(int id) =>
        Floor.Node(id) is { } node && IsThere(node) && (node.After == 0 || IsDone(node.After)) ? node : throw Refusal.NotPossible;

    private bool IsThere(FloorNode node)
    {
        if (Floor.StarterOf(node) is { } starter)
            return RunOf(starter) is { } run && !run.Beaten.Contains(node.Id);
        return Floor.Duties.All(duty => progress.Finished.Contains(duty.Id)
            ? !duty.Shows.Contains(node.Id) && (duty.Leaving == FloorDuty.Ways.Changed || !duty.Leave.Contains(node.Id))
            : !duty.Shows.Contains(node.Id) || StateOf(duty) is DutyState.Accepted or DutyState.CanFinish);
    }

    /// <summary>Pays for a node that must not have been done before.</summary>
    private JsonObject Take(FloorNode node) => progress.Done.Add(node.Id) ? Earn(node.Coins, node.Gold) : throw Refusal.NotPossible;

    private JsonObject Earn(int coins, int gold)
    {
        earned = (earned.Coins + coins, earned.Gold + gold);
        return new JsonObject { ["coin"] = coins, ["gold"] = gold };
    }

    private void Tell(int id, object content) => news.Add((id, Object(content)));

    private void Keep()
    {
        var player = session.Player;
        player.Earn("coin", earned.Coins);
        player.Earn("gold", earned.Gold);
        Experience.Earn(player, spoils);
        progress.KeepIn(player.Parts);
        player.Save();
        if (earned != default)
            Tell(Requests.RoleUpdate, player.Earnings());
    }

    private void TellChanges(DutyReport before)
    {
        // First, so that the scripts know what is done when they hear the rest.
        session.Send(Messages.Deeds, Requests.Yes, Object(new { done = progress.Done, isBlessed = progress.IsBlessed }));
        TellDuties(before);
        foreach (var (id, content) in news)
            session.Send(id, Requests.Yes, content);
    }
}
