using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// Opens and closes battles, which the client fights. The server gives each a random number, accepts only a result that is signed with that
/// number, and pays the reward.
/// </summary>
internal static class BattleRequestHandlers
{
    private const string PlayerCamp = "1";
    private const string EnemyCamp = "2";

    /// <summary>
    /// Upper limit of the random number that is part of a battle result's signature. The signed number consists of its digits and those of
    /// three other numbers, and must fit into 64 bits.
    /// </summary>
    private const int MaxRandomNumber = 100_000;

    /// <summary>
    /// Starts a battle on the world map. The request's "battle" names the monster, such as "monster:7", to which the army must have
    /// marched. Drops any other open battle.
    /// </summary>
    public static void Begin(ClientConnection session, int id, JsonObject parameters)
    {
        var name = (string?)parameters["battle"] ?? "";
        _ = WorldMapRequestHandlers.RewardOf(session.Player, name);
        session.Send(id, RequestHandlerRegistry.Success, Open(session, name));
    }

    /// <summary>Opens a battle, and returns its random number for the client.</summary>
    public static JsonObject Open(ClientConnection session, string name)
    {
        session.Battle = (name, session.Random.Next(1, MaxRandomNumber));
        return new JsonObject { ["battleRandom"] = session.Battle.Value.Random };
    }

    /// <summary>Closes the open battle, and returns its name and whether the player has won.</summary>
    /// <exception cref="RequestRejectedException">No battle is open, or the signature of the result is wrong.</exception>
    public static (string Name, bool IsWon) VerifyResult(ClientConnection session, JsonObject parameters)
    {
        var (name, random) = session.Battle ?? throw RequestRejectedException.NotPossible;
        session.Battle = null;
        var winner = ReadSignedWinner(session.Player, random, (string?)parameters["result"] ?? "", (string?)parameters["check"] ?? "");
        return (name, (winner ?? throw RequestRejectedException.NotPossible) == PlayerCamp);
    }

    /// <summary>Closes the open battle and returns its name. A defeat is rejected.</summary>
    public static string Close(ClientConnection session, JsonObject parameters) =>
        VerifyResult(session, parameters) is (var name, true) ? name : throw RequestRejectedException.NotPossible;

    /// <summary>
    /// Ends a battle on the world map, which the player must have won: pays the reward, responds with it, and removes the monster.
    /// </summary>
    public static void End(ClientConnection session, int id, JsonObject parameters)
    {
        var name = Close(session, parameters);
        var reward = WorldMapRequestHandlers.RewardOf(session.Player, name);
        WorldMapRequestHandlers.EmptyLair(session.Player, name);
        Pay(session, reward);
        session.Send(id, RequestHandlerRegistry.Success, reward.DeepClone());
    }

    /// <summary>Adds a battle's reward and the experience for it to the player's data, saves them, and sends the new amounts.</summary>
    public static void Pay(ClientConnection session, JsonObject reward)
    {
        foreach (var (what, amount) in reward)
            session.Player.Earn(what, (int)amount!);
        PlayerExperienceRules.AddForVictory(session.Player, (int?)reward["coin"] ?? 0);
        session.Player.Save();
        session.Send(RequestHandlerRegistry.RoleUpdate, RequestHandlerRegistry.Success, session.Player.Earnings());
    }

    /// <summary>
    /// Returns the camp that has won, from a result of the form "salt,winner". Null if the result is invalid or the signature is wrong.
    /// </summary>
    private static string? ReadSignedWinner(Player player, int random, string result, string signature)
    {
        if (result.Split(',') is not [var salt, var winner and (PlayerCamp or EnemyCamp)]
            || !long.TryParse($"{salt}{winner}{random}{player.Role["id"]}", out var number))
            return null;
        var signed = (number ^ (long)ServerDataFileReader.Read("keys")["resultKey"]!).ToString(CultureInfo.InvariantCulture);
        return signature == Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed))) ? winner : null;
    }
}
