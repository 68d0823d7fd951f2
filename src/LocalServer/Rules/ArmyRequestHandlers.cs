using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>Handles requests about the player's corps, line-up, hero and weapons. "rules.json" has the prices.</summary>
internal static class ArmyRequestHandlers
{
    private const int CorpsUpdate = 103;
    private const int SoldierUpdate = 104;
    private const int WeaponUpdate = 154;
    private const int HeroUpdate = 350;

    private const int Added = 1;
    private const int Changed = 3;

    /// <summary>
    /// Number of soldier kinds in a corps: common soldiers (1) and the leader (2). The id of a soldier's kind is the id of the corps's kind
    /// times 10, plus that number.
    /// </summary>
    private const int SoldierKinds = 2;
    private const int Skills = 8;

    /// <summary>The type of corps with shields</summary>
    private const int Shields = 2;

    /// <summary>Recruits a corps of the kind "baseId" for coins. Rejected if the player owns one.</summary>
    public static void Recruit(ClientConnection session, int id, JsonObject parameters)
    {
        var (player, kind) = (session.Player, parameters["baseId"].ToInt());
        if (!player.OwnableIds.Get("corps").Contains(kind) || Has(player, kind))
            throw RequestRejectedException.NotPossible;
        player.Pay((int)ServerDataFileReader.Read("rules")["corps"]!["recruit"]!);
        RecruitCorps(session, kind);
        SaveAndRespond(session, id);
    }

    /// <summary>
    /// Draws "count" cards for coins. Each shows a random kind of corps, which the player receives, or a gift if the player owns that kind.
    /// The player's first card is always a new corps if one is left. A new corps is of the type that the army lacks most. The response
    /// lists the "cards" in the order in which they were drawn.
    /// </summary>
    public static void Draw(ClientConnection session, int id, JsonObject parameters)
    {
        var player = session.Player;
        var rules = ServerDataFileReader.Read("rules")["draw"]!;
        var count = parameters["count"].ToInt();
        int[] kinds = [.. player.OwnableIds.Get("corps")];
        if (kinds.Length == 0 || rules["prices"]![$"{count}"] is not { } price)
            throw RequestRejectedException.NotPossible;
        player.Pay((int)price);
        var cards = new JsonArray();
        for (var i = 0; i < count; i++)
        {
            int[] missing = [.. kinds.Where(kind => !Has(player, kind))];
            var kind = AnyOf(kinds);
            if (missing.Contains(kind) || player.CardsDrawn == 0 && missing.Length > 0)
                kind = AnyOf(MostNeeded(player, missing));
            player.CardsDrawn++;
            var card = Has(player, kind) ? AnyOf(rules["gifts"]!.AsArray())!.DeepClone() : new JsonObject();
            if ((string?)card["of"] is { } treasure)
                player.Earn(treasure, (int)card["count"]!);
            else
                RecruitCorps(session, kind);
            card["kind"] = kind;
            cards.Add(card);
        }
        SaveAndRespond(session, id, new JsonObject { ["cards"] = cards });

        T AnyOf<T>(IList<T> choices) => choices[session.Random.Next(choices.Count)];
    }

    /// <summary>
    /// Raises each of the "corps", whose ids are written as "4,7", by "levels", but not beyond the highest level. Rejected if the player
    /// cannot pay for all of it.
    /// </summary>
    public static void Train(ClientConnection session, int id, JsonObject parameters)
    {
        var (player, rules) = (session.Player, ServerDataFileReader.Read("rules")["corps"]!);
        var (levels, highest) = (parameters["levels"].ToInt(), (int)rules["highest"]!);
        var trainedCorps = $"{parameters["corps"]}".Split(',')
            .Select(text => (int.TryParse(text, out var corps) ? player.Find("corps", corps) : null)
                ?? throw RequestRejectedException.NotPossible)
            .Distinct()
            .ToArray();
        var cost = trainedCorps.SelectMany(LevelsToLeave).Sum() * (int)rules["coinsPerLevel"]!;
        player.Pay(cost > 0 ? cost : throw RequestRejectedException.NotPossible);
        foreach (var corps in trainedCorps)
        {
            foreach (var level in LevelsToLeave(corps))
                AdvanceFromLevel(session, corps, level, rules);
            Push(session, CorpsUpdate, Changed, "corpsItem", corps);
        }
        SaveAndRespond(session, id);

        IEnumerable<int> LevelsToLeave(JsonObject corps) =>
            Enumerable.Range((int)corps["lv"]!, Math.Max(0, Math.Min(levels, highest - (int)corps["lv"]!)));
    }

