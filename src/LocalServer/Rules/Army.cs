using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>How the player's army grows: corps join and train, weapons are forged. "rules.json" says what it costs.</summary>
internal static class Army
{
    private const int CorpsUpdate = 103;
    private const int SoldierUpdate = 104;
    private const int WeaponUpdate = 154;
    private const int HeroUpdate = 350;

    private const int Added = 1;
    private const int Changed = 3;

    /// <summary>A corps has soldiers of two kinds, the common ones and the leader. Their numbers begin with that of the corps.</summary>
    private const int SoldierKinds = 2;
    private const int Skills = 8;

    /// <summary>Lets the corps of kind "baseId" join.</summary>
    public static void Recruit(Session session, int id, JsonObject parameters)
    {
        var (player, kind) = (session.Player, parameters["baseId"].ToInt());
        if (!player.Tables.Ids("corps").Contains(kind) || Has(player, kind))
            throw RequestRejectedException.NotPossible;
        player.Pay((int)GameData.Read("rules")["corps"]!["recruit"]!);
        RecruitCorps(session, kind);
        SaveAndAnswer(session, id);
    }

    /// <summary>
    /// Draws "count" times among all kinds of corps. One that the player has already sends a gift, but the player's first card is a new
    /// corps, as long as there is one. The answer has the "cards" in the order in which they were drawn.
    /// </summary>
    public static void Draw(Session session, int id, JsonObject parameters)
    {
        var (player, rules, count) = (session.Player, GameData.Read("rules")["draw"]!, parameters["count"].ToInt());
        int[] kinds = [.. player.Tables.Ids("corps")];
        if (kinds.Length == 0 || rules["prices"]![$"{count}"] is not { } price)
            throw RequestRejectedException.NotPossible;
        player.Pay((int)price);
        var cards = new JsonArray();
        for (var i = 0; i < count; i++)
        {
            int[] missing = player.CardsDrawn++ == 0 ? [.. kinds.Where(kind => !Has(player, kind))] : [];
            var kind = AnyOf(missing.Length > 0 ? missing : kinds);
            var card = Has(player, kind) ? AnyOf(rules["gifts"]!.AsArray())!.DeepClone() : new JsonObject();
            if ((string?)card["of"] is { } treasure)
                player.Earn(treasure, (int)card["count"]!);
            else
                RecruitCorps(session, kind);
            card["kind"] = kind;
            cards.Add(card);
        }
        SaveAndAnswer(session, id, new JsonObject { ["cards"] = cards });

        T AnyOf<T>(IList<T> choices) => choices[session.Random.Next(choices.Count)];
    }

    /// <summary>
    /// Raises each of the "corps", whose ids are written as "4,7", by so many "levels", as far as there are any. All of it is paid
    /// for, or none is done.
    /// </summary>
    public static void Train(Session session, int id, JsonObject parameters)
    {
        var (player, rules) = (session.Player, GameData.Read("rules")["corps"]!);
        var (levels, highest) = (parameters["levels"].ToInt(), (int)rules["highest"]!);
        var trainedCorps = $"{parameters["corps"]}".Split(',')
            .Select(text => (int.TryParse(text, out var corps) ? player.Find("corps", corps) : null)
            ?? throw RequestRejectedException.NotPossible)
            .Distinct().ToArray();
        var cost = trainedCorps.SelectMany(LevelsToLeave).Sum() * (int)rules["coinsPerLevel"]!;
        player.Pay(cost > 0 ? cost : throw RequestRejectedException.NotPossible);
        foreach (var corps in trainedCorps)
        {
            foreach (var level in LevelsToLeave(corps))
                AdvanceFromLevel(session, corps, level, rules);
            Push(session, CorpsUpdate, Changed, "corpsItem", corps);
        }
        SaveAndAnswer(session, id);

        IEnumerable<int> LevelsToLeave(JsonObject corps) =>
            Enumerable.Range((int)corps["lv"]!, Math.Max(0, Math.Min(levels, highest - (int)corps["lv"]!)));
    }

    /// <summary>Forges the weapon of kind "baseId", or makes it better.</summary>
    public static void Forge(Session session, int id, JsonObject parameters)
    {
        var (player, rules, kind) = (session.Player, GameData.Read("rules")["weapons"]!, parameters["baseId"].ToInt());
        var weapon = player.List("weapons").FirstOrDefault(w => (int)w!["baseWeaponId"]! == kind)?.AsObject();
        var level = (int?)weapon?["lv"] ?? 0;
        if (!player.Tables.Ids("weapons").Contains(kind) || level >= (int)rules["highest"]!)
            throw RequestRejectedException.NotPossible;
        player.Pay(level == 0 ? (int)rules["forge"]! : (int)rules["coinsPerLevel"]! * (level + 1));
        var change = weapon is null ? Added : Changed;
        if (weapon is null)
            player.List("weapons")
                .Add(weapon = new JsonObject { ["id"] = player.NewId(), ["baseWeaponId"] = kind, ["unLocked"] = true });
        weapon["lv"] = level + 1;
        Push(session, WeaponUpdate, change, "weapon", WithStars(weapon));
        SaveAndAnswer(session, id);
    }

