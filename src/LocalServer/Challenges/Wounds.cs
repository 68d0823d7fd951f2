using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The "soldiers" that a challenge keeps from battle to battle: the living, each with his camp, corps, kind and health. A corps that
/// has fallen has one entry without health. One that has no entry is unhurt.
/// </summary>
internal static class Wounds
{
    private const int EnemyCamp = 2;

    private static readonly string[] Fields = ["camp", "corps", "kind", "hp", "maxHp"];

    /// <summary>What is reported of a corps takes the place of what was known of it.</summary>
    /// <exception cref="Refusal">The report is no list of soldiers.</exception>
    public static void Keep(JsonNode state, JsonNode? report)
    {
        JsonNode[] soldiers = [.. (report as JsonArray ?? throw Refusal.NotPossible).Select(Checked)];
        var reported = soldiers.Select(CorpsOf).ToHashSet();
        var kept = state["soldiers"]!.AsArray();
        kept.RemoveAll(soldier => reported.Contains(CorpsOf(soldier!)));
        foreach (var soldier in soldiers)
            kept.Add(soldier);
    }

    public static void ForgetEnemy(JsonNode state) =>
        state["soldiers"]?.AsArray().RemoveAll(soldier => CorpsOf(soldier!).Camp == EnemyCamp);

    private static (int Camp, int Corps) CorpsOf(JsonNode soldier) => ((int)soldier["camp"]!, (int)soldier["corps"]!);

    private static JsonObject Checked(JsonNode? reported) => reported is JsonObject soldier && Fields.All(key => soldier[key].Whole() >= 0)
        ? soldier.Pick(Fields)
        : throw Refusal.NotPossible;
}
