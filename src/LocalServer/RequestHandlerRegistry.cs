using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// Finds the handler of a request by the id that the scripts send. A new request is a new line here, under the next free id below 250; from
/// 250 on, ids belong to the campaign.
/// </summary>
internal static class RequestHandlerRegistry
{
    public const int Success = 1;
    public const int RoleUpdate = 10;
    private const int UnknownRequest = 2;

    /// <summary>Id of a message that contains several other messages, each under its own id.</summary>
    private const int Batch = 9998;

    /// <summary>Id of messages with the army's line-up, in both directions. Only the client's scripts use them, not its C# code.</summary>
    private const int LineUp = 160;

    /// <summary>
    /// Id of the message with the game's rules, such as prices, which the server sends when a player enters the game. Only scripts read it.
    /// </summary>
    private const int Rules = 161;

    /// <summary>Id of the message about a damaged saved game. Only the client's scripts use it.</summary>
    private const int SaveFileDamage = 163;

    private static readonly Dictionary<int, Action<ClientConnection, int, JsonObject>> Handlers = new()
    {
        [1] = LogIn,
        [3] = EnterGame,
        [102] = SendParts("soldiers", "corps", "equips", "soulHearts"),
        [105] = ArmyRequestHandlers.Train,
        [109] = ArmyRequestHandlers.Recruit,
        [132] = SendParts("raceScores"),
        [150] = (session, id, _) => session.Send(id, Success, ArmyRequestHandlers.DescribeWeapons(session.Player)),
        [155] = ArmyRequestHandlers.Forge,
        [LineUp] = ArmyRequestHandlers.LineUp,
        [162] = ArmyRequestHandlers.Draw,
        [170] = BattleRequestHandlers.Begin,
        [171] = BattleRequestHandlers.End,
        [180] = WorldMapRequestHandlers.Describe,
        [181] = WorldMapRequestHandlers.March,
        [191] = ChallengeRequestHandlers.Begin,
        [192] = ChallengeRequestHandlers.End,
        [193] = ChallengeRequestHandlers.LeaveTower,
        [350] = SendParts("heroInfo"),
        [351] = ArmyRequestHandlers.Lead,
        [452] = ChallengeRequestHandlers.DescribeRival,
        [850] = SendParts("events"),
    };

    public static void Handle(ClientConnection session, int id, JsonObject parameters)
    {
        try
        {
            session.ReloadPlayer();
            if (Handlers.TryGetValue(id, out var handler))
                handler(session, id, parameters);
            else if (CampaignRequestHandlers.ById.TryGetValue(id, out var campaignHandler))
                CampaignTransaction.HandleRequest(session, id, parameters, campaignHandler);
            else
                session.Send(id, UnknownRequest);
        }
        catch (RequestRejectedException exception)
        {
            session.SendRejection(id, exception.Code);
        }
    }

    private static void LogIn(ClientConnection session, int id, JsonObject parameters)
    {
        session.LogIn(parameters["account"]!.GetValue<string>());
        session.Send(id, Success);
    }

    /// <summary>
    /// Sends the game's rules and all data of the player. The role comes last: a client that has received it has everything.
    /// </summary>
    private static void EnterGame(ClientConnection session, int id, JsonObject parameters)
    {
        var player = session.Player;
        session.Send(Rules, Success, ServerDataFileReader.Read("rules"));
        session.Send(Batch, Success, new JsonObject
        {
            ["102"] = player.Parts.CopyMembers("soldiers", "corps", "equips", "soulHearts"),
            ["132"] = player.Parts.CopyMembers("raceScores"),
            ["150"] = ArmyRequestHandlers.DescribeWeapons(player),
            ["350"] = new JsonObject { ["privilege"] = player.Parts.CopyMembers("heroInfo")["heroInfo"]!.DeepClone() },
            ["850"] = player.Parts.CopyMembers("events"),
        });
        session.Send(LineUp, Success, player.Parts.CopyMembers("places"));
        ChallengeRequestHandlers.SendState(session);
        if (player.SaveFileDamage is { } damage)
            session.Send(SaveFileDamage, Success, damage);
        player.SaveFileDamage = null;
        session.Send(id, Success, player.Parts.CopyMembers("role"));
    }

    private static Action<ClientConnection, int, JsonObject> SendParts(params string[] parts) =>
        (session, id, _) => session.Send(id, Success, session.Player.Parts.CopyMembers(parts));
}
