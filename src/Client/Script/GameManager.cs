/*
 * Subscribes to the application's low-memory, pause and quit events when created and unsubscribes
 * when destroyed. Pause and quit go to the C# callback first and then to SQLite; pause and low
 * memory also reach global script functions through LuaManager. In debug mode, each frame also
 * checks for a released Enter key.
 */
using Engine;

namespace GameHost;

/// <summary>Forwards application events (pause, low memory, quit) to scripts and the rest of the game, and handles a debug key.</summary>
public sealed class GameManager : Manager
{
    public delegate void VoidDelegate();

    public delegate void VoidParamDelegate(bool paused);

    public VoidDelegate? onApplicationQuitCallback;

    public VoidParamDelegate? onApplicationPauseCallback;

    private LuaManager? scripts;

    /// <summary>Does nothing. Kept for scripts that call it.</summary>
    public void FirstLoginInit() { }

    protected override void OnCreate()
    {
        var applicationLifecycle = Game.Current.Application;
        applicationLifecycle.MemoryLow += OnMemoryLow;
        applicationLifecycle.Paused += OnPaused;
        applicationLifecycle.Quitting += OnQuitting;
        Owner.SurvivesSceneLoads = true;
        scripts = Facade.GetManager<LuaManager>(ManagerName.Lua);
        if (LuaManager.SourceFolders.Count > 0)
            Owner.Add<ScriptReloader>();
    }

    protected override void OnFrame()
    {
        if (AppConst.DebugMode && (Input.WasReleased(Key.Enter) || Input.WasReleased(Key.KeypadEnter)))
        {
            Log.Info($"you type Submit, We Try To Open ToolFrame.{AppConst.LuaBundleMode}");
            // Both calls run Main.lua again before calling their function, so one key press
            // executes it twice. A missing function throws a ScriptException.
            scripts?.OpenToolInLua();
            scripts?.EventEnterInLua();
        }
    }

    protected override void OnDestroyed()
    {
        // Mirrors the subscriptions in OnCreate; without this, the application's events would
        // still call this manager after its destruction.
        var applicationLifecycle = Game.Current.Application;
        applicationLifecycle.MemoryLow -= OnMemoryLow;
        applicationLifecycle.Paused -= OnPaused;
        applicationLifecycle.Quitting -= OnQuitting;
        scripts?.Close();
        SQLite.CloseAll();
        Log.Info("~GameManager was destroyed");
    }

    private void OnPaused(bool paused)
    {
        Log.Info($"OnApplicationPause: {paused}");
        onApplicationPauseCallback?.Invoke(paused);
        // On resume, SQLite is resumed before the scripts are told.
        if (paused)
            SQLite.PauseAll();
        else
            SQLite.ResumAll();
        scripts?.CallIfDefined("OnApplicationPause", paused);
    }

    private void OnQuitting()
    {
        Log.Info("OnApplicationQuit");
        onApplicationQuitCallback?.Invoke();
        SQLite.CloseAll();
    }

    /// <summary>
    /// Does nothing if the scripts define no such function or their state is closed.
    /// </summary>
    private void OnMemoryLow() => scripts?.CallIfDefined("OnLowMemoryWarning");
}
