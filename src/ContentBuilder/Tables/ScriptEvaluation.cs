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
    private static readonly string[] First = ["Prelude", "Main", "Tables.Words", AllTables, "Battle"];

    private readonly Dictionary<string, SourceFile> files;

    private readonly HashSet<string> modulesWithErrors;

    /// <summary>The corps whose scripts cannot be run, or are not listed in "Tables/All.lua".</summary>
    private readonly HashSet<int> corpsOutside = [];

    /// <summary>Some corps has no id of its own, so it may be meant by any id that is not known.</summary>
    private bool isCorpsLost;

    public ScriptEvaluation(IEnumerable<SourceFile> sources)
    {
        files = sources.Where(s => s.TopFolder == "lua")
            .ToDictionary(s => ScriptLines.ModuleOf(Path.ChangeExtension(s.Path["lua/".Length..], null)));
        Lines = new ScriptLines(files);
        State = new LuaState(name => files.GetValueOrDefault(ScriptLines.ModuleOf(name))?.Read());
        ShowHost();

        var isSound = First.Where(files.ContainsKey).All(Load);
        HasTables = isSound && files.ContainsKey(AllTables);
        var unlisted = HasTables ? CheckTables() : [];
        if (isSound)
            foreach (var module in files.Keys)
                Load(module);
        var errors = ReadList("Errors").Cast<LuaTable>().ToArray();
        modulesWithErrors = [.. errors.Select(error => ScriptLines.ModuleOf(error.Get<string>("place") ?? ""))];
        Errors =
        [
            .. unlisted.Select(file => $"{file.Place}(1): \"Tables/All.lua\" does not list this file"),
            .. errors.Where(error => error["corps"] is null || !MayExist(error.Get<int>("corps"))).Select(Describe),
        ];
    }

    public LuaState State { get; }

    /// <summary>Whether the tables of soldiers and skills are there.</summary>
    public bool HasTables { get; }

    public IReadOnlyList<string> Errors { get; }

    public ScriptLines Lines { get; }

    public void Dispose() => State.Dispose();

    /// <summary>Whether a corps that is not in the tables may be missing there only because of an error that is reported anyway.</summary>
    public bool MayExist(int corps) => isCorpsLost || corpsOutside.Contains(corps);

    /// <summary>Whether the script of a line, "Tables/Morale:12", has errors.</summary>
    public bool HasErrors(string? line) => line is not null && modulesWithErrors.Contains(ScriptLines.ModuleOf(line));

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

    private bool Load(string module) => State.GetFunction("Load")!.CallAny(module) is [true];

    private IEnumerable<object> ReadList(string name) => State.GetTable(name)!.ToArray().OfType<object>();

    /// <summary>
    /// Checks the rows that the scripts have made, and finds out which corps are missing there. Gives the scripts that "Tables/All.lua"
    /// does not list.
    /// </summary>
    private SourceFile[] CheckTables()
    {
        if (!ReadList("Errors").Any())
            State.GetFunction("CheckRows")?.Call();
        var loaded = State.GetTable("package.loaded")!;
        var unread = ReadList("UnreadCorps").Select(module => files.GetValueOrDefault((string)module)).ToArray();
        var unlisted = files.Where(file => file.Key.StartsWith("Tables.") && loaded[file.Key] is null).Select(file => file.Value)
            .Except(unread.OfType<SourceFile>()).ToArray();

        var outside = new SourceSearch(unlisted.Concat(unread.OfType<SourceFile>())).Find(@"\bid\s*=\s*(\d+)");
        corpsOutside.UnionWith(outside.Select(found => int.Parse(found.Match.Groups[1].Value)));
        var known = State.GetTable("CorpsRows")!.Entries().Select(corps => Convert.ToInt32(corps.Key)).Union(corpsOutside);
        var written = new SourceSearch(files.Values.Where(file => file.Folder == "lua/Tables/Corps")).Find(@"\bCorps\s*\{");
        isCorpsLost = known.Count() < written.Count();
        return unread.Contains(null) ? [] : unlisted; // one that the list misspells is reported as not found
    }

    private string Describe(LuaTable error)
    {
        var path = error.Get<string>("path")!.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return $"{Lines.Find(error.Get<string>("place"), path, error.Get<string>("word"))}: {error["text"]}";
    }
}
