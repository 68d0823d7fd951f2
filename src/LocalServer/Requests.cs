using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>The requests that the server answers, by the id that the game's scripts send. A new one is a new line here.</summary>
internal static class Requests
{
    public const int Yes = 1;
    private const int UnknownRequest = 2;

    /// <summary>Several messages in one, each under its id.</summary>
    private const int Batch = 9998;

    private static readonly Dictionary<int, Action<Session, int, JsonObject>> Known = new()
    {
        [1] = LogIn,
        [3] = EnterGame,
        [102] = Tell("soldiers", "corps", "equips", "soulHearts"),
        [105] = CorpsLevelUp.Answer,
        [132] = Tell("raceScores"),
        [150] = Tell("weapons", "weaponParts"),
        [350] = Tell("heroInfo"),
        [850] = Tell("events"),
    };

    public static void Answer(Session session, int id, JsonObject parameters)
    {
        if (Known.TryGetValue(id, out var answer))
            answer(session, id, parameters);
        else
            session.Send(id, UnknownRequest);
    }

    private static void LogIn(Session session, int id, JsonObject parameters)
    {
        session.LogIn(parameters["account"]!.GetValue<string>());
        session.Send(id, Yes);
    }

    /// <summary>The profile, and right after it everything that the player owns.</summary>
    private static void EnterGame(Session session, int id, JsonObject parameters)
    {
        var player = session.Player;
        session.Send(id, Yes, player.Parts.Pick("role"));
        session.Send(Batch, Yes, new JsonObject
        {
            ["102"] = player.Parts.Pick("soldiers", "corps", "equips", "soulHearts"),
            ["132"] = player.Parts.Pick("raceScores"),
            ["150"] = player.Parts.Pick("weapons", "weaponParts"),
            ["350"] = new JsonObject { ["privilege"] = player.Parts.Pick("heroInfo")["heroInfo"]!.DeepClone() },
            ["850"] = player.Parts.Pick("events"),
        });
    }

    private static Action<Session, int, JsonObject> Tell(params string[] parts) =>
        (session, id, _) => session.Send(id, Yes, session.Player.Parts.Pick(parts));
}
