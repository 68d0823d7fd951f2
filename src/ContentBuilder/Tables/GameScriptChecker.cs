using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>
/// Runs each of the game's scripts once, in the same way as the game but without a game, to check what they define. "ScriptRun.lua"
/// prepares their environment.
/// </summary>
internal sealed class GameScriptChecker : IDisposable
{
    private const string AllTables = "Tables.All";

    /// <summary>
    /// The script modules on which all others depend. If one fails, the others are not loaded: they would only report errors that follow
    /// from it.
    /// </summary>
    private static readonly string[] BaseModules = ["Prelude", "Main", "Tables.Validation", AllTables, "Battle"];

    /// <summary>
    /// The kinds of definitions that have an id, each with the script function that defines one and the table that holds them.
    /// </summary>
    private static readonly (string Kind, string Function, string Table)[] DefinitionKinds =
        [("corps", "Corps", "CorpsRows"), ("hero", "Hero", "HeroRows"), ("weapon", "Weapon", "WeaponRows")];

    /// <summary>
    /// Patterns by which scripts ask whether a global exists: "Name = Name or {}", and in libraries that also run in other programs and in
    /// later versions of Lua, "if Name then", "_ENV or getfenv()" and "bit32 or require 'bit'". After "if Name then", the name must occur
    /// again, which a misspelt one hardly does. It must not be a local of that script, as all scripts may then read a global of that name.
    /// </summary>
    private static readonly string[] GlobalQuestions =
    [
        @"(?m)^(\w+) = \1 or\b",
        @"(?m)^if (\w+) (then|and)\b(?=[\s\S]*\b\1\b)(?<!^local [\w, ]*\b\1\b[\s\S]*)",
        @"\b(_ENV)\b",
        @"\b(bit32|utf8) (or|and)\b",
    ];

    private readonly Dictionary<string, SourceFile> files;

    private readonly HashSet<string> modulesWithErrors;

    /// <summary>Ids of corps that the tables lack because their scripts cannot be run, or are not listed in "Tables/All.lua".</summary>
    private readonly HashSet<int> missingCorps = [];

    /// <summary>
    /// The kinds, such as "corps", with a definition whose id is missing or already in use. A reference to an unknown id of this kind is
    /// not reported, since it may mean that definition.
    /// </summary>
    private readonly HashSet<string> incompleteKinds = [];

    public GameScriptChecker(IEnumerable<SourceFile> sources)
    {
        files = sources.Where(s => s.IsScript)
            .ToDictionary(s => TableValueLineFinder.ModuleOf(Path.ChangeExtension(s.Path["lua/".Length..], null)));
        Lines = new TableValueLineFinder(files);
        State = new LuaState(name => files.GetValueOrDefault(TableValueLineFinder.ModuleOf(name))?.Read());
        BindHost();

        var hasBaseModules = BaseModules.Where(files.ContainsKey).All(Load);
        HasTables = hasBaseModules && files.ContainsKey(AllTables);
        var unlisted = HasTables ? CheckTables() : [];
        if (hasBaseModules)
            foreach (var module in files.Keys)
                Load(module);
        var errors = ReadList("Errors").Cast<LuaTable>().ToArray();
        modulesWithErrors = [.. errors.Select(error => TableValueLineFinder.ModuleOf(error.Get<string>("place") ?? ""))];
        Errors =
        [
            .. unlisted.Select(file => $"{file.DisplayPath}(1): \"Tables/All.lua\" does not list this file"),
            .. FindScreensWithoutTable().Select(file =>
                $"{file.DisplayPath}(1): the script of a screen must return the table with its functions"),
            .. DescribeCauses(errors.Where(error => error["id"] is null || !MayExist(error.Get<string>("kind"), error.Get<int>("id")))),
        ];
    }

    public LuaState State { get; }

    /// <summary>Whether the tables of soldiers and skills could be loaded, so that their rows can be checked.</summary>
    public bool HasTables { get; }

    public IReadOnlyList<string> Errors { get; }

    public TableValueLineFinder Lines { get; }

    public void Dispose() => State.Dispose();

    /// <summary>
    /// Returns whether a row may be missing in the tables only because of an error in a script, which is reported anyway.
    /// </summary>
    public bool MayExist(string? kind, int id) => kind switch
    {
        null => false,
        "formation" => HasErrors("Tables/Formations"),
        _ => incompleteKinds.Contains(kind) || (kind == "corps" && missingCorps.Contains(id)),
    };

