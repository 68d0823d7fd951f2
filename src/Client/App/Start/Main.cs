using System.Text.Json;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// The first of the game's code that runs. It sits in the start scene beside the object "GameManager", sets up the process and
/// makes what all else stands on; then it looks for updates and launches the game.
/// </summary>
public sealed class Main : Component
{
    private const int ConnectionsPerServer = 50;

    protected override void OnCreate()
    {
        SetUpProcess();
        SetUpScreen();
        ResourceLoad.InitResourceLoad();
        InstalledFileVerifier.CheckAtStartup();
        ExUIPackage.ClearAllData();
        MakeManagers();
        TipCenter.Instance.InitTips();
        Start(Owner.Add<DownloadView>());
    }

    private static void Start(DownloadView driver)
    {
        try
        {
            InstanceManager.Url.OnInitUrl();
        }
        catch (JsonException exception)
        {
            driver.ShowStartupError(exception);
            return;
        }
        driver.StartGame();
    }

    private static void SetUpProcess()
    {
        HttpConnectionPool.Limit(ConnectionsPerServer);
        Log.Enabled = AppConst.DebugMode;
        Facade.AppGameManager?.Add<CrashReporter>();
        Log.Info($"Framework version is {AppConst.FrameworkVersion}");
    }

    private static void SetUpScreen()
    {
        Screen.PreventsSleep = true;
        Screen.FrameRate = AppConst.GameFrameRate;
        DevicePerformance.CheckMemoryPerformance();
        Screen.Quality = Preferences.GetInt(DevicePerformance.LoadLevel);
        Game.Current.Ui.SetDesignSize(1920f, 1080f);
    }

    private static void MakeManagers()
    {
        _ = Runloop.Instance();
        _ = InstanceManager.Loom;
        _ = InstanceManager.Lua;
        _ = InstanceManager.Url;
    }
}
