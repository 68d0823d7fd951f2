using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>The player who waits on a stage of the arena. Those of "arena.json" take turns, with more and better corps each time.</summary>
internal sealed class ArenaRival
{
    private readonly JsonNode player;
    private readonly int level;
    private readonly (int Id, int Kind, int Place)[] lineUp;

    public ArenaRival(int stage)
    {
        var arena = GameData.Read("arena");
        var rivals = arena["rivals"]!.AsArray();
        player = rivals[(stage - 1) % rivals.Count]!;
        level = 1 + (stage - 1) * (int)arena["levelsPerStage"]!;
        lineUp =
        [
            .. player["corps"]!.AsArray().Zip(arena["places"]!.AsArray()).Take((int)arena["firstCorps"]! + stage - 1)
                .Select((corps, index) => (index + 1, (int)corps.First!, (int)corps.Second!)),
        ];
    }

    /// <summary>What can be seen of him before he is challenged.</summary>
    public JsonObject Describe()
    {
        var card = player.AsObject().CopyMembers("name", "hero", "weapons");
        card["level"] = level;
        card["corps"] = new JsonArray([.. lineUp.Select(c => new JsonObject { ["id"] = c.Id, ["kind"] = c.Kind, ["place"] = c.Place })]);
        return card;
    }

    /// <summary>His corps and soldiers, in the words in which the player is told his own.</summary>
    public JsonObject DescribeArmy()
    {
        var (allCorps, allSoldiers, lastId) = (new JsonArray(), new JsonArray(), lineUp.Length);
        foreach (var (id, kind, _) in lineUp)
        {
            var (corps, soldiers) = Army.CreateCorps(id, kind, level, () => ++lastId);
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
