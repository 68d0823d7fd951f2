using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The city's four challenges: arena, tower, boss and gate. Each is a ladder without an end. The player can fight only the stage
/// that he stands on, a victory leads to the next, and each stage pays once.
/// </summary>
internal static class Challenges
{
    /// <summary>The message that tells how all of them stand.</summary>
    private const int News = 190;

    private const string Arena = "arena";
    private const string Tower = "tower";
    private const string Boss = "boss";

    public static void Tell(Session session)
    {
        var told = All(session.Player).DeepClone().AsObject();
        foreach (var (name, state) in told)
            state!["reward"] = RewardOf(name, state);
        told[Arena]!["rival"] = new Rival(StageOf(told[Arena]!)).Card();
        session.Send(News, Requests.Yes, told);
    }

    /// <summary>Describes the army of the player's next rival in the arena.</summary>
    public static void MeetRival(Session session, int id, JsonObject parameters) =>
        session.Send(id, Requests.Yes, new Rival(StageOf(All(session.Player)[Arena]!)).Roster());

    /// <summary>The player begins a "battle" such as "tower:3".</summary>
    public static void Begin(Session session, int id, JsonObject parameters)
    {
        var battle = (string?)parameters["battle"] ?? "";
        _ = AtStake(session.Player, battle);
        session.Send(id, Requests.Yes, Battles.Open(session, battle));
    }

    /// <summary>Takes a signed result, won or lost, with the "soldiers" as it has left them. Answers with what was paid.</summary>
    public static void End(Session session, int id, JsonObject parameters)
    {
        var (battle, isWon) = Battles.Decide(session, parameters);
        var (name, state) = AtStake(session.Player, battle);
        if (name is Tower or Boss)
            Wounds.Keep(session.Player, state, parameters["soldiers"]);
        var reward = isWon ? RewardOf(name, state) : [];
        if (isWon)
        {
            Wounds.ForgetEnemy(state);
            state["best"] = Math.Max((int)state["best"]!, StageOf(state));
            state["stage"] = StageOf(state) + 1;
        }
        Battles.Pay(session, reward);
        Tell(session);
        session.Send(id, Requests.Yes, reward);
    }

    /// <summary>The army leaves the tower, is healed, and stands before the first floor again.</summary>
    public static void LeaveTower(Session session, int id, JsonObject parameters)
    {
        var tower = All(session.Player)[Tower]!;
        (tower["stage"], tower["soldiers"], session.Battle) = (1, new JsonArray(), null);
        session.Player.Save();
        Tell(session);
        session.Send(id, Requests.Yes);
    }

    private static JsonObject All(Player player) => player.Parts["challenges"]!.AsObject();

    private static int StageOf(JsonNode state) => (int)state["stage"]!;

    /// <exception cref="Refusal">The player does not stand on the stage that the battle names.</exception>
    private static (string Name, JsonNode State) AtStake(Player player, string battle) =>
        battle.Split(':') is [var name, var stage] && All(player)[name] is { } state && stage == $"{StageOf(state)}"
            ? (name, state)
            : throw Refusal.NotPossible;

    /// <summary>The first stage pays in full, and each further one half as much more.</summary>
    private static JsonObject RewardOf(string name, JsonNode state)
    {
        var halves = StageOf(state) > (int)state["best"]! ? StageOf(state) + 1 : 0;
        return new JsonObject(GameData.Read("rules")["challenges"]![name]!.AsObject()
            .Select(part => KeyValuePair.Create(part.Key, (JsonNode?)((int)part.Value! * halves / 2))));
    }
}
