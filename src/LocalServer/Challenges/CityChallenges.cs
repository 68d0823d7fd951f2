using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The city's four challenges: arena, tower, boss and gate. Each is a ladder without an end. The player can fight only the stage
/// that he stands on, a victory leads to the next, and each stage pays once.
/// </summary>
internal static class CityChallenges
{
    /// <summary>The message that tells how all of them stand.</summary>
    private const int StateMessage = 190;

    private const string Arena = "arena";
    private const string Tower = "tower";
    private const string Boss = "boss";

    public static void SendState(Session session)
    {
        var data = All(session.Player).DeepClone().AsObject();
        foreach (var (name, state) in data)
            state!["reward"] = RewardOf(name, state);
        data[Arena]!["rival"] = new ArenaRival(StageOf(data[Arena]!)).Describe();
        session.Send(StateMessage, RequestHandlers.Yes, data);
    }

    /// <summary>Describes the army of the player's next rival in the arena.</summary>
    public static void DescribeRival(Session session, int id, JsonObject parameters) =>
        session.Send(id, RequestHandlers.Yes, new ArenaRival(StageOf(All(session.Player)[Arena]!)).DescribeArmy());

    /// <summary>The player begins a "battle" such as "tower:3".</summary>
    public static void Begin(Session session, int id, JsonObject parameters)
    {
        var battle = (string?)parameters["battle"] ?? "";
        _ = FindChallenge(session.Player, battle);
        session.Send(id, RequestHandlers.Yes, BattleService.Open(session, battle));
    }

    /// <summary>Takes a signed result, won or lost, with the "soldiers" as it has left them. Answers with what was paid.</summary>
    public static void End(Session session, int id, JsonObject parameters)
    {
        var (battle, isWon) = BattleService.VerifyResult(session, parameters);
        var (name, state) = FindChallenge(session.Player, battle);
        if (name is Tower or Boss)
            ChallengeSurvivors.Save(session.Player, state, parameters["soldiers"]);
        var reward = isWon ? RewardOf(name, state) : [];
        if (isWon)
        {
            ChallengeSurvivors.ClearEnemy(state);
            state["best"] = Math.Max((int)state["best"]!, StageOf(state));
            state["stage"] = StageOf(state) + 1;
        }
        BattleService.Pay(session, reward);
        SendState(session);
        session.Send(id, RequestHandlers.Yes, reward);
    }

    /// <summary>The army leaves the tower, is healed, and stands before the first floor again.</summary>
    public static void LeaveTower(Session session, int id, JsonObject parameters)
    {
        var tower = All(session.Player)[Tower]!;
        (tower["stage"], tower["soldiers"], session.Battle) = (1, new JsonArray(), null);
        session.Player.Save();
        SendState(session);
        session.Send(id, RequestHandlers.Yes);
    }

    private static JsonObject All(Player player) => player.Parts["challenges"]!.AsObject();

    private static int StageOf(JsonNode state) => (int)state["stage"]!;

    /// <exception cref="RequestRejectedException">The player does not stand on the stage that the battle names.</exception>
    private static (string Name, JsonNode State) FindChallenge(Player player, string battle) =>
        battle.Split(':') is [var name, var stage] && All(player)[name] is { } state && stage == $"{StageOf(state)}"
            ? (name, state)
            : throw RequestRejectedException.NotPossible;

    /// <summary>The first stage pays in full, and each further one half as much more.</summary>
    private static JsonObject RewardOf(string name, JsonNode state)
    {
        var halves = StageOf(state) > (int)state["best"]! ? StageOf(state) + 1 : 0;
        return new JsonObject(GameData.Read("rules")["challenges"]![name]!.AsObject()
            .Select(part => KeyValuePair.Create(part.Key, (JsonNode?)((int)part.Value! * halves / 2))));
    }
}
