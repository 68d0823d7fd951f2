using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The "soldiers" that a challenge keeps from battle to battle: camp, corps, kind and health of each living soldier. A lost corps has a
/// single entry without health. A corps without an entry is unhurt.
/// </summary>
internal static class ChallengeSurvivorStore
{
    private const int OwnCamp = 1, EnemyCamp = 2;

    /// <summary>Maximum number of enemy corps whose survivors are stored. An army cannot have more corps.</summary>
    private const int MaxCorps = 12;

    /// <summary>Maximum number of survivors that are stored for a corps. A corps cannot have more soldiers.</summary>
    private const int MaxSoldiers = 25;

    private static readonly string[] Fields = ["camp", "corps", "kind", "hp", "maxHp"];

    /// <summary>
    /// Stores in a challenge's state which soldiers have survived its last battle, as reported by the client. They replace the earlier
    /// survivors of the same corps. Soldiers beyond the size of an army, or of a corps that the player does not own, are dropped.
    /// </summary>
    /// <exception cref="RequestRejectedException">The report is not a list of soldiers.</exception>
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
