using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>What a player owns, kept in a file. Whoever reads or changes it locks it.</summary>
internal sealed class Player
{
    /// <summary>Corps that the game's tables no longer have. They wait here, should they come back.</summary>
    private const string Retired = "retiredCorps";

    private readonly PlayerFile file;
    private readonly JsonObject newPlayer;

    public Player(PlayerFile file, GameIdTables tables, JsonObject newPlayer)
    {
        (this.file, Tables, this.newPlayer) = (file, tables, newPlayer);
        Load();
    }

    /// <summary>Everything the player owns, by the names that the messages use.</summary>
    public JsonObject Parts { get; private set; } = [];

    /// <summary>What the player has yet to be told of a damaged "file", and whether all in it "isLost".</summary>
    public JsonObject? SaveFileDamage { get; set; }

    /// <summary>What there is to be had.</summary>
    public GameIdTables Tables { get; }

    public JsonObject Role => Parts["role"]!.AsObject();

    /// <summary>How many cards the player has drawn since the first day.</summary>
    public int CardsDrawn
    {
        get => (int)Parts["cardsDrawn"]!;
        set => Parts["cardsDrawn"] = value;
    }

    /// <summary>What victories and finds change of the role.</summary>
    public JsonObject Earnings() => Role.CopyMembers("coin", "gold", "exp", "level");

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

    /// <exception cref="RequestRejectedException">The player has too few coins.</exception>
    public void Pay(int coins)
    {
        if ((int)Role["coin"]! < coins)
            throw RequestRejectedException.TooFewCoins;
        Role["coin"] = (int)Role["coin"]! - coins;
    }

    /// <summary>Adds to what the player has of something, such as "coin". Nobody can have more than the highest number.</summary>
    public void Earn(string what, int amount) => Role[what] = (int)Math.Min(((int?)Role[what] ?? 0) + (long)amount, int.MaxValue);

    public void Save() => file.Write(Parts);

    /// <summary>Nothing more is saved.</summary>
    public void Close()
    {
        lock (this)
            file.IsClosed = true;
    }

    /// <summary>Takes over what somebody has changed in the file, or falls back on it when the last change could not be saved.</summary>
    public void ReloadIfChanged()
    {
        if (file.HasChanged)
            Load();
    }

    /// <summary>A new player starts with what "newplayer.json" gives; an old one gets from it the parts that the game has gained.</summary>
    private void Load()
    {
        var first = newPlayer.DeepClone().AsObject();
        first.Remove("firstCorps", out var firstCorps);
        var kept = file.Read();
        if (file.QuarantinedFile is { } damaged)
            SaveFileDamage = new JsonObject { ["file"] = damaged, ["isLost"] = kept is null };
        Parts = kept ?? first;
        foreach (var (name, part) in first.Where(part => !Parts.ContainsKey(part.Key)))
            Parts[name] = part?.DeepClone();
        foreach (var corps in kept is null ? firstCorps!.AsArray() : [])
            List("places")[(int)corps!["place"]! - 1] = (int)Army.AddCorps(this, (int)corps["kind"]!).Corps["id"]!;
        if (kept is not null && Tables.Exist)
        {
            RetireUnknownCorps();
            ReplaceUnknownHero((int)newPlayer["role"]!["curHero"]!);
        }
        Save();
    }

    /// <summary>The player keeps him, but he cannot lead the army.</summary>
    private void ReplaceUnknownHero(int first)
    {
        if (!Tables.Ids("heroes").Contains((int)Parts["heroInfo"]!["curHero"]!))
            (Parts["heroInfo"]!["curHero"], Role["curHero"]) = (first, first);
    }

    private void RetireUnknownCorps()
    {
        var known = Tables.Ids("corps");
        var isKnown = List("corps").Concat(Parts[Retired]?.AsArray() ?? []).ToLookup(corps => known.Contains((int?)corps?["baseId"] ?? 0));
        Parts["corps"] = new JsonArray([.. isKnown[true].Select(corps => corps!.DeepClone())]);
        Parts[Retired] = new JsonArray([.. isKnown[false].Select(corps => corps?.DeepClone())]);
        Parts["places"] = new JsonArray([.. List("places").Select(place => (JsonNode)OwnCorps(place))]);

        int OwnCorps(JsonNode? place) =>
            place is JsonValue value && value.TryGetValue(out int id) && Find("corps", id) is not null ? id : 0;
    }
}