    /// <summary>The weapons as the client is told of them.</summary>
    public static JsonObject Weapons(Player player) => new()
    {
        ["weapons"] = new JsonArray([.. player.List("weapons").Select(weapon => WithStars(weapon!))]),
        ["weaponParts"] = player.List("weaponParts").DeepClone(),
    };

    /// <summary>Makes "heroId" lead the army.</summary>
    public static void Lead(Session session, int id, JsonObject parameters)
    {
        var (player, hero) = (session.Player, parameters["heroId"].ToInt());
        var heroes = player.Parts["heroInfo"]!;
        if (!heroes["herosList"]!.AsArray().Any(h => (int)h! == hero))
            throw RequestRejectedException.NotPossible;
        heroes["curHero"] = hero;
        player.Role["curHero"] = hero;
        session.Send(HeroUpdate, RequestHandlers.Yes, player.Parts.CopyMembers("heroInfo"));
        SaveAndAnswer(session, id);
    }

    /// <summary>Keeps the line-up: the corps in each of the "places", or 0. They are the player's own, and none stands twice.</summary>
    public static void LineUp(Session session, int id, JsonObject parameters)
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

    /// <summary>Puts a corps of this kind and its soldiers into the player's lists.</summary>
    public static (JsonObject Corps, JsonObject[] Soldiers) AddCorps(Player player, int kind)
    {
        var (corps, soldiers) = CreateCorps(player.NewId(), kind, level: 1, player.NewId);
        Array.ForEach(soldiers, player.List("soldiers").Add);
        player.List("corps").Add(corps);
        return (corps, soldiers);
    }

    /// <summary>A corps as training up to this level makes it, and its soldiers.</summary>
    public static (JsonObject Corps, JsonObject[] Soldiers) CreateCorps(int id, int kind, int level, Func<int> newId)
    {
        var corps = new JsonObject { ["id"] = id, ["baseId"] = kind, ["lv"] = level, ["star"] = 1 };
        var skillLevel = 1 + (level - 1) / (int)GameData.Read("rules")["corps"]!["levelsPerSkillLevel"]!;
        var soldiers = Enumerable.Range(1, SoldierKinds).Select(slot => MakeSoldier(newId(), kind * 10 + slot, skillLevel)).ToArray();
        foreach (var (slot, soldier) in soldiers.Index())
            corps[$"soldier{slot + 1}Id"] = (int)soldier["id"]!;
        return (corps, soldiers);
    }

    private static bool Has(Player player, int kind) => player.List("corps").Any(c => (int)c!["baseId"]! == kind);

    private static void RecruitCorps(Session session, int kind)
    {
        var (corps, soldiers) = AddCorps(session.Player, kind);
        foreach (var soldier in soldiers)
            Push(session, SoldierUpdate, Added, "soldierItem", soldier);
        Push(session, CorpsUpdate, Added, "corpsItem", corps);
    }

    /// <summary>Every few levels the soldiers' skills rise too.</summary>
    private static void AdvanceFromLevel(Session session, JsonObject corps, int level, JsonNode rules)
    {
        corps["lv"] = level + 1;
        if (level % (int)rules["levelsPerSkillLevel"]! == 0)
            RaiseSkills(session, corps);
    }

    private static void RaiseSkills(Session session, JsonObject corps)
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

    /// <summary>One for each level: by them rises what a weapon does together with another.</summary>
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

    private static void Push(Session session, int id, int change, string itemKey, JsonObject item) =>
        session.Send(id, RequestHandlers.Yes, new JsonObject { ["type"] = change, [itemKey] = item.DeepClone() });

    /// <summary>Keeps what was done, tells what it cost, and answers the request last.</summary>
    private static void SaveAndAnswer(Session session, int id, JsonObject? answer = null)
    {
        session.Player.Save();
        session.Send(RequestHandlers.RoleUpdate, RequestHandlers.Yes, session.Player.Role.CopyMembers("coin", "gold", "curHero"));
        session.Send(id, RequestHandlers.Yes, answer);
    }
}
