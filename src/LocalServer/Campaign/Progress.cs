using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>How far a player has come in the campaign. It is kept with what the player owns.</summary>
internal sealed class Progress
{
    private const string Part = "campaign";

    private static readonly JsonSerializerOptions Strict = new() { RespectNullableAnnotations = true };

    public int Floor { get; set; } = 1;

    /// <summary>The highest floor whose boss is beaten.</summary>
    public int Passed { get; set; }

    /// <summary>Where the army stands, x and z in hundredths; null at the start.</summary>
    public int[]? Place { get; set; }

    /// <summary>The nodes that are beaten, taken or visited, and have paid.</summary>
    public HashSet<int> Done { get; set; } = [];

    /// <summary>How often each monster has paid again.</summary>
    public Dictionary<int, int> Swept { get; set; } = [];

    // Duties.
    public HashSet<int> Accepted { get; set; } = [];

    public HashSet<int> Finished { get; set; } = [];

    /// <summary>The day, counted from 1970, for which the daily duties stand.</summary>
    public long Day { get; set; }

    /// <summary>By well.</summary>
    public Dictionary<int, int> Wishes { get; set; } = [];

    public bool IsBlessed { get; set; }

    /// <summary>The last run of each jail and airship.</summary>
    public Dictionary<int, Run> Runs { get; set; } = [];

    /// <summary>Reads it from what a player owns.</summary>
    /// <exception cref="JsonException">What is kept there is of another shape.</exception>
    public static Progress ReadFrom(JsonObject parts) => parts[Part]?.Deserialize<Progress>(Strict) ?? new Progress();

    public void SaveTo(JsonObject parts) => parts[Part] = JsonSerializer.SerializeToNode(this);

    public sealed record Run(long Started, List<int> Beaten);
}
