using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The opponent on a stage of the arena. The rivals of "arena.json" take turns, with more and higher corps on each stage.
/// </summary>
internal sealed class ArenaRival
{
    private readonly JsonNode player;
    private readonly int level;
    private readonly (int Id, int Kind, int Slot)[] lineUp;

    public ArenaRival(int stage)
    {
        var arena = ServerDataFileReader.Read("arena");
        var rivals = arena["rivals"]!.AsArray();
        player = rivals[(stage - 1) % rivals.Count]!;
        level = 1 + (stage - 1) * (int)arena["levelsPerStage"]!;
        lineUp =
        [
            .. player["corps"]!.AsArray().Zip(arena["places"]!.AsArray()).Take((int)arena["firstCorps"]! + stage - 1)
                .Select((corps, index) => (index + 1, (int)corps.First!, (int)corps.Second!)),
        ];
    }

    /// <summary>Returns what the player sees of the rival before the fight: name, hero, weapons, level and corps.</summary>
    public JsonObject Describe()
    {
        var card = player.AsObject().CopyMembers("name", "hero", "weapons");
        card["level"] = level;
        card["corps"] = new JsonArray([.. lineUp.Select(c => new JsonObject { ["id"] = c.Id, ["kind"] = c.Kind, ["place"] = c.Slot })]);
        return card;
    }

    /// <summary>Returns the rival's corps and soldiers for the battle, in the format in which the player's own army is sent.</summary>
    public JsonObject DescribeArmy()
    {
        var allCorps = new JsonArray();
        var allSoldiers = new JsonArray();
        var lastId = lineUp.Length;
        foreach (var (id, kind, _) in lineUp)
        {
            var (corps, soldiers) = ArmyRequestHandlers.CreateCorps(id, kind, level, () => ++lastId);
            allCorps.Add(corps);
            Array.ForEach(soldiers, allSoldiers.Add);
        }
        return new JsonObject
        {
            ["isNpc"] = false,
            ["corps"] = allCorps,
            ["soldiers"] = allSoldiers,
            ["equips"] = new JsonArray(),
            ["soulHearts"] = new JsonArray(),
        };
    }
}
