using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Hosts the game's scripts: the one script state, its modules and bindings, and the calls into it. Made at the start of
/// the process; the scripts run from <see cref="InitStart"/> on.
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

    private LuaState State => lua ?? throw new InvalidOperationException("The script host is closed.");

    /// <summary>Opens the native modules that scripts use. The codecs are not part of this build.</summary>
    [HideFromScripts]
    public void OpenLibs()
    {
        foreach (var codec in Codecs)
            State.RegisterUnavailableModule(codec);
        foreach (var module in Modules)
            State.OpenModule(module);
    }

    /// <summary>Runs the scripts' "Main", and from then on their beats.</summary>
    public void InitStart()
    {
        StartRuntime();
        DoFile(MainScript);
        RunScript("Main");
        StartLooper();
    }

    /// <summary>Drops everything of the scripts and starts them anew; instead of "Main" they get "restart".</summary>
    public void ReStart()
    {
        Close();
        Open();
        StartRuntime();
        Log.Info("lua.start");
        DoFile(MainScript);
        RunScript("restart");
        Log.Info("Restart");
        StartLooper();
        Log.Info("StartLooper");
    }

    /// <summary>Ends the scripts. Functions and tables that the host still holds are dead from then on and do nothing.</summary>
    public void Close()
    {
        StopAllRoutines();
        TweenUtils.EndAll();
        Game.Current.Objects.Destroy(loop);
        loop = null;
        disPose();
        lua = null;
        loader = null;
    }

    public void disPose() => lua?.Dispose();

    public void DoFile(string fileName) => State.DoFile(fileName);

    public void DoString(string chunk) => State.DoString(chunk);

    /// <summary>Calls a global function and gives all its results; null when there is no such function.</summary>
    public object?[]? CallFunction(string funcName, params object?[] args)
    {
        using var function = GetLuaFunction(funcName);
        return function?.CallAny(args);
    }

    /// <summary>A global function, which the caller releases; null when there is none.</summary>
    public LuaFunction? GetLuaFunction(string funcName) => State.GetFunction(funcName) ?? ReportMissing<LuaFunction>(funcName);

    /// <summary>A global table, which the caller releases; null when there is none.</summary>
    public LuaTable? GetLuaTable(string tableName) => State.GetTable(tableName) ?? ReportMissing<LuaTable>(tableName);

    /// <summary>Tells the scripts of something, if they have a global function of this name for it. A failure there is logged.</summary>
    [HideFromScripts]
    public void CallIfDefined(string funcName, params ReadOnlySpan<object?> args)
    {
        using var function = lua?.GetFunction(funcName);
        function?.NotifyAny(args);
    }

    /// <summary>Releases the script values that the host has forgotten.</summary>
    public void collect() => State.Collect();

    public void LuaGC() => State.CollectGarbage();

    /// <summary>Asks the scripts for their developer window.</summary>
    public void OpenToolInLua()
    {
        DoFile(MainScript);
        RunScript("Fun_OpenToolFrame");
        Log.Info("ToOpenToolInLua");
    }

    /// <summary>Tells the scripts that a developer pressed Enter.</summary>
    public void EventEnterInLua()
    {
        DoFile(MainScript);
        RunScript("Fun_EventEnter");
        Log.Info("ToEventEnterInLua");
    }

    protected override void OnCreate() => Open();

    protected override void OnDestroyed() => disPose();

    private void Open()
    {
        loader = new LuaLoader(AppConst.LuaBundleMode);
        lua = new LuaState(loader.ReadFile);
        lua.Failed += exception => Log.Failure("script", exception);
        OpenLibs();
        LuaBinder.Bind(lua);
        lua.SetGlobal("ScriptWaits", new ScriptCoroutineWaits(this));
    }

    private void StartRuntime()
    {
        loader!.AddSearchPath(AppConst.DebugMode ? AppConst.FrameworkRoot + "/Lua" : Util.DataPath + "lua");
        State.SetGlobal("package.path", loader.SearchPathDescription);
        Log.Info("Start the scripts");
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
        Log.Warning($"The scripts have no {typeof(T).Name} \"{name}\".");
        return null;
    }
}
