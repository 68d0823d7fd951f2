using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>A player's progress in the campaign, saved with the player's data.</summary>
internal sealed class CampaignProgress
{
    private const string Part = "campaign";

    private static readonly JsonSerializerOptions Strict = new() { RespectNullableAnnotations = true };

    public int Floor { get; set; } = 1;

    /// <summary>The highest floor whose boss is beaten.</summary>
    public int Passed { get; set; }

    /// <summary>The army's position, x and z in hundredths of a unit; null for the floor's start.</summary>
    public int[]? Place { get; set; }

    /// <summary>Ids of the nodes that were beaten, taken or visited, and have paid their reward.</summary>
    public HashSet<int> Done { get; set; } = [];

    /// <summary>Number of victories repeated without a fight, by the monster's node id.</summary>
    public Dictionary<int, int> Swept { get; set; } = [];

    // Ids of duties.
    public HashSet<int> Accepted { get; set; } = [];

    public HashSet<int> Finished { get; set; } = [];

    /// <summary>Day of the last reset of the daily duties, in days since 1970.</summary>
    public long Day { get; set; }

    /// <summary>Number of wishes made, by the well's node id.</summary>
    public Dictionary<int, int> Wishes { get; set; } = [];

    public bool IsBlessed { get; set; }

    /// <summary>The player's last timed run against the monsters of each jail and airship, by its node id.</summary>
    public Dictionary<int, Run> Runs { get; set; } = [];

    /// <summary>Reads the progress from the player's data.</summary>
    /// <exception cref="JsonException">The saved progress has another shape.</exception>
    public static CampaignProgress ReadFrom(JsonObject parts) =>
        parts[Part]?.Deserialize<CampaignProgress>(Strict) ?? new CampaignProgress();

    public void SaveTo(JsonObject parts) => parts[Part] = JsonSerializer.SerializeToNode(this);

    public sealed record Run(long Started, List<int> Beaten);
}