    /// <summary>
    /// Forges a weapon of the kind "baseId" for coins, or raises its level if the player owns one. Rejected at the highest level.
    /// </summary>
    public static void Forge(ClientConnection session, int id, JsonObject parameters)
    {
        var player = session.Player;
        var rules = ServerDataFileReader.Read("rules")["weapons"]!;
        var kind = parameters["baseId"].ToInt();
        var weapon = player.List("weapons").FirstOrDefault(w => (int)w!["baseWeaponId"]! == kind)?.AsObject();
        var level = (int?)weapon?["lv"] ?? 0;
        if (!player.OwnableIds.Get("weapons").Contains(kind) || level >= (int)rules["highest"]!)
            throw RequestRejectedException.NotPossible;
        player.Pay(level == 0 ? (int)rules["forge"]! : (int)rules["coinsPerLevel"]! * (level + 1));
        var change = weapon is null ? Added : Changed;
        if (weapon is null)
            player.List("weapons")
                .Add(weapon = new JsonObject { ["id"] = player.NewId(), ["baseWeaponId"] = kind, ["unLocked"] = true });
        weapon["lv"] = level + 1;
        Push(session, WeaponUpdate, change, "weapon", WithStars(weapon));
        SaveAndRespond(session, id);
    }

    /// <summary>Returns the player's weapons and weapon parts in the format that the client expects.</summary>
    public static JsonObject DescribeWeapons(Player player) => new()
    {
        ["weapons"] = new JsonArray([.. player.List("weapons").Select(weapon => WithStars(weapon!))]),
        ["weaponParts"] = player.List("weaponParts").DeepClone(),
    };

    /// <summary>Makes the hero "heroId", whom the player must own, the leader of the army.</summary>
    public static void Lead(ClientConnection session, int id, JsonObject parameters)
    {
        var (player, hero) = (session.Player, parameters["heroId"].ToInt());
        var heroes = player.Parts["heroInfo"]!;
        if (!heroes["herosList"]!.AsArray().Any(h => (int)h! == hero))
            throw RequestRejectedException.NotPossible;
        heroes["curHero"] = hero;
        player.Role["curHero"] = hero;
        session.Send(HeroUpdate, RequestHandlerRegistry.Success, player.Parts.CopyMembers("heroInfo"));
        SaveAndRespond(session, id);
    }

    /// <summary>
    /// Saves the line-up: "places" has a corps id or 0 for each slot. The player must own each corps, and none may appear twice. Sends no
    /// response.
    /// </summary>
    public static void LineUp(ClientConnection session, int id, JsonObject parameters)
    {
        var player = session.Player;
        var slots = (parameters["places"] as JsonArray ?? []).Select(JsonObjectExtensions.ToInt).ToArray();
        var placed = slots.Where(corps => corps != 0).ToArray();
        var owned = placed.Distinct().Count(corps => player.Find("corps", corps) is not null);
        if (slots.Length != player.List("places").Count || owned < placed.Length)
            throw RequestRejectedException.NotPossible;
        player.Parts["places"] = parameters["places"]!.DeepClone();
        player.Save();
    }

    /// <summary>Gives the player a new corps of this kind at level 1, with its soldiers, and returns both.</summary>
    public static (JsonObject Corps, JsonObject[] Soldiers) AddCorps(Player player, int kind)
    {
        var (corps, soldiers) = CreateCorps(player.NewId(), kind, level: 1, player.NewId);
        Array.ForEach(soldiers, player.List("soldiers").Add);
        player.List("corps").Add(corps);
        return (corps, soldiers);
    }

