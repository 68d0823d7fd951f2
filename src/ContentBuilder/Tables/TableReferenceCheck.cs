using System.Text.Json;
using System.Text.RegularExpressions;
using Engine;
using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>Loads the tables of soldiers and skills as the game does, and finds references to anything that does not exist.</summary>
internal sealed class TableReferenceCheck
{
    /// <summary>
    /// Armies within functions, "own = { 101", "own = { [2] = 101" or "waves = { { [2] = { 101". They are created only in play, so they are
    /// not in the tables.
    /// </summary>
    private const string
        ArmyPattern = """(?<=\b(own|enemy|waves|relief)\s*=\s*\{([^{}]|\{[^{}]*\})*(\{[^{}]*)?)""",
        ArmyCorpsPattern = """((?<=[{,]\s*)|\[\d+\]\s*=\s*\{?\s*)""" + ArmyPattern + """(?<corps>\d{3,})\b""";

    private const string AssetNamePattern = """["](?<name>(Animation|BehaviorTreeAssets|Map|Model)(/[\w-]+)+)"(?!\s*\.\.)""";

    /// <summary>
    /// The kinds of table rows, each with the key of the rows' id and with its tables in the order in which the game reads them.
    /// </summary>
    private static readonly (string Kind, string Id, string[] Tables)[] RowKinds =
    [
        ("effect unit", "uid", ["SkillsConfigExt", "SkillsConfig", "SkillsConfigExt_1"]),
        ("skill", "sid", ["SequenceSkillsConfig", "MoraleConfig"]),
        ("passive condition", "cid", ["PassiveConditions"]),
        ("passive result", "rid", ["PassiveResults"]),
        ("passive skill", "psid", ["PassiveSkillsConfig"]),
        ("formation", "eid", ["EmbattleConfig"]),
        ("soldier", "id", ["SoldierRows"]),
        ("corps", "id", ["CorpsRows"]),
        ("weapon", "id", ["WeaponRows"]),
        ("hero", "id", ["HeroRows"]),
        ("combo", "id", ["WeaponCombos"]),
        ("trap", "id", ["TrapRows"]),
        ("effect", "id", ["EffectRows"]),
        ("battlefield", "id", ["FieldRows"]),
    ];

    private static readonly TableReferenceRule[] Rules =
    [
        new("effect unit", "uidExt.uide", "effect unit"),
        new("effect unit", "summonedObjects.suide", "effect unit"),
        new("effect unit", "summonedObjects.baseCorpsID", "corps"),
        new("effect unit", "summonedObjects.baseSoliderID", "soldier"),
        new("effect unit", "toAttributes.conditionSid", "skill"),
        new("effect unit", "toAttributes.conditionUid", "effect unit"),
        new("skill", "sequence.uid", "effect unit"),
        new("skill", "battleSkillInfoBy", "effect unit"),
        new("skill", "additionTable.aid", "skill"),
        new("skill", "passivenessTable.rid", "passive skill"),
        new("passive result", "uidExt", "effect unit"),
        new("passive result", "strengthenUId", "effect unit"),
        new("passive result", "conditionSid", "skill"),
        new("passive result", "conditionUid", "effect unit"),
        new("passive skill", "sequence.cid", "passive condition"),
        new("passive skill", "sequence.rid", "passive result"),
        .. Enumerable.Range(1, 8).Select(i => $"skill{i}").Prepend("skill")
            .Select(key => new TableReferenceRule("soldier", key, "skill", "passive skill")),
        new("soldier", "ProfessionalSkill", "skill", "passive skill"),
        .. Enumerable.Range(1, 3).Select(i => new TableReferenceRule("soldier", $"soulHeart{i}", "passive skill")),
        .. Enumerable.Range(1, 5).Select(i => new TableReferenceRule("corps", $"soldier{i}", "soldier")),
        new("corps", "summonSoldier", "soldier"),
        new("corps", "formation", "formation"),
        new("combo", "weapon1", "weapon"),
        new("combo", "weapon2", "weapon"),
    ];

    /// <summary>The keys under which table rows name assets, each with the folder to which these names are relative.</summary>
    private static readonly (string Kind, string Key, string Folder)[] AssetKeys =
    [
        ("soldier", "path", ""),
        ("hero", "figure", "Model/Leader/"),
        ("trap", "figure", "Model/Scenery/"),
        ("effect", "path", ""),
        ("battlefield", "path", ""),
        ("effect unit", "path", ""),
        ("effect unit", "endModePath", ""),
        ("effect unit", "projectileEndPath", ""),
        ("effect unit", "soundStr", SoundController.CommonResourcePath),
        ("skill", "effectPath", ""),
        ("skill", "effectPathHero", ""),
        ("passive skill", "effectPath", ""),
        ("passive result", "effectPath_Opp", ""),
    ];

