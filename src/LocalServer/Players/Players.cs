using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>All players. An account is one <see cref="Player"/>, however many connections it has.</summary>
internal sealed class Players
{
    private readonly Dictionary<string, Player> known = [];
    private readonly string folder;
    private readonly GameTables tables;
    private readonly JsonObject newPlayer;

    public Players(string folder, GameTables tables, JsonObject newPlayer)
    {
        (this.folder, this.tables, this.newPlayer) = (folder, tables, newPlayer);
        SafeFile.RemoveLeftovers(folder);
    }

    /// <exception cref="Refusal">No account can have this name.</exception>
    public Player Of(string account)
    {
        var file = SafePath.Join(folder, $"{account}.json") ?? throw Refusal.NotPossible;
        lock (known)
            return known.TryGetValue(file, out var player) ? player : known[file] = new Player(new PlayerFile(file), tables, newPlayer);
    }
}
