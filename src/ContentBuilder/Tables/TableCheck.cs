/*
 * Runs the content's Lua scripts and cross-checks the rows they define: ids that rows refer to,
 * class and clip names, assets, effect components and troop sizes. Run is the entry: it builds a
 * ScriptRun, and if that has tables, the constructor gathers the ids of each kind and the clip
 * names, which the Find methods then compare with what rows, functions and server data mention.
 * Rows and Numbers do the reading for these checks. The faults are joined with those of the
 * scripts, texts and screens into one exception; only without faults does ForServer write the ids
 * for the game server.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Engine;
using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>Loads the tables of soldiers and skills as the game does, and finds every row that names what does not exist.</summary>
internal sealed class TableCheck
{
    /// <summary>
    /// An army that a function writes down, "own = { 101", "own = { [2] = 101" or "waves = { { [2] = { 101", is made only in play.
    /// </summary>
    private const string
        InTable = """(?<=\b(own|enemy|waves|relief)\s*=\s*\{([^{}]|\{[^{}]*\})*(\{[^{}]*)?)""",
        InArmy = """((?<=[{,]\s*)|\[\d+\]\s*=\s*\{?\s*)""" + InTable + """(?<corps>\d{3,})\b""";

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
        ("weapon combination", "id", ["WeaponCombos"]),
        ("effect", "id", ["EffectRows"]),
    ];

    /// <summary>
    /// Each rule gives a kind of row, a dotted path to numbers within it, and the kinds of which
    /// one must have that number. The names must match those in Kinds, or the lookup of rows or ids
    /// throws. The spread with Prepend makes nine rules for soldiers, "skill" and "skill1" to
    /// "skill8".
    /// </summary>
    private static readonly TableRule[] Rules =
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
            .Select(key => new TableRule("soldier", key, "skill", "passive skill")),
        new("soldier", "ProfessionalSkill", "skill", "passive skill"),
        .. Enumerable.Range(1, 3).Select(i => new TableRule("soldier", $"soulHeart{i}", "passive skill")),
        .. Enumerable.Range(1, 5).Select(i => new TableRule("corps", $"soldier{i}", "soldier")),
        new("corps", "summonSoldier", "soldier"),
        new("corps", "formation", "formation"),
        new("weapon combination", "weapon1", "weapon"),
        new("weapon combination", "weapon2", "weapon"),
    ];

    /// <summary>Where rows name assets.</summary>
    private static readonly (string Kind, string Key)[] AssetKeys =
    [
        ("soldier", "path"),
        ("effect", "path"),
        ("effect unit", "path"),
        ("effect unit", "endModePath"),
        ("effect unit", "projectileEndPath"),
        ("skill", "effectPath"),
        ("skill", "effectPathHero"),
        ("passive skill", "effectPath"),
        ("passive result", "effectPath_Opp"),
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

    /// <summary>
    /// Rows reads this lazily, and Run disposes the ScriptRun it came from on return, so queries
    /// must be enumerated before then.
    /// </summary>
    private readonly LuaState scripts;
    /// <summary>
    /// The ids of a kind from all its tables together, so a reference is good whichever table
    /// defines the row.
    /// </summary>
    private readonly Dictionary<string, HashSet<int>> known;

    /// <summary>The clips that the host plays by itself, and those that figures have beside them.</summary>
    private readonly HashSet<string> clips;

    private TableCheck(ScriptRun run, IEnumerable<SourceFile> sources)
    {
        // This must be set first, because Rows, called on the next line, reads the tables through
        // it.
        scripts = run.State;
        known = Kinds.ToDictionary(k => k.Kind, k => Rows(k.Kind).Select(r => r.Id).ToHashSet());
        // References to these corps are thus not reported. ForServer takes its corps from Rows
        // instead, so an id that is only added here does not reach the server.
        known["corps"].UnionWith(run.UnreadCorps);
        // Searching without comments keeps a clip that is commented out from counting as defined.
        var inFigures = new SourceText(sources.Where(s => s.Area == "figures")).Find(@"(?m)^\s*clip (?<name>\w+)");
        // Each public field of ActionName must be a string constant; GetRawConstantValue throws
        // for a field that is not a constant, and the cast for one of another type.
        clips =
        [
            .. typeof(ActionName).GetFields().Select(name => (string)name.GetRawConstantValue()!),
            .. inFigures.Select(clip => clip.Match.Groups["name"].Value),
        ];
    }

    /// <summary>Gives the file from which the game server learns what players can have; none for content without tables.</summary>
    /// <exception cref="InvalidContentException">Scripts cannot be run, or rows name what does not exist.</exception>
    public static GameFile[] Run(IReadOnlyList<SourceFile> sources, AssetLibrary library)
    {
        using var run = new ScriptRun(sources);
        // Content without tables skips the table checks, yet its scripts, texts and screens are
        // still checked below.
        var check = run.HasTables ? new TableCheck(run, sources) : null;
        // The spreads enumerate the lazy queries here, while the scripts are still loaded, and so
        // gather the faults of all checks for one report. A missing table is different: Rows
        // throws at once, and nothing else is reported.
        string[] faults =
        [
            .. run.Faults, .. check?.FindAll(sources, library) ?? [],
            .. TextCheck.FindFaults(sources), .. ScreenCheck.FindFaults(sources),
        ];
        return faults.Length > 0 ? throw new InvalidContentException(faults) : check is null ? [] : [check.ForServer()];
    }

    private IEnumerable<string> FindAll(IReadOnlyList<SourceFile> sources, AssetLibrary library)
    {
        // GetTable gives null for a table that is not there, and OfType drops it, so "Definitions"
        // and "SkillTexts" may be absent. The tables in Kinds cannot be, as the constructor has
        // already read them.
        var tables = Kinds.SelectMany(k => k.Tables).Concat(["Definitions", "SkillTexts"]).Select(scripts.GetTable);
        return
        [
            .. FindFaults(), .. FindUnknownNames(), .. FindCrowds(),
            .. FindStrangersInServer(sources), .. FindStrangersInFunctions(sources),
            .. FindMissingAssets(library), .. FindMistakenEffects(library),
            .. FieldCheck.FindFaults(sources, tables.OfType<LuaTable>()),
        ];
    }

    private GameFile ForServer()
    {
        // Only the value true excludes a corps; a row without the key, or with false, is kept.
        var corps = Rows("corps").Where(corps => corps.Row["isEnemyOnly"] is not true).Select(corps => corps.Id);
        // The names of these properties become the keys in the JSON file, so renaming one changes
        // what the server reads. Sorting keeps the file independent of the order of rows.
        var ids = new { corps = corps.Order(), heroes = known["hero"].Order(), weapons = known["weapon"].Order() };
        // Serializing enumerates the queries above, so the file holds finished bytes that no
        // longer need the scripts.
        return new GameFile(GameFile.Resources, "tables.json", JsonSerializer.SerializeToUtf8Bytes(ids)) { IsInstalled = false };
    }

    /// <summary>
    /// Zero stands for no reference. With two targets one is enough: a soldier's "skill3" of 4021
    /// passes if either a skill or a passive skill has that id.
    /// </summary>
    private IEnumerable<string> FindFaults() =>
        from rule in Rules
        from row in Rows(rule.Kind)
        from number in Numbers(row.Row, rule.Path.Split('.'))
        where number != 0 && !rule.Targets.Any(t => known[t].Contains(number))
        let target = string.Join(" or ", rule.Targets)
        select $"{PlaceOf(row.Row)}: {rule.Kind} {row.Id}: \"{rule.Path}\" names {target} {number}, which does not exist";

    /// <summary>The game has a plain soldier and a silent cast for these.</summary>
    private IEnumerable<string> FindUnknownNames() =>
        from key in new (string Kind, string Key, Predicate<string> IsKnown)[]
        {
            ("soldier", "scriptName", name => NamedTypes<CUnit>.Find(name) is not null),
            ("skill", "actionName", clips.Contains),
        }
        from row in Rows(key.Kind)
        let name = row.Row.Get<string>(key.Key)
        where name is not (null or "null") && !key.IsKnown(name)
        select $"{PlaceOf(row.Row)}: {key.Kind} {row.Id}: \"{key.Key}\" names \"{name}\", which does not exist";

    /// <summary>
    /// Room is the number of slots in the formation's list that equal 1. With 10 such slots a count
    /// of 10 passes and 11 is a fault. A corps whose formation does not exist yields nothing here,
    /// as FindFaults reports it.
    /// </summary>
    private IEnumerable<string> FindCrowds() =>
        from corps in Rows("corps")
        from formation in Rows("formation")
        where formation.Id == corps.Row.Get<int>("formation")
        let room = formation.Row.ToArray().Count(slot => slot is 1d)
        where corps.Row.Get<int>("count") > room
        select $"{PlaceOf(corps.Row)}: corps {corps.Id}: formation {formation.Id} has room for {room} beside the leader";

    /// <summary>
    /// The two files hold corps differently: rivals list the numbers themselves, while a new
    /// player's corps have theirs under "kind". Unlike in FindFaults, zero is not exempt here.
    /// </summary>
    private IEnumerable<string> FindStrangersInServer(IEnumerable<SourceFile> sources) =>
        from file in sources
        from corps in file.Path switch
        {
            "server/arena.json" => file.ReadData()["rivals"].Items.SelectMany(rival => rival["corps"].Items),
            "server/newplayer.json" => file.ReadData()["firstCorps"].Items.Select(corps => corps["kind"]),
            _ => [],
        }
        where !known["corps"].Contains(corps.Whole)
        select corps.Error($"there is no corps {corps.Whole}").Message;

    /// <summary>
    /// Such armies are in no table, so the source text is searched. InArmy takes only numbers of
    /// three or more digits as corps: in "own = { [2] = 101" it checks 101 and passes over the
    /// position 2.
    /// </summary>
    private IEnumerable<string> FindStrangersInFunctions(IEnumerable<SourceFile> sources) =>
        from found in new SourceText(sources.Where(s => s.Area == "lua")).Find(InArmy)
        let corps = int.Parse(found.Match.Groups["corps"].Value)
        where !known["corps"].Contains(corps)
        select $"{found.Place}: there is no corps {corps}";

    /// <summary>
    /// The text "null" counts as no asset, just like a missing key.
    /// </summary>
    private IEnumerable<string> FindMissingAssets(AssetLibrary library) =>
        from key in AssetKeys
        from row in Rows(key.Kind)
        let asset = row.Row.Get<string>(key.Key)
        where asset is not (null or "null") && !library.HasResource(asset)
        select $"{PlaceOf(row.Row)}: {key.Kind} {row.Id}: there is no asset \"{asset}\"";

    /// <summary>
    /// An effect row may have several of these keys, and its template must satisfy each, with one
    /// of the listed components being enough. The value under the key is itself a place,
    /// "script:line", so the fault points to where the effect was used that way rather than to its
    /// definition. Paths without a template are skipped.
    /// </summary>
    private IEnumerable<string> FindMistakenEffects(AssetLibrary library) =>
        from effect in Rows("effect")
        let path = effect.Row.Get<string>("path")
        let template = library.FindTemplate(path)
        where template is not null
        from kind in EffectKinds
        where effect.Row[kind.Key] is not null && !kind.Players.Any(template.Has)
        select $"{PlaceOf(effect.Row, kind.Key)}: \"{path}\" is no {kind.Word}";

    /// <summary>A row knows the script and the line it comes from, "Tables/Morale:12".</summary>
    private static string PlaceOf(LuaTable row, string key = "from") =>
        row.Get<string>(key)?.Split(':') is [var script, var line] ? $"content/lua/{script}.lua({line})" : "content/lua";

    /// <summary>
    /// Reads the tables anew on each enumeration. An id that occurs in two tables of a kind is
    /// given twice.
    /// </summary>
    private IEnumerable<(int Id, LuaTable Row)> Rows(string kind)
    {
        var (_, id, tables) = Kinds.First(k => k.Kind == kind);
        foreach (var name in tables)
        {
            // The constructor reads every kind, so a missing table ends the run there, before any
            // Find method.
            var table = scripts.GetTable(name) ?? throw new InvalidContentException([$"content/lua: there is no table {name}"]);
            // Each entry must itself be a table, or the cast throws.
            foreach (var (_, row) in table.Entries())
                yield return (((LuaTable)row!).Get<int>(id), (LuaTable)row);
        }
    }

    /// <summary>
    /// Follows the path through keys, and where a table lacks the next key, tries each item of its
    /// list with the same path. For "sequence.uid" and a row with sequence = { { uid = 5 }, { uid =
    /// { 6, 7 } } }, it enters sequence, finds no uid there, goes through both items and gives 5, 6
    /// and 7. A missing key in a table without list items gives nothing, and a value that cannot be
    /// converted to a number throws.
    /// </summary>
    private static IEnumerable<int> Numbers(object? value, ReadOnlyMemory<string> path) => value switch
    {
        null => [],
        LuaTable table when path.Length > 0 && table[path.Span[0]] is { } inner => Numbers(inner, path[1..]),
        LuaTable list => list.ToArray().SelectMany(item => Numbers(item, path)),
        _ => [Convert.ToInt32(value)],
    };
}
