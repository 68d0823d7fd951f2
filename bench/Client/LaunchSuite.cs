/*
 * Measures what the updater spends on each finished file when its list names 20,000 of them. A
 * local server offers one version, while the update folder holds a list of the same files with
 * other hashes, so that the check finds something to update. After that, the timed part only
 * reports downloads as successful through SetDownloadResult.
 */
using System.Diagnostics;
using System.IO.Compression;
using Engine;
using GameHost;
using LocalServer;
using ResManager;

namespace Bench;

/// <summary>Cost of the updater.</summary>
internal static class LaunchSuite
{
    private const int Files = 20_000;
    private const int Finished = 200;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            MeasureListRewrite(folder);
        }
        finally
        {
            // The server and the game that use this folder are already disposed of here, even
            // after an exception, because MeasureListRewrite owns them.
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Cost of each downloaded file while the list of all files is long, including its share of rewriting that list.</summary>
    private static void MeasureListRewrite(string folder)
    {
        var names = Enumerable.Range(0, Files).Select(i => $"other/pictures/{i}.png").ToArray();
        var list = new AssetTotalInfo { allOtherAsset = [.. names.Select(name => new AssetInfo { bundleName = name, fileSize = 1 })] };
        // The same bytes are hashed for appinfo.json and written as assetinfo.json. They must be
        // made before the hashes in the list change below, or both lists would be equal.
        var bytes = RecordJsonSerializer.WriteUtf8(list);
        var version = new AppInfo { assetTotalHash = AssetInfo.HashOf(bytes) };
        Directory.CreateDirectory(folder + "/offered");
        File.WriteAllBytes(folder + "/offered/assetinfo.json", bytes);
        File.WriteAllBytes(folder + "/offered/appinfo.json", RecordJsonSerializer.WriteUtf8(version));

        (GameFolders.Package, GameFolders.Data) = (folder + "/empty.zip", folder + "/empty");
        ZipFile.Open(GameFolders.Package, ZipArchiveMode.Create).Dispose();
        using var host = new LocalServerHost(folder + "/offered", folder);
        using var game = new Game();
        _ = new SceneObject("GameManager");
        ResourceLoad.InitResourceLoad();
        list.allOtherAsset.ForEach(file => file.hash = "older");
        ResourceLoad.SaveJson(list, $"{ResourceLoad.GetUpdateResPath()}/{PathConst.ASSET_INFO_FILE_NAME}");
        InstanceManager.Url.ParseServerJson(new() { ["updateUrl"] = host.AccountUrl + "update/" });
        var down = new ResDownloader();
        string? outcome = null;
        down.SetCheckHandler((mode, error) => outcome = $"{mode} {error}");
        down.CheckUpdateMode();
        for (; outcome is null; Thread.Sleep(1))
            game.Frame(0.001);
        // Without an update there would be nothing to measure, so the outcome of the check becomes
        // the error's message.
        if (down.GetTotalUpdateSize() == 0)
            throw new InvalidOperationException(outcome);
        // Runs on through all rounds, so that no file is reported twice.
        var next = 0;
        Measure.Print("list_rewrite_ms", Measure.Median(5, () =>
        {
            // Waits until the list is due to be written again.
            Thread.Sleep(1000);
            // Starts after the wait, which is therefore not counted.
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < Finished; i++)
                down.SetDownloadResult(names[next++], success: true, "");
            // Spreads a rewrite over the round: one of 100 ms would add 0.5 ms to each of the 200
            // files.
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / Finished;
        }), "ms");
    }
}