    /// <summary>
    /// For each key under which table rows name a visual effect: the word with which ".effects" files define effects of the right kind, and
    /// the components of which such an effect must have one.
    /// </summary>
    private static readonly (string Key, string Word, Type[] Players)[] EffectPlayers =
    [
        ("effectStr", "state", [typeof(StateBuffEffect)]),
        ("gesture", "gesture", [typeof(ActionEventsEffect)]),
        ("endMode", "hit", [typeof(MomentAnimator)]),
        ("projectileEnd", "hit", [typeof(MomentAnimator)]),
        ("projectile", "missile", [typeof(CProjectile), typeof(CProjectile_ex)]),
        ("modeName", "skill", [typeof(ModeEffect), typeof(UVChainLightning)]),
    ];

    private readonly GameScriptChecker checker;
    private readonly Dictionary<string, HashSet<int>> idsByKind;

    /// <summary>The names of all animation clips: those that the host plays and those that figures define.</summary>
    private readonly HashSet<string> clips;

    private TableReferenceCheck(GameScriptChecker checker, IEnumerable<SourceFile> sources)
    {
        this.checker = checker;
        idsByKind = RowKinds.ToDictionary(k => k.Kind, k => Rows(k.Kind).Select(r => r.Id).ToHashSet());
        var inFigures = new SourceTextSearch(sources.Where(s => s.TopFolder == "figures")).Find(@"(?m)^\s*clip (?<name>\w+)");
        clips =
        [
            .. typeof(ActionName).GetFields().Select(name => (string)name.GetRawConstantValue()!),
            .. inFigures.Select(clip => clip.Match.Groups["name"].Value),
        ];
    }

    /// <summary>
    /// Checks all scripts, and returns the file with the ids that players can have, for the game server. Returns nothing for content
    /// without tables.
    /// </summary>
    /// <exception cref="InvalidContentException">Scripts have errors, or refer to something that does not exist.</exception>
    public static BuiltPackageFile[] Run(IReadOnlyList<SourceFile> sources, BuiltAssetIndex index)
    {
        using var checker = new GameScriptChecker(sources);
        var check = checker.HasTables ? new TableReferenceCheck(checker, sources) : null;
        var errors = new ErrorCollector();
        errors.Add(
        [
            .. checker.Errors, .. check?.FindAll(sources, index) ?? [],
            .. TextKeyCheck.FindErrors(sources), .. MissingScreenCheck.FindErrors(checker, sources),
            .. DuplicateLuaKeyCheck.FindErrors([.. sources.Where(s => s.IsScript)]),
        ]);
        // These also read data files, and end at an invalid one.
        errors.Try(() => errors.Add(check?.FindUnknownInServerData(sources) ?? []));
        errors.Try(() => errors.Add(MissingBuildingCheck.FindErrors(checker, sources)));
        errors.Try(() => errors.Add(MissingChallengeCheck.FindErrors(sources)));
        errors.Try(() => errors.Add(UndefinedNameCheck.FindErrors(checker, sources)));
        errors.ThrowIfAny();
        return check is null ? [] : [check.CreateServerTables()];
    }

    private IEnumerable<string> FindAll(IReadOnlyList<SourceFile> sources, BuiltAssetIndex index) =>
    [
        .. FindUnknownRows(), .. FindUnknownNames(), .. FindMisnumberedCorps(), .. FindOversizedTroops(), .. FindMissilesOfMeleeFighters(),
        .. FindUnknownInFunctions(sources), .. FindMisspeltFigures(index),
        .. FindMissingAssets(index), .. FindMissingAssetsInScripts(sources, index), .. FindMissingIcons(sources),
        .. FindWrongEffectKinds(index),
    ];

    private BuiltPackageFile CreateServerTables()
    {
        var corps = Rows("corps").Where(corps => corps.Row["isEnemyOnly"] is not true).Select(corps => corps.Id);
        var ids = new { corps = corps.Order(), heroes = idsByKind["hero"].Order(), weapons = idsByKind["weapon"].Order() };
        return new BuiltPackageFile(BuiltPackageFile.Resources, "tables.json",
            JsonSerializer.SerializeToUtf8Bytes(ids)) { IsInstalled = false };
    }

    private IEnumerable<string> FindUnknownRows() =>
        from rule in Rules
        from row in RowsWithoutErrors(rule.Kind)
        from number in Numbers(row.Row, rule.Path.Split('.'))
        where number != 0 && !rule.Targets.Any(kind => Exists(kind, number))
        let kinds = string.Join(" or ", rule.Targets)
        select $"{LocationOf(row.Row, number)}: \"{rule.Path}\" refers to {kinds} {number}, which does not exist";

