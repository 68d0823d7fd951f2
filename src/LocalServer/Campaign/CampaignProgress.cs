using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>A player's progress in the campaign, saved with the player's data.</summary>
internal sealed class CampaignProgress
{
    private const string Part = "campaign";

    private static readonly JsonSerializerOptions Strict = new() { RespectNullableAnnotations = true };

    public int Floor { get; set; } = 1;

    /// <summary>Number of the highest floor whose boss the player has beaten; 0 for none.</summary>
    public int Passed { get; set; }

    /// <summary>The army's position, x and z in hundredths of a unit; null for the floor's start.</summary>
    public int[]? Place { get; set; }

    /// <summary>
    /// Ids of the floor nodes (monsters, boxes, people, buildings) that the player has completed. A node pays its reward only when it is
    /// added. The goals of daily duties are removed each day, so that they can be completed again.
    /// </summary>
    public HashSet<int> Done { get; set; } = [];

    /// <summary>How often the player has repeated the victory over a monster without a fight, by the monster's node id.</summary>
    public Dictionary<int, int> Swept { get; set; } = [];

    // Ids of duties.
    public HashSet<int> Accepted { get; set; } = [];

    public HashSet<int> Finished { get; set; } = [];

    /// <summary>Day on which the daily duties were last reset, in days since 1970.</summary>
    public long Day { get; set; }

    /// <summary>Number of wishes that the player has made at each well, by the well's node id.</summary>
    public Dictionary<int, int> Wishes { get; set; } = [];

    public bool IsBlessed { get; set; }

    /// <summary>The latest timed run that the player has started at each jail or airship, by that building's node id.</summary>
    public Dictionary<int, Run> Runs { get; set; } = [];

    /// <summary>
    /// Reads the campaign's progress from the player's saved data. Returns an empty progress if the campaign has not begun.
    /// </summary>
    /// <exception cref="JsonException">The saved progress does not match this class.</exception>
    public static CampaignProgress ReadFrom(JsonObject parts) =>
        parts[Part]?.Deserialize<CampaignProgress>(Strict) ?? new CampaignProgress();

    public void SaveTo(JsonObject parts) => parts[Part] = JsonSerializer.SerializeToNode(this);

    public sealed record Run(long Started, List<int> Beaten);
}
