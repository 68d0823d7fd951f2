using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The city's four challenges: arena, tower, boss and gate. Each is an endless series of stages. The player can fight only the current
/// stage, a victory leads to the next, and each stage pays once.
/// </summary>
internal static class CityChallenges
{
    /// <summary>Id of the message that tells the client the state of all challenges.</summary>
    private const int StateMessage = 190;

    private const string Arena = "arena";
    private const string Tower = "tower";
    private const string Boss = "boss";

    public static void SendState(ClientConnection session)
    {
        var data = All(session.Player).DeepClone().AsObject();
        foreach (var (name, state) in data)
            state!["reward"] = RewardOf(name, state);
        data[Arena]!["rival"] = new ArenaRival(StageOf(data[Arena]!)).Describe();
        session.Send(StateMessage, RequestHandlers.Success, data);
    }

    /// <summary>Responds with the army of the player's next rival in the arena.</summary>
    public static void DescribeRival(ClientConnection session, int id, JsonObject parameters) =>
        session.Send(id, RequestHandlers.Success, new ArenaRival(StageOf(All(session.Player)[Arena]!)).DescribeArmy());

    /// <summary>
    /// Starts a challenge's battle: opens the "battle" of this name, such as "tower:3", so that the client can report its result.
    /// </summary>
    public static void Begin(ClientConnection session, int id, JsonObject parameters)
    {
        var battle = (string?)parameters["battle"] ?? "";
        _ = FindChallenge(session.Player, battle);
        session.Send(id, RequestHandlers.Success, BattleService.Open(session, battle));
    }

    /// <summary>Accepts a signed result, won or lost, with the surviving "soldiers". Responds with the reward.</summary>
    public static void End(ClientConnection session, int id, JsonObject parameters)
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
        session.Send(id, RequestHandlers.Success, reward);
    }

    /// <summary>Heals the army and returns it to the tower's first floor.</summary>
    public static void LeaveTower(ClientConnection session, int id, JsonObject parameters)
    {
        var tower = All(session.Player)[Tower]!;
        (tower["stage"], tower["soldiers"], session.Battle) = (1, new JsonArray(), null);
        session.Player.Save();
        SendState(session);
        session.Send(id, RequestHandlers.Success);
    }

    private static JsonObject All(Player player) => player.Parts["challenges"]!.AsObject();

    private static int StageOf(JsonNode state) => (int)state["stage"]!;

    /// <summary>Finds the challenge for a battle such as "tower:3".</summary>
    /// <exception cref="RequestRejectedException">The battle is not at the player's current stage.</exception>
    private static (string Name, JsonNode State) FindChallenge(Player player, string battle) =>
        battle.Split(':') is [var name, var stage] && All(player)[name] is { } state && stage == $"{StageOf(state)}"
            ? (name, state)
            : throw RequestRejectedException.NotPossible;

    /// <summary>
    /// The reward for the current stage: the full amount for the first stage, and half of it more for each further one. Nothing for a stage
    /// that was won before.
    /// </summary>
    private static JsonObject RewardOf(string name, JsonNode state)
    {
        var halves = StageOf(state) > (int)state["best"]! ? StageOf(state) + 1 : 0;
        return new JsonObject(ServerDataFiles.Read("rules")["challenges"]![name]!.AsObject()
            .Select(part => KeyValuePair.Create(part.Key, (JsonNode?)((int)part.Value! * halves / 2))));
    }
}