    /// <summary>
    /// Creates a corps with its soldiers, but adds them to no player's data. Their skills have the level that training the corps to
    /// <paramref name="level"/> would have given them.
    /// </summary>
    public static (JsonObject Corps, JsonObject[] Soldiers) CreateCorps(int id, int kind, int level, Func<int> newId)
    {
        var corps = new JsonObject { ["id"] = id, ["baseId"] = kind, ["lv"] = level, ["star"] = 1 };
        var skillLevel = 1 + (level - 1) / (int)ServerDataFileReader.Read("rules")["corps"]!["levelsPerSkillLevel"]!;
        var soldiers = Enumerable.Range(1, SoldierKinds).Select(slot => MakeSoldier(newId(), kind * 10 + slot, skillLevel)).ToArray();
        foreach (var (slot, soldier) in soldiers.Index())
            corps[$"soldier{slot + 1}Id"] = (int)soldier["id"]!;
        return (corps, soldiers);
    }

    /// <summary>
    /// Returns those of the kinds whose type the player has fewest corps of. Corps with shields count half: so an army of twelve has four
    /// of them, which fill its front rank, and two of each other type. With a single one it loses to much weaker enemies.
    /// </summary>
    private static int[] MostNeeded(Player player, int[] kinds)
    {
        int[] types = [.. player.List("corps").Select(corps => TypeOf((int)corps!["baseId"]!))];
        return [.. kinds.GroupBy(kind => Share(TypeOf(kind))).MinBy(group => group.Key)!];

        float Share(int type) => types.Count(owned => owned == type) / (type == Shields ? 2f : 1f);
    }

    /// <summary>Returns the type of a kind of corps: the hundreds digit of its id.</summary>
    private static int TypeOf(int kind) => kind / 100;

    private static bool Has(Player player, int kind) => player.List("corps").Any(c => (int)c!["baseId"]! == kind);

    private static void RecruitCorps(ClientConnection session, int kind)
    {
        var (corps, soldiers) = AddCorps(session.Player, kind);
        foreach (var soldier in soldiers)
            Push(session, SoldierUpdate, Added, "soldierItem", soldier);
        Push(session, CorpsUpdate, Added, "corpsItem", corps);
    }

    /// <summary>
    /// Raises a corps from <paramref name="level"/> to the next one. Every "levelsPerSkillLevel" levels, the
    /// skills of its soldiers rise too.
    /// </summary>
    private static void AdvanceFromLevel(ClientConnection session, JsonObject corps, int level, JsonNode rules)
    {
        corps["lv"] = level + 1;
        if (level % (int)rules["levelsPerSkillLevel"]! == 0)
            RaiseSkills(session, corps);
    }

    private static void RaiseSkills(ClientConnection session, JsonObject corps)
    {
        for (var slot = 1; slot <= SoldierKinds; slot++)
        {
            if (session.Player.Find("soldiers", (int)corps[$"soldier{slot}Id"]!) is not { } soldier)
                continue;
            for (var skill = 1; skill <= Skills; skill++)
                soldier[$"skill{skill}Lv"] = (int)soldier[$"skill{skill}Lv"]! + 1;
            Push(session, SoldierUpdate, Changed, "soldierItem", soldier);
        }
    }

    /// <summary>
    /// Returns a copy of the weapon for the client, whose star rank is the weapon's level. The client derives the strength of weapon
    /// combinations from it.
    /// </summary>
    private static JsonObject WithStars(JsonNode weapon)
    {
        var data = weapon.DeepClone().AsObject();
        data["star"] = (int)data["lv"]!;
        return data;
    }

    private static JsonObject MakeSoldier(int id, int kind, int skillLevel)
    {
        var soldier = new JsonObject { ["id"] = id, ["baseId"] = kind };
        for (var skill = 1; skill <= Skills; skill++)
            soldier[$"skill{skill}Lv"] = skillLevel;
        return soldier;
    }

    private static void Push(ClientConnection session, int id, int change, string itemKey, JsonObject item) =>
        session.Send(id, RequestHandlerRegistry.Success, new JsonObject { ["type"] = change, [itemKey] = item.DeepClone() });

    /// <summary>Saves the player, sends the player's new amounts of coins and gold, and then the response to the request.</summary>
    private static void SaveAndRespond(ClientConnection session, int id, JsonObject? response = null)
    {
        session.Player.Save();
        session.Send(RequestHandlerRegistry.RoleUpdate, RequestHandlerRegistry.Success,
            session.Player.Role.CopyMembers("coin", "gold", "curHero"));
        session.Send(id, RequestHandlerRegistry.Success, response);
    }
}
