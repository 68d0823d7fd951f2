/*
 * Runs the scripts in a Lua state that it owns and gathers what goes wrong as messages with file
 * and line. The constructor does all the work: it binds the host's classes, installs the Lua code
 * in Listener, loads the scripts that others build on, and then the rest. Failures do not stop it;
 * the Lua side collects them in the global tables Faults and UnreadCorps, which the constructor
 * reads back and turns into the public lists. The state stays open afterwards for further queries
 * until Dispose.
 */
using System.Text.RegularExpressions;
using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>
/// The game's scripts, each run once as the game does it, but without a game. So whatever they write down is found to be good or
/// faulty before a player meets it.
/// </summary>
internal sealed class ScriptRun : IDisposable
{
    private const string AllTables = "Tables.All";

    /// <summary>The others build on these; when one fails, they would only fail after it.</summary>
    private static readonly string[] First = ["Prelude", "Main", AllTables, "Battle"];

    /// <summary>
    /// Keeps the built-in "require" as "load" before replacing it, so that Load and the new
    /// "require" can still reach it. Load passes the number of faults so far to its handler; if
    /// that has grown when an error arrives, the error is dropped as a consequence. The last format
    /// argument of "tell" becomes the fault's "word", which Describe later searches for in the
    /// script.
    /// </summary>
    private const string Listener = """
        Faults, UnreadCorps = {}, {}
        local load = require

        local function tell(place, text, ...)
          Faults[#Faults + 1] = { place = place, text = text:format(...), word = select("#", ...) > 0 and select(-1, ...) or nil }
        end

        -- A failure is told where the script stands that was being run; one that cannot even be read is not running. After other faults
        -- it may only follow from them.
        local function listenTo(before)
          return function(problem)
            if #Faults > before or problem:find("previous error", 1, true) then return end
            local place, text = problem:match "^([^:\n]+:%d+): (.*)"
            local script, isRunning = place and place:match "[^:]+", not place
            for level = 2, math.huge do
              local caller = debug.getinfo(level, "Sl")
              isRunning = isRunning or caller and caller.short_src == script
              if not caller or caller.what == "main" then
                local there = caller and isRunning and caller.short_src .. ":" .. caller.currentline or place
                return tell(there, "%s", (there == place and text or problem):match "[^\n]*[^:\n]")
              end
            end
          end
        end

        function Load(name)
          local isGood = xpcall(load, listenTo(#Faults), name)
          Fault = tell -- "Prelude" has one that ends everything.
          return isGood
        end

        -- One corps does not hide the faults of the next.
        function require(name)
          if not name:find "^Tables%.Corps%." then return load(name) end
          if not Load(name) then UnreadCorps[#UnreadCorps + 1] = name end
        end

        -- The game gives nil for an unknown member of "Kinds", and an effect without a kind does nothing.
        for name, kind in pairs(Kinds) do
          local class = getmetatable(kind)
          local find = class.__index
          class.__index = function(kind, member)
            local value = find(kind, member)
            if value == nil then Fault(Caller(), "there is no Kinds.%s.%s", name, member) end
            return value
          end
        end
        """;

    private readonly Dictionary<string, SourceFile> files;

    public ScriptRun(IEnumerable<SourceFile> sources)
    {
        // Keys are module names: "lua/Tables/Morale.lua" becomes "Tables.Morale".
        files = sources.Where(s => s.Area == "lua").ToDictionary(s => ModuleOf(Path.ChangeExtension(s.Path["lua/".Length..], null)));
        State = new LuaState(name => files.GetValueOrDefault(ModuleOf(name))?.Read());
        foreach (var (path, type) in ScriptClasses.Table.Entries)
            if (type is null)
                State.BindCallback(path);
            else
                State.Bind(path, type);
        // Must follow the bindings, because it loops over Kinds, and precede the first Load, which
        // it defines.
        State.DoString(Listener);
        // All stops at the first script that fails, so the order of First matters; scripts that do
        // not exist are skipped.
        var isSound = First.Where(files.ContainsKey).All(Load);
        HasTables = isSound && files.ContainsKey(AllTables);
        var unread = ListOf("UnreadCorps").Select(module => files.GetValueOrDefault((string)module)).OfType<SourceFile>().ToArray();
        // Taken from the text, since a script that failed may have left no row: "id = 12" gives
        // 12.
        UnreadCorps = new SourceText(unread).Find(@"\bid\s*=\s*(\d+)").Select(found => int.Parse(found.Match.Groups[1].Value)).ToHashSet();
        // Must be computed before the loop below, which loads the unlisted files too and so would
        // hide them. Unread corps are listed but failed to load, so they are taken out.
        var unlisted = HasTables ? FindUnlisted().Except(unread).ToArray() : [];
        if (isSound)
            foreach (var module in files.Keys)
                Load(module);
        var faults = ListOf("Faults").Select(fault => Describe((LuaTable)fault));
        Faults =
        [
            .. unlisted.Select(file => $"{file.Place}(1): \"Tables/All.lua\" does not list this file"),
            .. faults.Where(fault => !UnreadCorps.Any(id => fault.EndsWith($"there is no corps {id}"))),
        ];
    }

    public LuaState State { get; }

    /// <summary>Whether the tables of soldiers and skills are there.</summary>
    public bool HasTables { get; }

    /// <summary>Those whose files cannot be read. Who names them is not at fault.</summary>
    public IReadOnlySet<int> UnreadCorps { get; }

    public IReadOnlyList<string> Faults { get; }

    public void Dispose() => State.Dispose();

    private static string ModuleOf(string name) => name.Replace('/', '.');

    /// <summary>
    /// Errors in the script end up in the Lua table Faults; here they only make the result false.
    /// </summary>
    private bool Load(string module) => State.GetFunction("Load")!.CallAny(module) is [true];

    private IEnumerable<object> ListOf(string name) => State.GetTable(name)!.ToArray().OfType<object>();

    private IEnumerable<SourceFile> FindUnlisted()
    {
        var loaded = State.GetTable("package.loaded")!;
        return files.Where(file => file.Key.StartsWith("Tables.") && loaded[file.Key] is null).Select(file => file.Value);
    }

    /// <summary>A wrong word is told on its own line: from that on where the script began to write, or in a table before.</summary>
    private string Describe(LuaTable fault)
    {
        var text = fault.Get<string>("text");
        // Without a place of the form "Tables/Morale:12" in a known script, only the folder can be
        // named.
        if (fault.Get<string>("place")?.Split(':') is not [var script, var noted] || !files.TryGetValue(ModuleOf(script), out var file))
            return $"content/lua: {text}";
        var from = int.Parse(noted);
        // Matches whole words only: "hp" is not found in "hpMax".
        var word = $@"(?<!\w){Regex.Escape($"{fault["word"]}")}(?!\w)";
        int[] lines = [.. fault["word"] is null ? [] : new SourceText([file]).Find(word).Select(found => found.Line)];
        return $"{file.Place}({lines.FirstOrDefault(line => line >= from, lines.FirstOrDefault(from))}): {text}";
    }
}
