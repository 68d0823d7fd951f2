using System.Collections;
using System.Diagnostics;
using Engine;
using Zaro;

namespace GameHost;

public sealed partial class DownloadView
{
    /// <summary>Preference key that is set once the game has been launched successfully on this device.</summary>
    private const string HasLaunchedKey = "FirstLoadingRes";

    /// <summary>Value of the progress bar, in percent, when all launch steps of the scripts are done.</summary>
    private const int ScriptsPercent = 95;

    /// <summary>Time that the launch steps of the scripts may take in a frame. After it, the next step waits for the next frame.</summary>
    private static readonly TimeSpan ScriptBudget = TimeSpan.FromSeconds(0.03);

    private static bool IsFirstLaunch => Preferences.GetText(HasLaunchedKey).Length == 0;

    /// <summary>
    /// Launches the game step by step, one each frame. An error ends the game, because a half-launched game cannot retry.
    /// </summary>
    private IEnumerator LaunchGame()
    {
        if (IsFirstLaunch)
            LogEvent("AnalysisTypeGameResStartLoading");
        var error = "";
        // At the normal frame rate, most of the launch would be waiting for the next frame.
        Screen.BoostsFrameRate = true;
        for (var steps = LaunchSteps(); RunNextStep(steps, out error);)
            yield return Wait.EndOfFrame;
        if (error.Length > 0)
            yield return AbortLaunch(error);
    }

    private IEnumerator AbortLaunch(string error)
    {
        Screen.BoostsFrameRate = false;
        yield return ShowDialog(TipText("launch_error"), TipText("sure"), TipText("tips"), error);
        Game.Current.Application.Quit();
    }

    /// <summary>
    /// Runs the next step of the launch. Returns false if there was none left, or if it has failed, in which case <paramref name="error"/>
    /// is not empty.
    /// </summary>
    private static bool RunNextStep(IEnumerator steps, out string error)
    {
        error = "";
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception)
        {
            Log.Failure("the launch of the game", exception);
            error = exception.ToString();
            return false;
        }
    }

    private IEnumerator LaunchSteps()
    {
        AddFrameworkManagers();
        yield return null;
        AddDataManagers();
        yield return null;
        for (var pauses = RunScriptSteps(); pauses.MoveNext();)
            yield return null;
        foreach (var load in BattleTableLoader.LoadActions())
        {
            load();
            yield return null;
        }
        InstanceManager.Lua.CallIfDefined("LaunchOk");
        screens.UpdateLoadingProgress(100, TipText("enter_game"));
        if (IsFirstLaunch)
            LogEvent("AnalysisTypeGameResEndLoading");
        Preferences.Set(HasLaunchedKey, HasLaunchedKey);
        yield return null;
        // The loading screen of the first scene raises the frame rate itself.
        Screen.BoostsFrameRate = false;
        Event.fireIn("onResourceInitFinish");
        Event.processInEvents();
    }

    /// <summary>
    /// Runs the launch steps of the scripts, several in a frame as long as they stay within <see cref="ScriptBudget"/>, and moves the
    /// progress bar.
    /// </summary>
    private IEnumerator RunScriptSteps()
    {
        using var countSteps = InstanceManager.Lua.GetLuaFunction("GetLaunchStepCount");
        using var doStep = InstanceManager.Lua.GetLuaFunction("DoLaunchStep");
        var count = doStep is null ? 0 : countSteps?.Invoke<int>() ?? 0;
        var spent = TimeSpan.Zero;
        for (var step = 1; step <= count; step++)
        {
            var start = Stopwatch.GetTimestamp();
            doStep!.Call(step);
            spent += Stopwatch.GetElapsedTime(start);
            if (spent <= ScriptBudget)
                continue;
            spent = TimeSpan.Zero;
            screens.UpdateLoadingProgress(step * ScriptsPercent / count, TipText("enter_game"));
            yield return null;
        }
    }

    private static void AddFrameworkManagers()
    {
        Facade.AddManager<ClientResPoolManager>(ManagerName.ClientResPool).InitResInfo();
        Facade.AddManager<LevelManager>(ManagerName.Level);
        Facade.AddManager<SoundManager>(ManagerName.Sound);
        Facade.AddManager<VideoManager>(ManagerName.Video);
        Facade.AddManager<TimerManager>(ManagerName.Timer);
        Facade.AddManager<ThreadManager>(ManagerName.Thread);
        Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        Facade.AddManager<ObjectLimitManager>(ManagerName.ObjectLimitPool);
        Facade.AddManager<GameManager>(ManagerName.Game);
        InstanceManager.Lua.InitStart();
        Facade.AddManager<AlarmClockManager>(ManagerName.AlarmClock);
        Facade.AddManager<DelegateDisposeManager>(ManagerName.DelegateDispose);
        Facade.AddManager<SlgObjectManager>(ManagerName.SlgObjManager);
    }

    private static void AddDataManagers()
    {
        Facade.AddManager<ConfigManager>(ManagerName.Config);
        Facade.AddManager<RoleDataManager>(ManagerName.RoleDataManager);
        Facade.AddManager<CopyDataManager>(ManagerName.CopyDataManager);
        Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        Facade.AddManager<WeaponDataManager>(ManagerName.WeaponDataManager);
        Facade.AddManager<GodsDataManager>(ManagerName.GodsDataManager);
        Facade.AddManager<EventDataManager>(ManagerName.EventDataManager);
    }
}
