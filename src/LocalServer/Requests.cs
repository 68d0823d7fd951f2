using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The requests that the server answers, by the id that the game's scripts send. A new one is a new line here, with the number after
/// the last below 250: from there on the campaign has its own.
/// </summary>
internal static class Requests
{
    public const int Yes = 1;
    public const int RoleUpdate = 10;
    private const int UnknownRequest = 2;

    /// <summary>Several messages in one, each under its id.</summary>
    private const int Batch = 9998;

    // What only the scripts of the client understand.
    private const int LineUp = 160;
    private const int Rules = 161;
    private const int Mishap = 163;

    private static readonly Dictionary<int, Action<Session, int, JsonObject>> Known = new()
    {
        [1] = LogIn,
        [3] = EnterGame,
        [102] = Tell("soldiers", "corps", "equips", "soulHearts"),
        [105] = Army.Train,
        [109] = Army.Recruit,
        [132] = Tell("raceScores"),
        [150] = (session, id, _) => session.Send(id, Yes, Army.Weapons(session.Player)),
        [155] = Army.Forge,
        [LineUp] = Army.LineUp,
        [162] = Army.Draw,
        [170] = Battles.Begin,
        [171] = Battles.End,
        [180] = WorldMap.Look,
        [181] = WorldMap.March,
        [191] = Challenges.Begin,
        [192] = Challenges.End,
        [193] = Challenges.LeaveTower,
        [350] = Tell("heroInfo"),
        [351] = Army.Lead,
        [452] = Challenges.MeetRival,
        [850] = Tell("events"),
    };

    public static void Answer(Session session, int id, JsonObject parameters)
    {
        try
        {
            session.CatchUp();
            if (Known.TryGetValue(id, out var answer))
                answer(session, id, parameters);
            else if (Messages.Asked.TryGetValue(id, out var deed))
                Journey.Answer(session, id, parameters, deed);
            else
                session.Send(id, UnknownRequest);
        }
        catch (Refusal refusal)
        {
            session.Refuse(id, refusal.Code);
        }
    }

    private static void LogIn(Session session, int id, JsonObject parameters)
    {
        session.LogIn(parameters["account"]!.GetValue<string>());
        session.Send(id, Yes);
    }

    /// <summary>Everything that the player owns, and the profile last: whoever has it has all.</summary>
    private static void EnterGame(Session session, int id, JsonObject parameters)
    {
        var player = session.Player;
        session.Send(Rules, Yes, GameData.Read("rules"));
        session.Send(Batch, Yes, new JsonObject
        {
            ["102"] = player.Parts.Pick("soldiers", "corps", "equips", "soulHearts"),
            ["132"] = player.Parts.Pick("raceScores"),
            ["150"] = Army.Weapons(player),
            ["350"] = new JsonObject { ["privilege"] = player.Parts.Pick("heroInfo")["heroInfo"]!.DeepClone() },
            ["850"] = player.Parts.Pick("events"),
        });
        session.Send(LineUp, Yes, player.Parts.Pick("places"));
        Challenges.Tell(session);
        if (player.Mishap is { } mishap)
            session.Send(Mishap, Yes, mishap);
        player.Mishap = null;
        session.Send(id, Yes, player.Parts.Pick("role"));
    }

    private static Action<Session, int, JsonObject> Tell(params string[] parts) =>
        (session, id, _) => session.Send(id, Yes, session.Player.Parts.Pick(parts));
}
