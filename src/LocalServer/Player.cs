using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>What a player owns, kept in a file.</summary>
internal sealed class Player
{
    private readonly string file;

    /// <summary>A new player starts with what "newplayer.json" gives.</summary>
    public Player(string folder, string account)
    {
        file = SafePath.Join(folder, $"{account}.json") ?? throw new InvalidDataException($"\"{account}\" is no account.");
        Parts = File.Exists(file) ? JsonNode.Parse(File.ReadAllBytes(file))!.AsObject() : GameData.Read("newplayer");
    }

    /// <summary>Everything the player owns, by the names that the messages use.</summary>
    public JsonObject Parts { get; }

    public JsonObject Role => Parts["role"]!.AsObject();

    /// <summary>The entry of a list by its id; null when the player has none.</summary>
    public JsonObject? Find(string list, int id) =>
        Parts[list]!.AsArray().FirstOrDefault(entry => entry!["id"]!.GetValue<int>() == id)?.AsObject();

    public void Save() => SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(Parts));
}
