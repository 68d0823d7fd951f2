using System.Diagnostics;
using System.Globalization;
using System.IO.Compression;
using ContentBuilder;
using Engine;
using GameHost;
using LocalServer;
using ResManager;

namespace Bench;

/// <summary>How long players wait for the game, and what the updater costs. Runs in the project's folder.</summary>
internal static class LaunchSuite
{
    /// <summary>The argument with which this program is one start of the game.</summary>
    public const string OneStart = "one-start";

    private const string Content = "build/content";
    private const int Starts = 6;
    private const float Patience = 60f;
    private const int Files = 20_000;
    private const int Finished = 200;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            HomeScreen(folder);
            ListRewrite(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Starts the game as ./play does, and prints after how many seconds the home screen stands.</summary>
    public static void Start(string data, string server)
    {
        Desktop.WarmStart.Begin(data);
        (GameFolders.Package, GameFolders.Data, AppConst.AccountServer) = (Path.GetFullPath(Content + "/game.zip"), data, server);
        using var window = new Desktop.Window("War game");
        using var game = new Game();
        Preferences.Open(data + "/preferences.json");
        InstalledGame.PassFirstStart();
        game.Scenes.Load(0);
        window.Attach(game);
        while (!game.Ui.Children.Any(screen => screen.Name == "Home") && Time.RealNow < Patience)
            window.Frame(game);
        if (Time.RealNow >= Patience)
            throw new TimeoutException("The home screen has not come.");
        Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>From the start of the process to the home screen. The first start, which unpacks and updates, does not count.</summary>
    private static void HomeScreen(string folder)
    {
        ContentBuild.RunWithUpdate("content", Content);
        using var servers = new Servers(Content + "/update/pkg", folder + "/players");
        var seconds = Enumerable.Range(0, Starts).Select(_ => StartOnce(folder + "/data", servers.AccountUrl)).Skip(1).Order().ToArray();
        Measure.Print("home_screen_s", seconds[seconds.Length / 2], "s");
    }

    private static double StartOnce(string data, string server)
    {
        string[] command = [Environment.ProcessPath!, OneStart, data, server];
        if (Environment.GetEnvironmentVariable("DISPLAY") is null)
            command = ["xvfb-run", "-a", "-s", "-screen 0 1280x720x24", .. command];
        using var game = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true })!;
        return double.Parse(game.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1], CultureInfo.InvariantCulture);
    }

    /// <summary>What one file that has arrived costs while the list of all files is long, its share of writing the list included.</summary>
    private static void ListRewrite(string folder)
    {
        var names = Enumerable.Range(0, Files).Select(i => $"other/pictures/{i}.png").ToArray();
        var list = new AssetTotalInfo { allOtherAsset = [.. names.Select(name => new AssetInfo { bundleName = name, fileSize = 1 })] };
        var bytes = RecordJson.WriteUtf8(list);
        var version = new AppInfo { assetTotalHash = AssetInfo.HashOf(bytes) };
        Directory.CreateDirectory(folder + "/offered");
        File.WriteAllBytes(folder + "/offered/assetinfo.json", bytes);
        File.WriteAllBytes(folder + "/offered/appinfo.json", RecordJson.WriteUtf8(version));

        (GameFolders.Package, GameFolders.Data) = (folder + "/empty.zip", folder + "/empty");
        ZipFile.Open(GameFolders.Package, ZipArchiveMode.Create).Dispose();
        using var servers = new Servers(folder + "/offered", folder);
        using var game = new Game();
        _ = new SceneObject("GameManager");
        ResourceLoad.InitResourceLoad();
        list.allOtherAsset.ForEach(file => file.hash = "older");
        ResourceLoad.SaveJson(list, $"{ResourceLoad.GetUpdateResPath()}/{PathConst.ASSET_INFO_FILE_NAME}");
        InstanceManager.Url.ParseServerJson(new() { ["updateUrl"] = servers.AccountUrl + "update/" });
        var down = new ResDownloader();
        string? outcome = null;
        down.SetCheckHandler((mode, error) => outcome = $"{mode} {error}");
        down.CheckUpdateMode();
        for (; outcome is null; Thread.Sleep(1))
            game.Frame(0.001);
        if (down.GetTotalUpdateSize() == 0)
            throw new InvalidOperationException(outcome);
        var next = 0;
        Measure.Print("list_rewrite_ms", Measure.Median(5, () =>
        {
            // Long enough for the list to be written again.
            Thread.Sleep(1000);
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < Finished; i++)
                down.SetDownloadResult(names[next++], success: true, "");
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / Finished;
        }), "ms");
    }
}
