using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The "soldiers" that a challenge keeps from battle to battle: the living, each with his camp, corps, kind and health. A corps that
/// has fallen has one entry without health. One that has no entry is unhurt.
/// </summary>
internal static class ChallengeSurvivors
{
    private const int OwnCamp = 1, EnemyCamp = 2;

    /// <summary>So many corps an army has, and so many soldiers the largest of them.</summary>
    private const int MaxCorps = 12, MaxSoldiers = 25;

    private static readonly string[] Fields = ["camp", "corps", "kind", "hp", "maxHp"];

    /// <summary>What is reported of a corps takes the place of what was known of it. More than can have fought is not kept.</summary>
    /// <exception cref="RequestRejectedException">The report is no list of soldiers.</exception>
    public static void Save(Player player, JsonNode state, JsonNode? report)
    {
        var reported = (report as JsonArray ?? throw RequestRejectedException.NotPossible).Select(Validate).ToLookup(CorpsOf);
        var known = state["soldiers"]!.AsArray().Select(Validate).ToLookup(CorpsOf);
        var all = reported.Concat(known.Where(corps => !reported.Contains(corps.Key))).ToLookup(corps => corps.Key.Camp);
        var own = all[OwnCamp].Where(corps => player.Find("corps", corps.Key.Corps) is not null);
        state["soldiers"] = new JsonArray([.. own.Concat(all[EnemyCamp].Take(MaxCorps)).SelectMany(corps => corps.Take(MaxSoldiers))]);
    }

    public static void ClearEnemy(JsonNode state) =>
        state["soldiers"]?.AsArray().RemoveAll(soldier => CorpsOf(soldier!).Camp == EnemyCamp);

    private static (int Camp, int Corps) CorpsOf(JsonNode soldier) => ((int)soldier["camp"]!, (int)soldier["corps"]!);

    private static JsonObject Validate(JsonNode? reported) => reported is JsonObject soldier && Fields.All(key => soldier[key].ToInt() >= 0)
        ? soldier.CopyMembers(Fields)
        : throw RequestRejectedException.NotPossible;
}
