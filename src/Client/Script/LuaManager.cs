using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Hosts the game's scripts: owns the script state, its modules and bindings, and calls script functions. Created at startup; scripts run
/// from <see cref="InitStart"/> on.
/// </summary>
public sealed class LuaManager : Manager
{
    private const string StartScript = "Prelude";
    private const string MainScript = "Main.lua";

    private static readonly string[] Codecs = ["pb", "sproto_core", "protobuf_c"];
    private static readonly string[] Modules = ["lpeg", "bit", "socket.core", "cjson", "cjson.safe"];

    private LuaState? lua;
    private LuaLoader? loader;
    private ScriptUpdateLoop? loop;

    /// <summary>
    /// Folders with the scripts' sources, for authors. From the first restart on, scripts are read from the first of these folders that has
    /// them. Set by the program before the game starts, and hidden from scripts: they must not choose where code comes from.
    /// </summary>
    [HideFromScripts]
    public static IReadOnlyList<string> SourceFolders { get; set; } = [];

    private LuaState State => lua ?? throw new InvalidOperationException("The script state is closed.");

    /// <summary>Opens the native modules that scripts use. The codecs are not included in this build.</summary>
    [HideFromScripts]
    public void OpenLibs() => OpenLibs(State);

    /// <summary>Runs the scripts' "Main" function and starts their update loop.</summary>
    public void InitStart()
    {
        StartRuntime();
        DoFile(MainScript);
        RunScript("Main");
        StartLooper();
    }

    /// <summary>Closes the script state and starts all scripts again, calling "restart" instead of "Main".</summary>
    public void ReStart()
    {
        Close();
        Open(SourceFolders);
        StartRuntime();
        Log.Info("lua.start");
        DoFile(MainScript);
        RunScript("restart");
        Log.Info("Restart");
        StartLooper();
        Log.Info("StartLooper");
    }

    /// <summary>Closes the script state. Script functions and tables still referenced by C# do nothing from then on.</summary>
    public void Close()
    {
        StopAllRoutines();
        TweenUtils.KillAll();
        Game.Current.Objects.Destroy(loop);
        loop = null;
        disPose();
        lua = null;
        loader = null;
    }

    public void disPose() => lua?.Dispose();

    public void DoFile(string fileName) => State.DoFile(fileName);

    public void DoString(string chunk) => State.DoString(chunk);

    /// <summary>Calls a global function and returns all its results; null if it does not exist.</summary>
    public object?[]? CallFunction(string funcName, params object?[] args)
    {
        using var function = GetLuaFunction(funcName);
        return function?.CallAny(args);
    }

    /// <summary>Returns a global function, which the caller must dispose; null if it does not exist.</summary>
    public LuaFunction? GetLuaFunction(string funcName) => State.GetFunction(funcName) ?? ReportMissing<LuaFunction>(funcName);

    /// <summary>Returns a global table, which the caller must dispose; null if it does not exist.</summary>
    public LuaTable? GetLuaTable(string tableName) => State.GetTable(tableName) ?? ReportMissing<LuaTable>(tableName);

    /// <summary>
    /// Calls a global script function with these arguments. Does nothing if there is no such function. Errors in the script are logged.
    /// </summary>
    [HideFromScripts]
    public void CallIfDefined(string funcName, params ReadOnlySpan<object?> args)
    {
        using var function = lua?.GetFunction(funcName);
        function?.NotifyAny(args);
    }

    /// <summary>Releases script values that C# no longer references.</summary>
    public void collect() => State.Collect();

    public void LuaGC() => State.CollectGarbage();

    /// <summary>Opens the scripts' developer window.</summary>
    public void OpenToolInLua()
    {
        DoFile(MainScript);
        RunScript("Fun_OpenToolFrame");
        Log.Info("ToOpenToolInLua");
    }

    /// <summary>Notifies scripts that the developer pressed Enter.</summary>
    public void EventEnterInLua()
    {
        DoFile(MainScript);
        RunScript("Fun_EventEnter");
        Log.Info("ToEventEnterInLua");
    }

    /// <summary>Opens the modules in a state without a game, such as that in which the content builder checks scripts.</summary>
    internal static void OpenLibs(LuaState state)
    {
        foreach (var codec in Codecs)
            state.RegisterUnavailableModule(codec);
        foreach (var module in Modules)
            state.OpenModule(module);
    }

    protected override void OnCreate() => Open(sourceFolders: []);

    protected override void OnDestroyed() => disPose();

    private void Open(IReadOnlyList<string> sourceFolders)
    {
        loader = new LuaLoader(AppConst.LuaBundleMode, sourceFolders);
        lua = new LuaState(loader.ReadFile);
        lua.Failed += exception => Log.Failure("script", exception);
        OpenLibs();
        LuaBinder.Bind(lua);
        lua.SetGlobal("ScriptWaits", new ScriptCoroutineResumer(this));
    }

    private void StartRuntime()
    {
        loader!.AddSearchPath(AppConst.DebugMode ? AppConst.FrameworkRoot + "/Lua" : Util.DataPath + "lua");
        State.SetGlobal("package.path", loader.SearchPathDescription);
        Log.Info("Starting the scripts");
        DoFile(StartScript);
    }

    private void StartLooper()
    {
        loop = Owner.Add<ScriptUpdateLoop>();
        loop.Attach(State);
    }

    private void RunScript(string name)
    {
        using var function = GetLuaFunction(name) ?? throw new ScriptException($"{MainScript} has no function {name}.");
        function.Call();
    }

    private static T? ReportMissing<T>(string name) where T : class
    {
        Log.Warning($"The scripts do not define the global {typeof(T).Name} \"{name}\".");
        return null;
    }
}
