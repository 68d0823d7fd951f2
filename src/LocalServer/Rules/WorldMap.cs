using System.Numerics;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// What is where on a player's world map: his army, and the monsters in the lairs of "world.json". He can fight only those to whom
/// he has marched, and each of them pays once.
/// </summary>
internal sealed class WorldMap
{
    /// <summary>A battle against monsters is called so, with their id after it.</summary>
    private const string BattlePrefix = "monster:";

    /// <summary>How far before the monsters the army halts.</summary>
    private const float StopDistance = 1.7f;

    private static readonly Vector2 GateOffset = new(0.4f, -2.9f);

    private readonly JsonObject rules = GameData.Read("world");
    private readonly Player player;
    private readonly JsonObject state;

    private WorldMap(Player player)
    {
        this.player = player;
        state = (player.Parts["world"] ??= Populate()).AsObject();
    }

    private JsonArray Monsters => state["monsters"]!.AsArray();

    private Vector2 Home => ReadPosition(rules["home"]!);

    /// <summary>Tells all that stands on the map.</summary>
    public static void Describe(Session session, int id, JsonObject parameters)
    {
        var map = new WorldMap(session.Player);
        session.Player.Save();
        var data = map.state.CopyMembers("army", "monsters");
        data["home"] = Point(map.Home);
        data["towns"] = new JsonArray([.. map.rules["towns"]!.AsArray().Select(DescribeTown)]);
        session.Send(id, RequestHandlers.Yes, data);
    }

    /// <summary>Sends the army to the "monster" of this id, and tells where it will stand.</summary>
    public static void March(Session session, int id, JsonObject parameters)
    {
        var map = new WorldMap(session.Player);
        var monster = map.Find(parameters["monster"].ToInt());
        var (from, to) = (ReadPosition(map.state["army"]!), ReadPosition(monster));
        if (Vector2.Distance(from, to) > StopDistance)
            map.state["army"] = Point(to + Vector2.Normalize(from - to) * StopDistance);
        map.state["facing"] = (int)monster["id"]!;
        session.Player.Save();
        session.Send(id, RequestHandlers.Yes, map.state.CopyMembers("army"));
    }

    /// <exception cref="RequestRejectedException">The monsters of this battle are gone, or the army is somewhere else.</exception>
    public static JsonObject RewardOf(Player player, string battle) => new WorldMap(player).FindOpponent(battle)["reward"]!.AsObject();

    /// <summary>Empties the lair of a battle that was won, and perhaps fills an older one.</summary>
    public static void EmptyLair(Player player, string battle)
    {
        var map = new WorldMap(player);
        var (monster, empty) = (map.FindOpponent(battle), map.state["empty"]!.AsArray());
        map.Monsters.Remove(monster);
        empty.Add(Point(ReadPosition(monster)));
        if (empty.Count <= (int)map.rules["emptyLairs"]!)
            return;
        map.Monsters.Add(map.MakeMonster(ReadPosition(empty[0]!), band: (int)monster["id"]!));
        empty.RemoveAt(0);
    }

    /// <summary>From [x, z] as people write it, or from a point as it is kept and told.</summary>
    private static Vector2 ReadPosition(JsonNode position) =>
        position is JsonArray ? new((float)position[0]!, (float)position[1]!) : new((float)position["x"]!, (float)position["z"]!);

    private static JsonObject Point(Vector2 position) => new() { ["x"] = position.X, ["z"] = position.Y };

    private static JsonObject DescribeTown(JsonNode? town)
    {
        var data = Point(ReadPosition(town!["at"]!));
        data["name"] = (string?)town["name"];
        return data;
    }

    private JsonObject Populate() => new()
    {
        ["army"] = Point(Home + GateOffset),
        ["monsters"] = new JsonArray([.. rules["lairs"]!.AsArray().Select((lair, band) => MakeMonster(ReadPosition(lair!), band))]),
        ["empty"] = new JsonArray(),
    };

    /// <param name="lair">Where it stands.</param>
    /// <param name="band">Any number; by it the scripts choose among the bands of its level.</param>
    private JsonObject MakeMonster(Vector2 lair, int band)
    {
        var level = Math.Min(1 + (int)(Vector2.Distance(lair, Home) / (float)rules["squaresPerLevel"]!), (int)rules["highestLevel"]!);
        var monster = Point(lair);
        (monster["id"], monster["level"], monster["band"]) = (player.NewId(), level, band);
        monster["reward"] = new JsonObject(rules["reward"]!.AsObject()
            .Select(part => KeyValuePair.Create(part.Key, (JsonNode?)((int)part.Value! * level))));
        return monster;
    }

    private JsonNode Find(int id) =>
        Monsters.FirstOrDefault(monster => (int)monster!["id"]! == id) ?? throw RequestRejectedException.NotPossible;

    private JsonNode FindOpponent(string battle) =>
        (int?)state["facing"] is { } id && battle == BattlePrefix + id ? Find(id) : throw RequestRejectedException.NotPossible;
}
