using System.Text.Json;
using System.Text.RegularExpressions;
using Engine;
using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>Loads the tables of soldiers and skills as the game does, and finds every row that names what does not exist.</summary>
internal sealed class TableReferenceCheck
{
    /// <summary>
    /// An army that a function writes down, "own = { 101", "own = { [2] = 101" or "waves = { { [2] = { 101", is made only in play.
    /// </summary>
    private const string
        ArmyPattern = """(?<=\b(own|enemy|waves|relief)\s*=\s*\{([^{}]|\{[^{}]*\})*(\{[^{}]*)?)""",
        InArmy = """((?<=[{,]\s*)|\[\d+\]\s*=\s*\{?\s*)""" + ArmyPattern + """(?<corps>\d{3,})\b""";

    /// <summary>The kinds of rows, the key of their number, and their tables in the order in which the game reads them.</summary>
    private static readonly (string Kind, string Id, string[] Tables)[] Kinds =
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

    /// <summary>Where rows name assets, and the folder in which these are.</summary>
    private static readonly (string Kind, string Key, string Folder)[] AssetKeys =
    [
        ("soldier", "path", ""),
        ("hero", "figure", "Model/Leader/"),
        ("trap", "figure", "Model/Scenery/"),
        ("effect", "path", ""),
        ("effect unit", "path", ""),
        ("effect unit", "endModePath", ""),
        ("effect unit", "projectileEndPath", ""),
        ("effect unit", "soundStr", SoundController.CommonResourcePath),
        ("skill", "effectPath", ""),
        ("skill", "effectPathHero", ""),
        ("passive skill", "effectPath", ""),
        ("passive result", "effectPath_Opp", ""),
    ];

    /// <summary>What must play an effect that is named by such a key, and the word with which those effects begin.</summary>
    private static readonly (string Key, string Word, Type[] Players)[] EffectKinds =
    [
        ("effectStr", "state", [typeof(StateBuffEffect)]),
        ("gesture", "gesture", [typeof(ActionEventsEffect)]),
        ("endMode", "hit", [typeof(MomentAnimator)]),
        ("projectileEnd", "hit", [typeof(MomentAnimator)]),
        ("projectile", "missile", [typeof(CProjectile), typeof(CProjectile_ex)]),
        ("modeName", "skill", [typeof(ModeEffect), typeof(UVChainLightning)]),
    ];

    private readonly ScriptEvaluation evaluation;
    private readonly Dictionary<string, HashSet<int>> known;

    /// <summary>The clips that the host plays by itself, and those that figures have besides.</summary>
    private readonly HashSet<string> clips;

    private TableReferenceCheck(ScriptEvaluation evaluation, IEnumerable<SourceFile> sources)
    {
        this.evaluation = evaluation;
        known = Kinds.ToDictionary(k => k.Kind, k => Rows(k.Kind).Select(r => r.Id).ToHashSet());
        var inFigures = new SourceSearch(sources.Where(s => s.TopFolder == "figures")).Find(@"(?m)^\s*clip (?<name>\w+)");
        clips =
        [
            .. typeof(ActionName).GetFields().Select(name => (string)name.GetRawConstantValue()!),
            .. inFigures.Select(clip => clip.Match.Groups["name"].Value),
        ];
    }

    /// <summary>Gives the file from which the game server learns what players can have; none for content without tables.</summary>
    /// <exception cref="InvalidContentException">Scripts cannot be run, or rows name what does not exist.</exception>
    public static PackageFile[] Run(IReadOnlyList<SourceFile> sources, AssetLibrary library)
    {
        using var evaluation = new ScriptEvaluation(sources);
        var check = evaluation.HasTables ? new TableReferenceCheck(evaluation, sources) : null;
        string[] errors =
        [
            .. evaluation.Errors, .. check?.FindAll(sources, library) ?? [],
            .. TextKeyCheck.FindErrors(sources), .. ScreenReferenceCheck.FindErrors(sources),
        ];
        return errors.Length > 0 ? throw new InvalidContentException(errors) : check is null ? [] : [check.CreateServerTables()];
    }

    private IEnumerable<string> FindAll(IReadOnlyList<SourceFile> sources, AssetLibrary library) =>
    [
        .. FindUnknownRows(), .. FindUnknownNames(), .. FindOversizedTroops(),
        .. FindUnknownInServerData(sources), .. FindUnknownInFunctions(sources),
        .. FindMissingAssets(library), .. FindWrongEffectKinds(library),
    ];

