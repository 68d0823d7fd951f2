/*
 * Refuses an unknown corps, one at the highest level, or a price above the role's coins before it
 * changes anything. Otherwise it updates both records, saves, and sends the corps, the role and
 * finally the result.
 */
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>Raises the corps "corpsId" by one level for coins, as "rules.json" says.</summary>
internal static class CorpsLevelUp
{
    private const int NotPossible = 2;
    private const int TooFewCoins = 3;

    private const int RoleUpdate = 10;
    private const int CorpsUpdate = 103;
    private const int Changed = 3;

    public static void Answer(Session session, int id, JsonObject parameters)
    {
        var rules = GameData.Read("rules")["corpsLevel"]!;
        var role = session.Player.Role;
        if (session.Player.Find("corps", (int)parameters["corpsId"]!) is not { } corps || (int)corps["lv"]! >= (int)rules["highest"]!)
        {
            session.Send(id, NotPossible);
            return;
        }
        // Depends on the level before the rise: with 100 coins per level, going from 3 to 4 costs
        // 300.
        var price = (int)rules["coinsPerLevel"]! * (int)corps["lv"]!;
        if ((int)role["coin"]! < price)
        {
            session.Send(id, TooFewCoins);
            return;
        }
        Add(role, "coin", -price);
        Add(role, "power", (int)rules["powerPerLevel"]!);
        Add(corps, "power", (int)rules["powerPerLevel"]!);
        Add(corps, "lv", 1);
        // Saved before the first message, so that an exception here keeps the client from hearing
        // of success.
        session.Player.Save();
        session.Send(CorpsUpdate, Requests.Yes, new JsonObject { ["type"] = Changed, ["corpsItem"] = corps.Pick("id", "lv", "power") });
        session.Send(RoleUpdate, Requests.Yes, role.Pick("coin", "power"));
        session.Send(id, Requests.Yes);
    }

    /// <summary>
    /// A missing member counts as 0 and is created.
    /// </summary>
    private static void Add(JsonObject record, string key, int amount) => record[key] = (int)(record[key] ?? 0) + amount;
}
