using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The requests that the server answers, by the id that the game's scripts send. A new one is a new line here, with the number after
/// the last below 250: from there on the campaign has its own.
/// </summary>
internal static class RequestHandlers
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

    private static readonly Dictionary<int, Action<Session, int, JsonObject>> Handlers = new()
    {
        [1] = LogIn,
        [3] = EnterGame,
        [102] = SendParts("soldiers", "corps", "equips", "soulHearts"),
        [105] = Army.Train,
        [109] = Army.Recruit,
        [132] = SendParts("raceScores"),
        [150] = (session, id, _) => session.Send(id, Yes, Army.Weapons(session.Player)),
        [155] = Army.Forge,
        [LineUp] = Army.LineUp,
        [162] = Army.Draw,
        [170] = BattleService.Begin,
        [171] = BattleService.End,
        [180] = WorldMap.Describe,
        [181] = WorldMap.March,
        [191] = CityChallenges.Begin,
        [192] = CityChallenges.End,
        [193] = CityChallenges.LeaveTower,
        [350] = SendParts("heroInfo"),
        [351] = Army.Lead,
        [452] = CityChallenges.DescribeRival,
        [850] = SendParts("events"),
    };

    public static void Handle(Session session, int id, JsonObject parameters)
    {
        try
        {
            session.ReloadPlayer();
            if (Handlers.TryGetValue(id, out var answer))
                answer(session, id, parameters);
            else if (Messages.RequestHandlers.TryGetValue(id, out var deed))
                CampaignTransaction.HandleRequest(session, id, parameters, deed);
            else
                session.Send(id, UnknownRequest);
        }
        catch (RequestRejectedException exception)
        {
            session.SendRejection(id, exception.Code);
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
            ["102"] = player.Parts.CopyMembers("soldiers", "corps", "equips", "soulHearts"),
            ["132"] = player.Parts.CopyMembers("raceScores"),
            ["150"] = Army.Weapons(player),
            ["350"] = new JsonObject { ["privilege"] = player.Parts.CopyMembers("heroInfo")["heroInfo"]!.DeepClone() },
            ["850"] = player.Parts.CopyMembers("events"),
        });
        session.Send(LineUp, Yes, player.Parts.CopyMembers("places"));
        CityChallenges.SendState(session);
        if (player.SaveFileDamage is { } mishap)
            session.Send(Mishap, Yes, mishap);
        player.SaveFileDamage = null;
        session.Send(id, Yes, player.Parts.CopyMembers("role"));
    }

    private static Action<Session, int, JsonObject> SendParts(params string[] parts) =>
        (session, id, _) => session.Send(id, Yes, session.Player.Parts.CopyMembers(parts));
}