    /// <summary>
    /// Returns an error message for each soldier class and clip that does not exist. The game would use a plain soldier, or cast the skill
    /// without a clip.
    /// </summary>
    private IEnumerable<string> FindUnknownNames() =>
        from key in new (string Kind, string Key, Predicate<string> IsKnown)[]
        {
            ("soldier", "scriptName", name => SubclassByNameFinder<CUnit>.Find(name) is not null),
            ("skill", "actionName", clips.Contains),
        }
        from row in RowsWithoutErrors(key.Kind)
        let name = row.Row.Get<string>(key.Key)
        where name is not (null or "null") && !key.IsKnown(name)
        select $"{LocationOf(row.Row, name)}: \"{key.Key}\" refers to \"{name}\", which does not exist";

    /// <summary>
    /// Returns an error message for each corps whose id does not begin with its type. The server knows the type only from the id.
    /// </summary>
    private IEnumerable<string> FindMisnumberedCorps() =>
        from corps in RowsWithoutErrors("corps")
        let type = corps.Row.Get<int>("type")
        where corps.Id / 100 != type
        select $"{LocationOf(corps.Row, corps.Id)}: a corps of this type needs an id from {type}01 to {type}99, not {corps.Id}";

    private IEnumerable<string> FindOversizedTroops() =>
        from corps in RowsWithoutErrors("corps")
        from formation in RowsWithoutErrors("formation")
        where formation.Id == corps.Row.Get<int>("formation")
        let room = formation.Row.ToArray().Count(slot => slot is 1d)
        where corps.Row.Get<int>("count") > room
        select $"{LocationOf(corps.Row, "count")}: formation {formation.Id} has room for only {room} soldiers besides the leader";

    /// <summary>
    /// Returns an error message for each projectile in the common attack of soldiers who only fight in melee. They would hit from afar,
    /// with nothing in the air. Skills launch their projectiles independently of this.
    /// </summary>
    private IEnumerable<string> FindMissilesOfMeleeFighters() =>
        from soldier in RowsWithoutErrors("soldier")
        let kind = soldier.Row.Get<string>("scriptName") ?? CTroop.DefaultUnitClass
        where SubclassByNameFinder<CUnit>.Find(kind) is { } type
            && Activator.CreateInstance(type) is SoldierBase { Profile.AttackShot: null }
        join attack in Rows("skill") on soldier.Row.Get<int>("skill") equals attack.Id
        from number in Numbers(attack.Row, (string[])["sequence", "uid"])
        join unit in Rows("effect unit") on number equals unit.Id
        let projectile = unit.Row.Get<string>("projectile")
        where projectile is not (null or "null")
        let location = checker.Lines.Find(soldier.Row.Get<string>("from"), ["attack", "effects"], $"\"{projectile}\"")
        select $"{location}: soldiers of the kind \"{kind}\" cannot shoot \"{projectile}\"; give them a \"scriptName\" that can,"
            + " such as \"CHackbuteer\" or \"CFireMage\"";

    private IEnumerable<string> FindUnknownInServerData(IEnumerable<SourceFile> sources) =>
        from file in sources
        from named in file.Path switch
        {
            "server/arena.json" => file.ReadData()["rivals"].Items.SelectMany(IdsOfRival),
            "server/newplayer.json" => IdsOfNewPlayer(file.ReadData()),
            _ => [],
        }
        where !Exists(named.Kind, named.Id.Integer)
        select named.Id.Error($"there is no {named.Kind} {named.Id.Integer}").Message;

    private static IEnumerable<(string Kind, DataFileNode Id)> IdsOfRival(DataFileNode rival) =>
    [
        ("hero", rival["hero"]),
        .. rival["corps"].Items.Select(corps => ("corps", corps)),
        .. rival["weapons"].Items.Select(weapon => ("weapon", weapon)),
    ];

    private static IEnumerable<(string Kind, DataFileNode Id)> IdsOfNewPlayer(DataFileNode player) =>
    [
        .. player["firstCorps"].Items.Select(corps => ("corps", corps["kind"])),
        .. player["heroInfo"]["herosList"].Items.Append(player["heroInfo"]["curHero"]).Append(player["role"]["curHero"])
            .Select(hero => ("hero", hero)),
    ];

    private IEnumerable<string> FindUnknownInFunctions(IEnumerable<SourceFile> sources) =>
        from found in new SourceTextSearch(sources.Where(s => s.IsScript)).Find(ArmyCorpsPattern)
        let corps = int.Parse(found.Match.Groups["corps"].Value)
        where !Exists("corps", corps)
        select $"{found.Location}: there is no corps {corps}";

