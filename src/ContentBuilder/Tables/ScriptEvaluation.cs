using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>
/// The game's scripts, each run once as the game does it, but without a game. So whatever they define is checked before a player meets it.
/// What the scripts see of the builder is in "ScriptRun.lua".
/// </summary>
internal sealed class ScriptEvaluation : IDisposable
{
    private const string AllTables = "Tables.All";

    /// <summary>The others build on these; when one fails, they would only fail after it.</summary>
    private static readonly string[] First = ["Prelude", "Main", "Tables.Validation", AllTables, "Battle"];

    /// <summary>What is defined by an id of its own: by which function, and in which table.</summary>
    private static readonly (string Kind, string Function, string Table)[] Definitions =
        [("corps", "Corps", "CorpsRows"), ("hero", "Hero", "HeroRows"), ("weapon", "Weapon", "WeaponRows")];

    private readonly Dictionary<string, SourceFile> files;

    private readonly HashSet<string> modulesWithErrors;

    /// <summary>The corps whose scripts cannot be run, or are not listed in "Tables/All.lua".</summary>
    private readonly HashSet<int> corpsOutside = [];

    /// <summary>Kinds of which a definition has no id of its own, so it may be meant by any id that is not known.</summary>
    private readonly HashSet<string> lostKinds = [];

    public ScriptEvaluation(IEnumerable<SourceFile> sources)
    {
        files = sources.Where(s => s.TopFolder == "lua")
            .ToDictionary(s => ScriptLineFinder.ModuleOf(Path.ChangeExtension(s.Path["lua/".Length..], null)));
        Lines = new ScriptLineFinder(files);
        State = new LuaState(name => files.GetValueOrDefault(ScriptLineFinder.ModuleOf(name))?.Read());
        ShowHost();

        var isSound = First.Where(files.ContainsKey).All(Load);
        HasTables = isSound && files.ContainsKey(AllTables);
        var unlisted = HasTables ? CheckTables() : [];
        if (isSound)
            foreach (var module in files.Keys)
                Load(module);
        var errors = ReadList("Errors").Cast<LuaTable>().ToArray();
        modulesWithErrors = [.. errors.Select(error => ScriptLineFinder.ModuleOf(error.Get<string>("place") ?? ""))];
        Errors =
        [
            .. unlisted.Select(file => $"{file.Place}(1): \"Tables/All.lua\" does not list this file"),
            .. FindScreensWithoutTable().Select(file => $"{file.Place}(1): a screen returns the table with its functions"),
            .. DescribeCauses(errors.Where(error => error["id"] is null || !MayExist(error.Get<string>("kind"), error.Get<int>("id")))),
        ];
    }

    public LuaState State { get; }

    /// <summary>Whether the tables of soldiers and skills are there.</summary>
    public bool HasTables { get; }

    public IReadOnlyList<string> Errors { get; }

    public ScriptLineFinder Lines { get; }

    public void Dispose() => State.Dispose();

    /// <summary>Whether a row that is not in the tables may be missing there only because of an error that is reported anyway.</summary>
    public bool MayExist(string? kind, int id) => kind switch
    {
        null => false,
        "formation" => HasErrors("Tables/Formations"),
        _ => lostKinds.Contains(kind) || (kind == "corps" && corpsOutside.Contains(id)),
    };

    /// <summary>Whether the script of a line, "Tables/Morale:12", has errors.</summary>
    public bool HasErrors(string? line) => line is not null && modulesWithErrors.Contains(ScriptLineFinder.ModuleOf(line));

    private void ShowHost()
    {
        foreach (var (path, type) in ScriptClasses.Table.Entries)
            if (type is null)
                State.BindCallback(path);
            else
                State.Bind(path, type);
        State.Bind("HostRecords", typeof(HostRecords));
        using var program = new StreamReader(GetType().Assembly.GetManifestResourceStream("ScriptRun.lua")!);
        State.DoString(program.ReadToEnd(), "ScriptRun");
    }

    private IEnumerable<SourceFile> FindScreensWithoutTable()
    {
        var loaded = State.GetTable("package.loaded")!;
        return files.Where(file => file.Value.Folder == "lua/Screens" && loaded[file.Key] is true).Select(file => file.Value);
    }

    private bool Load(string module) => State.GetFunction("Load")!.CallAny(module) is [true];

    private IEnumerable<object> ReadList(string name) => State.GetTable(name)!.ToArray().OfType<object>();

    /// <summary>
    /// Checks the rows that the scripts have made, and finds out which corps are missing there. Gives the scripts that "Tables/All.lua"
    /// does not list.
    /// </summary>
    private SourceFile[] CheckTables()
    {
        foreach (var check in (string[])["CheckLooks", "CheckFields", "CheckRows"])
            if (!ReadList("Errors").Any())
                State.GetFunction(check)?.Call();
        var loaded = State.GetTable("package.loaded")!;
        var unread = ReadList("UnreadCorps").Select(module => files.GetValueOrDefault((string)module)).ToArray();
        var unlisted = files.Where(file => file.Key.StartsWith("Tables.") && loaded[file.Key] is null).Select(file => file.Value)
            .Except(unread.OfType<SourceFile>()).ToArray();

        var outside = new SourceSearch(unlisted.Concat(unread.OfType<SourceFile>())).Find(@"\bid\s*=\s*(\d+)").ToArray();
        corpsOutside.UnionWith(outside.Select(found => int.Parse(found.Match.Groups[1].Value)));
        if (unread.OfType<SourceFile>().Except(outside.Select(found => found.File)).Any())
            lostKinds.Add("corps");
        var tables = new SourceSearch(files.Values.Where(file => file.Path.StartsWith("lua/Tables/")));
        foreach (var (kind, function, table) in Definitions)
        {
            var known = State.GetTable(table)!.Entries().Select(row => Convert.ToInt32(row.Key)).Union(kind == "corps" ? corpsOutside : []);
            if (known.Count() < tables.Find($@"(?m)^{function}\s*\{{").Count())
                lostKinds.Add(kind);
        }
        return unread.Contains(null) ? [] : unlisted; // one that the list misspells is reported as not found
    }

    /// <summary>
    /// Leaves out errors about words that their scripts do not have, as long as there are others: they follow from those, by way of the
    /// functions and tables that the scripts use.
    /// </summary>
    private IEnumerable<string> DescribeCauses(IEnumerable<LuaTable> errors)
    {
        var all = errors.Select(Describe).ToArray();
        return all.Where(error => error.IsOwn || !all.Any(other => other.IsOwn)).Select(error => error.Text);
    }

    private (string Text, bool IsOwn) Describe(LuaTable error)
    {
        var path = error.Get<string>("path")!.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var place = Lines.Find(error.Get<string>("place"), path, error.Get<string>("word"), out var isOwn);
        return ($"{place}: {error["text"]}", isOwn);
    }
}
