using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// Battles are fought by the client. The server numbers each, believes a result that is signed with that number, and pays.
/// </summary>
internal static class BattleService
{
    private const string PlayerCamp = "1";
    private const string EnemyCamp = "2";

    /// <summary>Short enough that the signed numbers fit into 64 bits together.</summary>
    private const int MaxRandomNumber = 100_000;

    /// <summary>The player begins the "battle" of this name on the world map, and gives up any other.</summary>
    public static void Begin(Session session, int id, JsonObject parameters)
    {
        var name = (string?)parameters["battle"] ?? "";
        _ = WorldMap.RewardOf(session.Player, name);
        session.Send(id, RequestHandlers.Yes, Open(session, name));
    }

    /// <summary>Numbers a battle, and gives what the client is told.</summary>
    public static JsonObject Open(Session session, string name)
    {
        session.Battle = (name, session.Random.Next(1, MaxRandomNumber));
        return new JsonObject { ["battleRandom"] = session.Battle.Value.Random };
    }

    /// <summary>Ends the battle that is open.</summary>
    /// <exception cref="RequestRejectedException">There is none, or its "result" does not fit the "check".</exception>
    public static (string Name, bool IsWon) VerifyResult(Session session, JsonObject parameters)
    {
        var (name, random) = session.Battle ?? throw RequestRejectedException.NotPossible;
        session.Battle = null;
        var winner = SignedWinner(session.Player, random, (string?)parameters["result"] ?? "", (string?)parameters["check"] ?? "");
        return (name, (winner ?? throw RequestRejectedException.NotPossible) == PlayerCamp);
    }

    /// <summary>Ends the battle that is open, and gives its name if it was won.</summary>
    public static string Close(Session session, JsonObject parameters) =>
        VerifyResult(session, parameters) is (var name, true) ? name : throw RequestRejectedException.NotPossible;

    /// <summary>Pays for a victory on the world map, once, and answers with what was paid.</summary>
    public static void End(Session session, int id, JsonObject parameters)
    {
        var name = Close(session, parameters);
        var reward = WorldMap.RewardOf(session.Player, name);
        WorldMap.EmptyLair(session.Player, name);
        Pay(session, reward);
        session.Send(id, RequestHandlers.Yes, reward.DeepClone());
    }

    /// <summary>Adds the reward of a battle to what the player has, saves him, and tells him.</summary>
    public static void Pay(Session session, JsonObject reward)
    {
        foreach (var (what, amount) in reward)
            session.Player.Earn(what, (int)amount!);
        PlayerExperience.AddForVictory(session.Player, (int?)reward["coin"] ?? 0);
        session.Player.Save();
        session.Send(RequestHandlers.RoleUpdate, RequestHandlers.Yes, session.Player.Earnings());
    }

    /// <summary>A result is "salt,winner". Null unless the check is right.</summary>
    private static string? SignedWinner(Player player, int random, string result, string check)
    {
        if (result.Split(',') is not [var salt, var winner and (PlayerCamp or EnemyCamp)]
            || !long.TryParse($"{salt}{winner}{random}{player.Role["id"]}", out var number))
            return null;
        var signed = (number ^ (long)GameData.Read("keys")["resultKey"]!).ToString(CultureInfo.InvariantCulture);
        return check == Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed))) ? winner : null;
    }
}