    private PackageFile CreateServerTables()
    {
        var corps = Rows("corps").Where(corps => corps.Row["isEnemyOnly"] is not true).Select(corps => corps.Id);
        var ids = new { corps = corps.Order(), heroes = known["hero"].Order(), weapons = known["weapon"].Order() };
        return new PackageFile(PackageFile.Resources, "tables.json", JsonSerializer.SerializeToUtf8Bytes(ids)) { IsInstalled = false };
    }

    private IEnumerable<string> FindUnknownRows() =>
        from rule in Rules
        from row in SoundRows(rule.Kind)
        from number in Numbers(row.Row, rule.Path.Split('.'))
        where number != 0 && !rule.Targets.Any(kind => Exists(kind, number))
        select $"{LocationOf(row.Row, number)}: \"{rule.Path}\" names {string.Join(" or ", rule.Targets)} {number}, which does not exist";

    /// <summary>The game has a plain soldier and a silent cast for these.</summary>
    private IEnumerable<string> FindUnknownNames() =>
        from key in new (string Kind, string Key, Predicate<string> IsKnown)[]
        {
            ("soldier", "scriptName", name => TypeRegistry<CUnit>.Find(name) is not null),
            ("skill", "actionName", clips.Contains),
        }
        from row in SoundRows(key.Kind)
        let name = row.Row.Get<string>(key.Key)
        where name is not (null or "null") && !key.IsKnown(name)
        select $"{LocationOf(row.Row, name)}: \"{key.Key}\" names \"{name}\", which does not exist";

    private IEnumerable<string> FindOversizedTroops() =>
        from corps in SoundRows("corps")
        from formation in SoundRows("formation")
        where formation.Id == corps.Row.Get<int>("formation")
        let room = formation.Row.ToArray().Count(slot => slot is 1d)
        where corps.Row.Get<int>("count") > room
        select $"{LocationOf(corps.Row, "count")}: formation {formation.Id} has room for {room} beside the leader";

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

    private static IEnumerable<(string Kind, DataNode Id)> IdsOfRival(DataNode rival) =>
    [
        ("hero", rival["hero"]),
        .. rival["corps"].Items.Select(corps => ("corps", corps)),
        .. rival["weapons"].Items.Select(weapon => ("weapon", weapon)),
    ];

    private static IEnumerable<(string Kind, DataNode Id)> IdsOfNewPlayer(DataNode player) =>
    [
        .. player["firstCorps"].Items.Select(corps => ("corps", corps["kind"])),
        .. player["heroInfo"]["herosList"].Items.Select(hero => ("hero", hero)),
    ];

    private IEnumerable<string> FindUnknownInFunctions(IEnumerable<SourceFile> sources) =>
        from found in new SourceSearch(sources.Where(s => s.TopFolder == "lua")).Find(InArmy)
        let corps = int.Parse(found.Match.Groups["corps"].Value)
        where !Exists("corps", corps)
        select $"{found.Place}: there is no corps {corps}";

    private IEnumerable<string> FindMissingAssets(AssetLibrary library) =>
        from key in AssetKeys
        from row in SoundRows(key.Kind)
        let name = row.Row.Get<string>(key.Key)
        where name is not (null or "null") && !library.HasResource(key.Folder + name)
        select $"{LocationOf(row.Row, Path.GetFileName(name))}: there is no asset \"{key.Folder}{name}\"";

    private IEnumerable<string> FindWrongEffectKinds(AssetLibrary library) =>
        from effect in SoundRows("effect")
        let path = effect.Row.Get<string>("path")
        let template = library.FindTemplate(path)
        where template is not null
        from kind in EffectKinds
        let place = effect.Row.Get<string>(kind.Key)
        where place is not null && !kind.Players.Any(template.Has)
        select $"{evaluation.Lines.Find(place, [], Path.GetFileName(path))}: \"{path}\" is no {kind.Word}";

    private bool Exists(string kind, int id) => known[kind].Contains(id) || (kind == "corps" && evaluation.MayExist(id));

    /// <summary>The file and line on which a row has this word or number.</summary>
    private string LocationOf(LuaTable row, object word) => evaluation.Lines.Find(row.Get<string>("from"), [], $"{word}");

    /// <summary>The rows of scripts without errors. What is wrong with others may only follow from those.</summary>
    private IEnumerable<(int Id, LuaTable Row)> SoundRows(string kind) =>
        Rows(kind).Where(row => !evaluation.HasErrors(row.Row.Get<string>("from")));

    private IEnumerable<(int Id, LuaTable Row)> Rows(string kind)
    {
        var (_, id, tables) = Kinds.First(k => k.Kind == kind);
        foreach (var name in tables)
        {
            var table = evaluation.State.GetTable(name) ?? throw new InvalidContentException([$"content/lua: there is no table {name}"]);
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
