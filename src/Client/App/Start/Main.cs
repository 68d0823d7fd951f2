using System.Text.Json;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Entry point of the game's code, on an object of the start scene. Sets up the process and the managers that everything else depends on,
/// then checks for updates and launches the game.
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
        CreateManagers();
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
        HttpConnectionPool.LimitConnections(ConnectionsPerServer);
        Log.Enabled = AppConst.DebugMode;
        Facade.AppGameManager?.Add<UnexpectedErrorReporter>();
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

    private static void CreateManagers()
    {
        _ = Runloop.Instance();
        _ = InstanceManager.Loom;
        _ = InstanceManager.Lua;
        _ = InstanceManager.Url;
    }
}
