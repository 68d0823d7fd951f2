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
    private const string AllTables = "Tables/All";

    /// <summary>The others build on these; when one fails, they would only fail after it.</summary>
    private static readonly string[] First = ["Prelude", "Main", AllTables, "Battle"];

    private const string Listener = """
        Faults = {}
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
            for level = 2, 200 do
              local caller = debug.getinfo(level, "Sl")
              isRunning = isRunning or caller and caller.short_src == script
              if not caller or caller.what == "main" then
                local there = caller and isRunning and caller.short_src .. ":" .. caller.currentline or place
                return tell(there, "%s", (there == place and text or problem):match "[^\n]*")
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
          LacksCorps = not Load(name) or LacksCorps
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
    private readonly List<string> faults = [];

    public ScriptRun(IEnumerable<SourceFile> sources)
    {
        files = sources.Where(s => s.Area == "lua").ToDictionary(s => Path.ChangeExtension(s.Path["lua/".Length..], null));
        State = new LuaState(name => files.GetValueOrDefault(name)?.Read());
        foreach (var (path, type) in ScriptClasses.Table.Entries)
            if (type is null)
                State.BindCallback(path);
            else
                State.Bind(path, type);
        State.DoString(Listener);
        var isSound = First.Where(files.ContainsKey).All(Load);
        HasTables = isSound && files.ContainsKey(AllTables);
        if (HasTables)
            faults.AddRange(files.Where(f => f.Key.StartsWith("Tables/") && !IsLoaded(f.Key))
                .Select(f => $"{f.Value.Place}(1): \"{AllTables}.lua\" does not list this file"));
        if (isSound)
            foreach (var name in files.Keys)
                Load(name);
        faults.AddRange(State.GetTable("Faults")!.ToArray().Select(fault => Describe((LuaTable)fault!)));
    }

    public LuaState State { get; }

    /// <summary>Whether the tables of soldiers and skills are there.</summary>
    public bool HasTables { get; }

    /// <summary>Whether the file of a corps cannot be read.</summary>
    public bool LacksCorps => State.GetAny("LacksCorps") is true;

    public IReadOnlyList<string> Faults => faults;

    public void Dispose() => State.Dispose();

    private static string ModuleOf(string name) => name.Replace('/', '.');

    private bool IsLoaded(string name) => State.GetTable("package.loaded")![ModuleOf(name)] is not null;

    private bool Load(string name) => State.GetFunction("Load")!.CallAny(ModuleOf(name)) is [true];

    /// <summary>A script knows where it began to write something down. The word that is wrong stands there or further on, or in a table before.</summary>
    private string Describe(LuaTable fault)
    {
        var text = fault.Get<string>("text");
        if (fault.Get<string>("place")?.Split(':') is not [var script, var noted] || !files.TryGetValue(script, out var file))
            return $"content/lua: {text}";
        var (from, word) = (int.Parse(noted), Regex.Escape($"{fault["word"]}"));
        int[] lines = word.Length == 0 ? [] : [.. new SourceText([file]).Find($@"(?<!\w){word}(?!\w)").Select(found => found.Line)];
        return $"{file.Place}({lines.FirstOrDefault(line => line >= from, lines.FirstOrDefault(from))}): {text}";
    }
}
