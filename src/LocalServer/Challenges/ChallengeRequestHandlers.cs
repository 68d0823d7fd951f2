using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// Handles requests for the city's challenges, which are those with a reward in "rules.json". Each is an endless series of stages. The
/// player can fight only the current stage, a victory leads to the next, and each stage pays once.
/// </summary>
internal static class ChallengeRequestHandlers
{
    /// <summary>Id of the message with which the server sends the state of all challenges to the client.</summary>
    private const int StateMessage = 190;

    private const string Arena = "arena";
    private const string Tower = "tower";
    private const string Boss = "boss";

    public static void SendState(ClientConnection session)
    {
        // A saved game can also have the state of a challenge that no longer exists.
        var data = All(session.Player).CopyMembers([.. Rewards.Select(reward => reward.Key)]);
        foreach (var (name, state) in data)
            state!["reward"] = RewardOf(name, state);
        if (data[Arena] is { } arena)
            arena["rival"] = new ArenaRival(StageOf(arena)).Describe();
        session.Send(StateMessage, RequestHandlerRegistry.Success, data);
    }

    /// <summary>Responds with the army of the player's next rival in the arena.</summary>
    public static void DescribeRival(ClientConnection session, int id, JsonObject parameters) =>
        session.Send(id, RequestHandlerRegistry.Success, new ArenaRival(StageOf(All(session.Player)[Arena]!)).DescribeArmy());

    /// <summary>
    /// Starts a battle of a challenge. The request's "battle" names the challenge and its stage, such as "tower:3", which must be the
    /// player's current stage.
    /// </summary>
    public static void Begin(ClientConnection session, int id, JsonObject parameters)
    {
        var battle = (string?)parameters["battle"] ?? "";
        _ = FindChallenge(session.Player, battle);
        session.Send(id, RequestHandlerRegistry.Success, BattleRequestHandlers.Open(session, battle));
    }

    /// <summary>
    /// Ends a challenge's battle, won or lost: checks the signed result, stores the surviving "soldiers" if it was in the tower or against
    /// the boss, and responds with the reward. A victory leads to the next stage.
    /// </summary>
    public static void End(ClientConnection session, int id, JsonObject parameters)
    {
        var (battle, isWon) = BattleRequestHandlers.VerifyResult(session, parameters);
        var (name, state) = FindChallenge(session.Player, battle);
        if (name is Tower or Boss)
            ChallengeSurvivorStore.Save(session.Player, state, parameters["soldiers"]);
        var reward = isWon ? RewardOf(name, state) : [];
        if (isWon)
        {
            ChallengeSurvivorStore.ClearEnemy(state);
            state["best"] = Math.Max((int)state["best"]!, StageOf(state));
            state["stage"] = StageOf(state) + 1;
        }
        BattleRequestHandlers.Pay(session, reward);
        SendState(session);
        session.Send(id, RequestHandlerRegistry.Success, reward);
    }

    /// <summary>Heals the army and returns it to the tower's first floor. Drops the open battle.</summary>
    public static void LeaveTower(ClientConnection session, int id, JsonObject parameters)
    {
        var tower = All(session.Player)[Tower]!;
        tower["stage"] = 1;
        tower["soldiers"] = new JsonArray();
        session.Battle = null;
        session.Player.Save();
        SendState(session);
        session.Send(id, RequestHandlerRegistry.Success);
    }

    /// <summary>The reward for the first stage of each challenge.</summary>
    private static JsonObject Rewards => ServerDataFileReader.Read("rules")["challenges"]!.AsObject();

    private static JsonObject All(Player player) => player.Parts["challenges"]!.AsObject();

    private static int StageOf(JsonNode state) => (int)state["stage"]!;

    /// <summary>Returns the name and the state of the challenge that a battle such as "tower:3" belongs to.</summary>
    /// <exception cref="RequestRejectedException">The battle is not at the player's current stage.</exception>
    private static (string Name, JsonNode State) FindChallenge(Player player, string battle) =>
        battle.Split(':') is [var name, var stage] && All(player)[name] is { } state && stage == $"{StageOf(state)}"
            ? (name, state)
            : throw RequestRejectedException.NotPossible;

    /// <summary>
    /// Returns the reward for winning the challenge's current stage. It grows by half of the first stage's reward with each further stage.
    /// All amounts are 0 for a stage that the player has won before.
    /// </summary>
    private static JsonObject RewardOf(string name, JsonNode state)
    {
        var halves = StageOf(state) > (int)state["best"]! ? StageOf(state) + 1 : 0;
        return new JsonObject(Rewards[name]!.AsObject()
            .Select(part => KeyValuePair.Create(part.Key, (JsonNode?)((int)part.Value! * halves / 2))));
    }
}
