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
        if (File.Exists(file))
        {
            Parts = JsonNode.Parse(File.ReadAllBytes(file))!.AsObject();
            return;
        }
        Parts = GameData.Read("newplayer");
        foreach (var first in List("firstCorps"))
            List("places")[(int)first!["place"]! - 1] = (int)Army.Join(this, (int)first["kind"]!).Corps["id"]!;
        Parts.Remove("firstCorps");
        Save();
    }

    /// <summary>Everything the player owns, by the names that the messages use.</summary>
    public JsonObject Parts { get; }

    public JsonObject Role => Parts["role"]!.AsObject();

    public JsonArray List(string name) => Parts[name]!.AsArray();

    /// <summary>The entry of a list by its id; null when the player has none.</summary>
    public JsonObject? Find(string list, int id) => List(list).FirstOrDefault(entry => entry!["id"]!.GetValue<int>() == id)?.AsObject();

    /// <summary>A number for something new; none is given twice.</summary>
    public int NewId()
    {
        var id = (int?)Parts["lastId"] ?? 1000;
        Parts["lastId"] = id + 1;
        return id + 1;
    }

    /// <exception cref="Refusal">The player has too few coins.</exception>
    public void Pay(int coins)
    {
        if ((int)Role["coin"]! < coins)
            throw Refusal.TooFewCoins;
        Role["coin"] = (int)Role["coin"]! - coins;
    }

    /// <summary>Adds to the power of something the player has, and so to that of the player.</summary>
    public void Strengthen(JsonObject owned, int power)
    {
        owned["power"] = ((int?)owned["power"] ?? 0) + power;
        Role["power"] = ((int?)Role["power"] ?? 0) + power;
    }

    public void Save() => SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(Parts));
}
