using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// Ids of the corps, heroes and weapons that players can own. The content builder writes them to the update server's folder.
/// </summary>
internal sealed class OwnableCorpsHeroAndWeaponIds(string updates)
{
    private readonly string file = Path.Combine(updates, "tables.json");

    /// <summary>Whether the file with the ids exists. It is missing until the content has been built.</summary>
    public bool IsAvailable => File.Exists(file);

    /// <summary>
    /// Returns the ids in the table "corps", "heroes" or "weapons": all that players can own of that kind. Empty if the content has not
    /// been built.
    /// </summary>
    public int[] Get(string table) =>
        IsAvailable ? [.. JsonNode.Parse(File.ReadAllBytes(file))![table]!.AsArray().Select(id => (int)id!)] : [];
}
