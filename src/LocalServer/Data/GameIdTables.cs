using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// The numbers of what players can have. The content's build writes them among the resources that the update server offers.
/// </summary>
internal sealed class GameIdTables(string updates)
{
    private readonly string file = Path.Combine(updates, "tables.json");

    /// <summary>False without built content.</summary>
    public bool Exist => File.Exists(file);

    /// <param name="table">"corps", "heroes" or "weapons".</param>
    public int[] Ids(string table) =>
        Exist ? [.. JsonNode.Parse(File.ReadAllBytes(file))![table]!.AsArray().Select(id => (int)id!)] : [];
}
