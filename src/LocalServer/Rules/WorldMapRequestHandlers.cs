using System.Numerics;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// Handles requests about a player's world map: the army's position and the monsters in the lairs of "world.json". The player can fight
/// only the monsters that the army has marched to, and each of them pays once.
/// </summary>
internal sealed class WorldMapRequestHandlers
{
    /// <summary>A battle on the world map is named by this prefix and the monster's id, such as "monster:7".</summary>
    private const string BattlePrefix = "monster:";

    /// <summary>Distance from the monster at which the marching army stops, in squares of the world map.</summary>
    private const float StopDistance = 1.7f;

    private static readonly Vector2 GateOffset = new(0.4f, -2.9f);

    private readonly JsonObject rules = ServerDataFileReader.Read("world");
    private readonly Player player;
    private readonly JsonObject state;

    private WorldMapRequestHandlers(Player player)
    {
        this.player = player;
        state = (player.Parts["world"] ??= Populate()).AsObject();
    }

    private JsonArray Monsters => state["monsters"]!.AsArray();

    private Vector2 Home => ReadPosition(rules["home"]!);

    /// <summary>Responds with the content of the world map: the army, the monsters, the player's home and the towns.</summary>
    public static void Describe(ClientConnection session, int id, JsonObject parameters)
    {
        var map = new WorldMapRequestHandlers(session.Player);
        session.Player.Save();
        var data = map.state.CopyMembers("army", "monsters");
        data["home"] = ToJson(map.Home);
        data["towns"] = new JsonArray([.. map.rules["towns"]!.AsArray().Select(DescribeTown)]);
        session.Send(id, RequestHandlerRegistry.Success, data);
    }

    /// <summary>
    /// Moves the army to the monster whose id is "monster", so that it can start the battle there, and responds with the army's new
    /// position.
    /// </summary>
    public static void March(ClientConnection session, int id, JsonObject parameters)
    {
        var map = new WorldMapRequestHandlers(session.Player);
        var monster = map.Find(parameters["monster"].ToInt());
        var (from, to) = (ReadPosition(map.state["army"]!), ReadPosition(monster));
        if (Vector2.Distance(from, to) > StopDistance)
            map.state["army"] = ToJson(to + Vector2.Normalize(from - to) * StopDistance);
        map.state["facing"] = (int)monster["id"]!;
        session.Player.Save();
        session.Send(id, RequestHandlerRegistry.Success, map.state.CopyMembers("army"));
    }

    /// <summary>Returns the reward for winning a battle such as "monster:7".</summary>
    /// <exception cref="RequestRejectedException">The monster of this battle is gone, or the army is not there.</exception>
    public static JsonObject RewardOf(Player player, string battle) =>
        new WorldMapRequestHandlers(player).FindOpponent(battle)["reward"]!.AsObject();

    /// <summary>
    /// Removes the monster of a won battle from its lair. If too many lairs are empty then, the one that has been
    /// empty longest gets a new monster.
    /// </summary>
    public static void EmptyLair(Player player, string battle)
    {
        var map = new WorldMapRequestHandlers(player);
        var (monster, empty) = (map.FindOpponent(battle), map.state["empty"]!.AsArray());
        map.Monsters.Remove(monster);
        empty.Add(ToJson(ReadPosition(monster)));
        if (empty.Count <= (int)map.rules["emptyLairs"]!)
            return;
        map.Monsters.Add(map.MakeMonster(ReadPosition(empty[0]!), band: (int)monster["id"]!));
        empty.RemoveAt(0);
    }

    /// <summary>
    /// Reads a position on the map: an array [x, z], as in "world.json", or an object with "x" and "z", as in saved games and messages.
    /// </summary>
    private static Vector2 ReadPosition(JsonNode position) =>
        position is JsonArray ? new((float)position[0]!, (float)position[1]!) : new((float)position["x"]!, (float)position["z"]!);

    private static JsonObject ToJson(Vector2 position) => new() { ["x"] = position.X, ["z"] = position.Y };

    private static JsonObject DescribeTown(JsonNode? town)
    {
        var data = ToJson(ReadPosition(town!["at"]!));
        data["name"] = (string?)town["name"];
        return data;
    }

    private JsonObject Populate() => new()
    {
        ["army"] = ToJson(Home + GateOffset),
        ["monsters"] = new JsonArray([.. rules["lairs"]!.AsArray().Select((lair, band) => MakeMonster(ReadPosition(lair!), band))]),
        ["empty"] = new JsonArray(),
    };

    /// <summary>Creates a monster whose level and reward grow with its distance from the player's home.</summary>
    /// <param name="lair">Position of the monster.</param>
    /// <param name="band">Any number. By it, the scripts choose the monster's army among those for its level.</param>
    private JsonObject MakeMonster(Vector2 lair, int band)
    {
        var level = Math.Min(1 + (int)(Vector2.Distance(lair, Home) / (float)rules["squaresPerLevel"]!), (int)rules["highestLevel"]!);
        var monster = ToJson(lair);
        monster["id"] = player.NewId();
        monster["level"] = level;
        monster["band"] = band;
        monster["reward"] = new JsonObject(rules["reward"]!.AsObject()
            .Select(part => KeyValuePair.Create(part.Key, (JsonNode?)((int)part.Value! * level))));
        return monster;
    }

    private JsonNode Find(int id) =>
        Monsters.FirstOrDefault(monster => (int)monster!["id"]! == id) ?? throw RequestRejectedException.NotPossible;

    private JsonNode FindOpponent(string battle) =>
        (int?)state["facing"] is { } id && battle == BattlePrefix + id ? Find(id) : throw RequestRejectedException.NotPossible;
}
