using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>A player's data, saved in a file. Callers lock the player while they read or change it.</summary>
internal sealed class Player
{
    /// <summary>
    /// Key in the saved game for the player's corps whose kind is no longer in the game's tables. They are kept in case the kind returns.
    /// </summary>
    private const string RetiredCorpsKey = "retiredCorps";

    private readonly PlayerSaveFile file;
    private readonly JsonObject newPlayer;

    public Player(PlayerSaveFile file, OwnableCorpsHeroAndWeaponIds ids, JsonObject newPlayer)
    {
        this.file = file;
        OwnableIds = ids;
        this.newPlayer = newPlayer;
        Load();
    }

    /// <summary>All data of the player, under the names that the messages use.</summary>
    public JsonObject Parts { get; private set; } = [];

    /// <summary>
    /// Report about a damaged saved game that the client has not received yet: the "file" to which the damaged one was moved, and whether
    /// all data "isLost". Null if there is none.
    /// </summary>
    public JsonObject? SaveFileDamage { get; set; }

    /// <summary>Ids of all corps, heroes and weapons in the game's tables, which are those that players can own.</summary>
    public OwnableCorpsHeroAndWeaponIds OwnableIds { get; }

    public JsonObject Role => Parts["role"]!.AsObject();

    /// <summary>Number of corps cards that the player has drawn since the beginning.</summary>
    public int CardsDrawn
    {
        get => (int)Parts["cardsDrawn"]!;
        set => Parts["cardsDrawn"] = value;
    }

    /// <summary>Returns a copy of what rewards can change: the player's coins, gold, experience and level.</summary>
    public JsonObject Earnings() => Role.CopyMembers("coin", "gold", "exp", "level");

    public JsonArray List(string name) => Parts[name]!.AsArray();

    /// <summary>Returns an entry of one of the player's lists, such as "corps", by the entry's id; null if there is none.</summary>
    public JsonObject? Find(string list, int id) => List(list).FirstOrDefault(entry => entry!["id"]!.GetValue<int>() == id)?.AsObject();

    /// <summary>Returns a new id for something that the player receives. No id is used twice.</summary>
    public int NewId()
    {
        var id = (int?)Parts["lastId"] ?? 1000;
        Parts["lastId"] = id + 1;
        return id + 1;
    }

    /// <summary>Subtracts coins that the player spends.</summary>
    /// <exception cref="RequestRejectedException">The player has too few coins.</exception>
    public void Pay(int coins)
    {
        if ((int)Role["coin"]! < coins)
            throw RequestRejectedException.TooFewCoins;
        Role["coin"] = (int)Role["coin"]! - coins;
    }

    /// <summary>Adds to the player's amount of a currency, such as "coin". The total stops at the largest int.</summary>
    public void Earn(string currency, int amount) =>
        Role[currency] = (int)Math.Min(((int?)Role[currency] ?? 0) + (long)amount, int.MaxValue);

    public void Save() => file.Write(Parts);

    /// <summary>Makes all later saves fail.</summary>
    public void Close()
    {
        lock (this)
            file.IsClosed = true;
    }

    /// <summary>
    /// Loads the saved game again if its file was edited outside the game, or if the last save failed. The latter discards the changes that
    /// were not saved.
    /// </summary>
    public void ReloadIfChanged()
    {
        if (file.HasChanged)
            Load();
    }

    /// <summary>
    /// Loads the file. A new player starts with the content of "newplayer.json";
    /// an existing one gets the members from it that the file lacks.
    /// </summary>
    private void Load()
    {
        var initial = newPlayer.DeepClone().AsObject();
        initial.Remove("firstCorps", out var firstCorps);
        var saved = file.Read();
        if (file.QuarantinedFile is { } damaged)
            SaveFileDamage = new JsonObject { ["file"] = damaged, ["isLost"] = saved is null };
        Parts = saved ?? initial;
        Parts.AddMissingMembers(initial);
        foreach (var corps in saved is null ? firstCorps!.AsArray() : [])
            List("places")[(int)corps!["place"]! - 1] = (int)ArmyRequestHandlers.AddCorps(this, (int)corps["kind"]!).Corps["id"]!;
        if (saved is not null && OwnableIds.IsAvailable)
        {
            RetireUnknownCorps();
            ReplaceUnknownHero((int)newPlayer["role"]!["curHero"]!);
        }
        AddNewHeroes();
        // Old saved games lack it in the role.
        Role["curHero"] = (int)Parts["heroInfo"]!["curHero"]!;
        Save();
    }

    /// <summary>
    /// If the player's current hero is no longer in the game's tables, makes <paramref name="firstHero"/> the current one. The player keeps
    /// the old hero.
    /// </summary>
    private void ReplaceUnknownHero(int firstHero)
    {
        if (!OwnableIds.Get("heroes").Contains((int)Parts["heroInfo"]!["curHero"]!))
            Parts["heroInfo"]!["curHero"] = firstHero;
    }

    /// <summary>Gives the player the heroes that are new in the game's tables, since nothing in the game unlocks them.</summary>
    private void AddNewHeroes()
    {
        var owned = Parts["heroInfo"]!["herosList"]!.AsArray();
        foreach (var hero in OwnableIds.Get("heroes").Except([.. owned.Select(hero => (int)hero!)]))
            owned.Add(hero);
    }

    private void RetireUnknownCorps()
    {
        var known = OwnableIds.Get("corps");
        var isKnown = List("corps").Concat(Parts[RetiredCorpsKey]?.AsArray() ?? [])
            .ToLookup(corps => known.Contains((int?)corps?["baseId"] ?? 0));
        Parts["corps"] = new JsonArray([.. isKnown[true].Select(corps => corps!.DeepClone())]);
        Parts[RetiredCorpsKey] = new JsonArray([.. isKnown[false].Select(corps => corps?.DeepClone())]);
        Parts["places"] = new JsonArray([.. List("places").Select(slot => (JsonNode)OwnCorps(slot))]);

        int OwnCorps(JsonNode? slot) =>
            slot is JsonValue value && value.TryGetValue(out int id) && Find("corps", id) is not null ? id : 0;
    }
}
