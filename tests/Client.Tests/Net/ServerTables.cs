using System.Text.Json;
using System.Text.Json.Nodes;

/// <summary>
/// What the game costs and pays, as the local server reads it. Tests take such numbers from here, so that the game can be balanced
/// without them.
/// </summary>
internal static class ServerTables
{
    private static readonly JsonDocumentOptions Friendly = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>"corps/recruit" of the rules.</summary>
    public static int Rule(string path) => (int)path.Split('/').Aggregate(Read("rules.json"), (part, name) => part[name]!);

    /// <summary>What some nodes of the campaign give together.</summary>
    public static int CoinsFromNodes(params int[] nodes) =>
        Directory.GetFiles(PathOf("floors"), "*.floor").SelectMany(file => Read($"floors/{Path.GetFileName(file)}")["Nodes"]!.AsArray())
            .Where(node => nodes.Contains((int)node!["Id"]!)).Sum(node => (int)node!["Coins"]!);

    public static JsonNode Read(string name) => JsonNode.Parse(File.ReadAllBytes(PathOf(name)), null, Friendly)!;

    private static string PathOf(string name) => Path.Combine(AppContext.BaseDirectory, "server", name);
}