    private IEnumerable<string> FindMissingAssets(BuiltAssetIndex index) =>
        from key in AssetKeys
        from row in RowsWithoutErrors(key.Kind)
        let name = row.Row.Get<string>(key.Key)
        where name is not (null or "null") && !index.HasResource(key.Folder + name)
        select $"{LocationOf(row.Row, row.Row["word"] ?? Path.GetFileName(name))}: there is no asset \"{key.Folder}{name}\"";

    /// <summary>
    /// Returns an error message for each figure in another letter case than its file. The game would find its model, but not its portrait.
    /// </summary>
    private IEnumerable<string> FindMisspeltFigures(BuiltAssetIndex index) =>
        from key in AssetKeys
        where key.Kind is "soldier" or "hero"
        from row in RowsWithoutErrors(key.Kind)
        let figure = Path.GetFileName(row.Row.Get<string>(key.Key))
        let correct = Path.GetFileName(index.SpellingOf(key.Folder + row.Row.Get<string>(key.Key)))
        where correct is not null && correct != figure
        let location = checker.Lines.Find(row.Row.Get<string>("from"), ["figure"], $"\"{figure}\"")
        select $"{location}: the figure \"{figure}\" must be written \"{correct}\", like its file";

    /// <summary>
    /// Returns an error message for each missing asset that a script requests by its full name. A name can also be that of a folder, to
    /// which the script appends the rest.
    /// </summary>
    private static IEnumerable<string> FindMissingAssetsInScripts(IEnumerable<SourceFile> sources, BuiltAssetIndex index) =>
        from found in new SourceTextSearch(sources.Where(s => s.IsScript)).Find(AssetNamePattern)
        let name = found.Match.Groups["name"].Value
        where !index.HasResource(name) && !index.HasFolder(name)
        select $"{found.Location}: there is no asset \"{name}\"";

    /// <summary>Returns an error message for each weapon whose icon does not exist. Its card and button would have no picture.</summary>
    private IEnumerable<string> FindMissingIcons(IReadOnlyList<SourceFile> sources)
    {
        const string folder = "ui/Common/icons/";
        // The content of most tests has no interface.
        if (!sources.Any(s => s.TopFolder == "ui"))
            return [];
        var images = sources.Where(s => s.Extension == ".svg").Select(s => s.Path).ToHashSet();
        return
            from weapon in RowsWithoutErrors("weapon")
            let icon = weapon.Row.Get<string>("icon")
            let image = $"{folder}{icon}.svg"
            where !images.Contains(image)
            select $"{LocationOf(weapon.Row, $"\"{icon}\"")}: there is no image \"{image}\"";
    }

    private IEnumerable<string> FindWrongEffectKinds(BuiltAssetIndex index) =>
        from effect in RowsWithoutErrors("effect")
        let path = effect.Row.Get<string>("path")
        let template = index.FindTemplate(path)
        where template is not null
        from kind in EffectPlayers
        let place = effect.Row.Get<string>(kind.Key)
        where place is not null && !kind.Players.Any(template.Has)
        select $"{checker.Lines.Find(place, [], Path.GetFileName(path))}: the effect \"{path}\" must be a \"{kind.Word}\"";

    private bool Exists(string kind, int id) => idsByKind[kind].Contains(id) || checker.MayExist(kind, id);

    /// <summary>Returns the file and line of a word or number in the definition of a table row.</summary>
    private string LocationOf(LuaTable row, object word) => checker.Lines.Find(row.Get<string>("from"), [], $"{word}");

    /// <summary>
    /// Returns the table rows of a kind that were defined in scripts without errors. Errors in other rows may only follow from errors that
    /// are already reported.
    /// </summary>
    private IEnumerable<(int Id, LuaTable Row)> RowsWithoutErrors(string kind) =>
        Rows(kind).Where(row => !checker.HasErrors(row.Row.Get<string>("from")));

    private IEnumerable<(int Id, LuaTable Row)> Rows(string kind)
    {
        var (_, id, tables) = RowKinds.First(k => k.Kind == kind);
        foreach (var name in tables)
        {
            var table = checker.State.GetTable(name) ?? throw new InvalidContentException([$"content/lua: there is no table {name}"]);
            foreach (var (_, row) in table.Entries())
                yield return (((LuaTable)row!).Get<int>(id), (LuaTable)row);
        }
    }

    private static IEnumerable<int> Numbers(object? value, ReadOnlyMemory<string> path) => value switch
    {
        null => [],
        LuaTable table when path.Length > 0 && table[path.Span[0]] is { } inner => Numbers(inner, path[1..]),
        LuaTable list => list.ToArray().SelectMany(item => Numbers(item, path)),
        _ => [Convert.ToInt32(value)],
    };
}
