using System.Collections;
using System.Diagnostics;
using Engine;
using Zaro;

namespace GameHost;

public sealed partial class DownloadView
{
    /// <summary>A preference that is set once the game has come up on this device.</summary>
    private const string HasLaunched = "FirstLoadingRes";

    /// <summary>How far the bar goes while the scripts start.</summary>
    private const int ScriptsPercent = 95;

    /// <summary>How long the scripts may work in one frame while they start.</summary>
    private static readonly TimeSpan ScriptBudget = TimeSpan.FromSeconds(0.03);

    private static bool IsFirstLaunch => Preferences.GetText(HasLaunched).Length == 0;

    /// <summary>Brings the game up piece by piece and then leaves it to the scripts. A piece that fails ends the launch.</summary>
    private IEnumerator LaunchGame()
    {
        if (IsFirstLaunch)
            Note("AnalysisTypeGameResStartLoading");
        var spent = TimeSpan.Zero;
        foreach (var (step, percent) in LaunchSteps())
        {
            var start = Stopwatch.GetTimestamp();
            if (!Succeeds(step))
                yield break;
            spent += Stopwatch.GetElapsedTime(start);
            if (percent is not null && spent < ScriptBudget)
                continue;
            spent = TimeSpan.Zero;
            if (percent is { } reached)
                screens.UpdateLoadingProgress(reached, Tip("enter_game"));
            yield return Wait.EndOfFrame;
        }
        InstanceManager.Lua.Tell("LaunchOk");
        screens.UpdateLoadingProgress(100, Tip("enter_game"));
        if (IsFirstLaunch)
            Note("AnalysisTypeGameResEndLoading");
        Preferences.Set(HasLaunched, HasLaunched);
        yield return Wait.EndOfFrame;
        Event.fireIn("onResourceInitFinish");
        Event.processInEvents();
    }

    /// <summary>Every step has a frame of its own but those with a percentage, which are the scripts' and share frames.</summary>
    private static IEnumerable<(Action Step, int? Percent)> LaunchSteps()
    {
        yield return (AddFrameworkManagers, null);
        yield return (AddDataManagers, null);

        using var countSteps = InstanceManager.Lua.GetLuaFunction("GetLaunchStepCount");
        using var doStep = InstanceManager.Lua.GetLuaFunction("DoLaunchStep");
        var count = doStep is null ? 0 : countSteps?.Ask<int>() ?? 0;
        for (var i = 1; i <= count; i++)
        {
            var number = i;
            yield return (() => doStep!.Call(number), number * ScriptsPercent / count);
        }

        foreach (var load in BattleCatalogues.Loads())
            yield return (load, null);
    }

    private static void AddFrameworkManagers()
    {
        Facade.AddManager<ClientResPoolManager>(ManagerName.ClientResPool).InitResInfo();
        Facade.AddManager<LevelManager>(ManagerName.Level);
        Facade.AddManager<SoundManager>(ManagerName.Sound);
        Facade.AddManager<TimerManager>(ManagerName.Timer);
        Facade.AddManager<ThreadManager>(ManagerName.Thread);
        Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        Facade.AddManager<ObjectLimitManager>(ManagerName.ObjectLimitPool);
        // Starts the scripts.
        Facade.AddManager<GameManager>(ManagerName.Game);
        Facade.AddManager<AlarmClockManager>(ManagerName.AlarmClock);
        Facade.AddManager<DelegateDisposeManager>(ManagerName.DelegateDispose);
    }

    private static void AddDataManagers()
    {
        Facade.AddManager<ConfigManager>(ManagerName.Config);
        Facade.AddManager<RoleDataManager>(ManagerName.RoleDataManager);
        Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        Facade.AddManager<WeaponDataManager>(ManagerName.WeaponDataManager);
        Facade.AddManager<GodsDataManager>(ManagerName.GodsDataManager);
        Facade.AddManager<EventDataManager>(ManagerName.EventDataManager);
    }

    private bool Succeeds(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception failure)
        {
            Log.Failure("the launch of the game", failure);
            screens.ShowErrorWnd(failure.Message);
            return false;
        }
    }
}