    /// <summary>Returns whether a script has errors, given any line in it, such as "Tables/Morale:12".</summary>
    public bool HasErrors(string? location) =>
        location is not null && modulesWithErrors.Contains(TableValueLineFinder.ModuleOf(location));

    private void BindHost()
    {
        OpenModules();
        LuaBinder.Bind(State);
        State.Bind("ScriptWaits", typeof(ScriptCoroutineResumer));
        State.Bind("HostRecords", typeof(HostRecordSchemaBuilder));
        // "ScriptRun.lua" makes reading an unknown global an error, which a question whether it exists must not be.
        var scripts = new SourceTextSearch(files.Values);
        foreach (var name in GlobalQuestions.SelectMany(scripts.Find).Select(found => found.Match.Groups[1].Value).Distinct())
            State.DoString($"_G['{name}'] = _G['{name}'] or false");
        using var program = new StreamReader(GetType().Assembly.GetManifestResourceStream("ScriptRun.lua")!);
        State.DoString(program.ReadToEnd(), "ScriptRun");
    }

    private void OpenModules()
    {
        try
        {
            LuaManager.OpenLibs(State);
        }
        catch (ScriptException exception)
        {
            throw new InvalidContentException(
                [$"{exception.Message.Split(':')[0]}; install lpeg, luasocket and cjson for LuaJIT, which the game needs"]);
        }
    }

    private IEnumerable<SourceFile> FindScreensWithoutTable()
    {
        var loaded = State.GetTable("package.loaded")!;
        return files.Where(file => file.Value.Folder == "lua/Screens" && loaded[file.Key] is true).Select(file => file.Value);
    }

    private bool Load(string module) => State.GetFunction("Load")!.CallAny(module) is [true];

    private IEnumerable<object> ReadList(string name) => State.GetTable(name)!.ToArray().OfType<object>();

    /// <summary>
    /// Checks the rows of all tables, and records which corps are missing in them. Returns the scripts that "Tables/All.lua" does not list,
    /// or none if it lists a script that does not exist, since this may be the misspelt name of one of them.
    /// </summary>
    private SourceFile[] CheckTables()
    {
        foreach (var check in (string[])["CheckLooks", "CheckFields", "CheckRows"])
            if (!ReadList("Errors").Any())
                State.GetFunction("RunCheck")!.Call(check);
        var loaded = State.GetTable("package.loaded")!;
        var failed = ReadList("FailedCorps").Select(module => files.GetValueOrDefault((string)module)).ToArray();
        var unlisted = files.Where(file => file.Key.StartsWith("Tables.") && loaded[file.Key] is null).Select(file => file.Value)
            .Except(failed.OfType<SourceFile>()).ToArray();

        var ids = new SourceTextSearch(unlisted.Concat(failed.OfType<SourceFile>())).Find(@"\bid\s*=\s*(\d+)").ToArray();
        missingCorps.UnionWith(ids.Select(found => int.Parse(found.Match.Groups[1].Value)));
        if (failed.OfType<SourceFile>().Except(ids.Select(found => found.File)).Any())
            incompleteKinds.Add("corps");
        var tables = new SourceTextSearch(files.Values.Where(file => file.Path.StartsWith("lua/Tables/")));
        foreach (var (kind, function, table) in DefinitionKinds)
        {
            var known = State.GetTable(table)!.Entries().Select(row => Convert.ToInt32(row.Key)).Union(kind == "corps" ? missingCorps : []);
            if (known.Count() < tables.Find($@"(?m)^{function}\s*\{{").Count())
                incompleteKinds.Add(kind);
        }
        return failed.Contains(null) ? [] : unlisted; // a misspelt name in the list is reported as a missing file
    }

    /// <summary>
    /// Returns the messages of the errors, without those that only follow from others. Such an error is about a word that its script does
    /// not contain but got from another, through functions and tables. If there are no others, returns all.
    /// </summary>
    private IEnumerable<string> DescribeCauses(IEnumerable<LuaTable> errors)
    {
        var all = errors.Select(Describe).ToArray();
        return all.Where(error => error.IsOwn || !all.Any(other => other.IsOwn)).Select(error => error.Text);
    }

    private (string Text, bool IsOwn) Describe(LuaTable error)
    {
        var path = error.Get<string>("path")!.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var location = Lines.Find(error.Get<string>("place"), path, error.Get<string>("word"), out var isOwn);
        return ($"{location}: {error["text"]}", isOwn);
    }
}
