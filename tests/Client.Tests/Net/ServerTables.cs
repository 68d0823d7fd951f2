using System.Text.Json;
using System.Text.Json.Nodes;

/// <summary>
/// Costs and rewards as the local server reads them. Tests take such numbers from here, so that balance changes do not break them.
/// </summary>
internal static class ServerTables
{
    private static readonly JsonDocumentOptions Friendly = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private static IEnumerable<JsonNode> Nodes => Directory.GetFiles(PathOf("floors"), "*.floor")
        .SelectMany(file => Read($"floors/{Path.GetFileName(file)}")["Nodes"]!.AsArray()).Select(node => node!);

    /// <summary>A number of the rules by its path, such as "corps/recruit".</summary>
    public static int Rule(string path) => (int)path.Split('/').Aggregate(Read("rules.json"), (part, name) => part[name]!);

    /// <summary>The total of the coins that these nodes of the campaign give.</summary>
    public static int CoinsFromNodes(params int[] nodes) =>
        Nodes.Where(node => nodes.Contains((int)node["Id"]!)).Sum(node => (int)node["Coins"]!);

    /// <summary>The number of the right answer to the riddle at a node of the campaign; 0 if there is no riddle.</summary>
    public static int CorrectAnswer(int node) => (int?)Nodes.FirstOrDefault(one => (int)one["Id"]! == node)?["CorrectAnswer"] ?? 0;

    public static JsonNode Read(string name) => JsonNode.Parse(File.ReadAllBytes(PathOf(name)), null, Friendly)!;

    private static string PathOf(string name) => Path.Combine(AppContext.BaseDirectory, "server", name);
}
