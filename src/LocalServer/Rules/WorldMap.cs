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
    private const float Halt = 1.7f;

    private static readonly Vector2 BeforeTheGate = new(0.4f, -2.9f);

    private readonly JsonObject rules = GameData.Read("world");
    private readonly Player player;
    private readonly JsonObject state;

    private WorldMap(Player player)
    {
        this.player = player;
        state = (player.Parts["world"] ??= Populate()).AsObject();
    }

    private JsonArray Monsters => state["monsters"]!.AsArray();

    private Vector2 Home => PlaceOf(rules["home"]!);

    /// <summary>Tells all that stands on the map.</summary>
    public static void Look(Session session, int id, JsonObject parameters)
    {
        var map = new WorldMap(session.Player);
        session.Player.Save();
        var told = map.state.Pick("army", "monsters");
        told["home"] = Point(map.Home);
        told["towns"] = new JsonArray([.. map.rules["towns"]!.AsArray().Select(TellTown)]);
        session.Send(id, Requests.Yes, told);
    }

    /// <summary>Sends the army to the "monster" of this id, and tells where it will stand.</summary>
    public static void March(Session session, int id, JsonObject parameters)
    {
        var map = new WorldMap(session.Player);
        var monster = map.Find(parameters["monster"].Whole());
        var (from, to) = (PlaceOf(map.state["army"]!), PlaceOf(monster));
        if (Vector2.Distance(from, to) > Halt)
            map.state["army"] = Point(to + Vector2.Normalize(from - to) * Halt);
        map.state["facing"] = (int)monster["id"]!;
        session.Player.Save();
        session.Send(id, Requests.Yes, map.state.Pick("army"));
    }

    /// <exception cref="Refusal">The monsters of this battle are gone, or the army is somewhere else.</exception>
    public static JsonObject RewardOf(Player player, string battle) => new WorldMap(player).Faced(battle)["reward"]!.AsObject();

    /// <summary>Empties the lair of a battle that was won, and perhaps fills an older one.</summary>
    public static void Beat(Player player, string battle)
    {
        var map = new WorldMap(player);
        var (monster, empty) = (map.Faced(battle), map.state["empty"]!.AsArray());
        map.Monsters.Remove(monster);
        empty.Add(Point(PlaceOf(monster)));
        if (empty.Count <= (int)map.rules["emptyLairs"]!)
            return;
        map.Monsters.Add(map.MakeMonster(PlaceOf(empty[0]!), band: (int)monster["id"]!));
        empty.RemoveAt(0);
    }

    /// <summary>From [x, z] as people write it, or from a point as it is kept and told.</summary>
    private static Vector2 PlaceOf(JsonNode place) =>
        place is JsonArray ? new((float)place[0]!, (float)place[1]!) : new((float)place["x"]!, (float)place["z"]!);

    private static JsonObject Point(Vector2 place) => new() { ["x"] = place.X, ["z"] = place.Y };

    private static JsonObject TellTown(JsonNode? town)
    {
        var told = Point(PlaceOf(town!["at"]!));
        told["name"] = (string?)town["name"];
        return told;
    }

    private JsonObject Populate() => new()
    {
        ["army"] = Point(Home + BeforeTheGate),
        ["monsters"] = new JsonArray([.. rules["lairs"]!.AsArray().Select((lair, band) => MakeMonster(PlaceOf(lair!), band))]),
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

    private JsonNode Find(int id) => Monsters.FirstOrDefault(monster => (int)monster!["id"]! == id) ?? throw Refusal.NotPossible;

    private JsonNode Faced(string battle) =>
        (int?)state["facing"] is { } id && battle == BattlePrefix + id ? Find(id) : throw Refusal.NotPossible;
}
