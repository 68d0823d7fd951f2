using Engine;
using GameHost;
using Vrk;

namespace ResManager;

public partial class ResDownloader
{
    private const string ZipEnding = ".zip";
    private const int ConnectionsPerServer = 32;

    /// <summary>
    /// Minimum time between two writes of the asset list during a download, in milliseconds. If the game is closed in between, the few
    /// files that the list lacks are downloaded again.
    /// </summary>
    private const int SaveInterval = 500;

    private readonly Lock resultLock = new();
    private readonly List<string> downloadFails = [];
    private readonly List<string> saveFails = [];
    private CancellationTokenSource stop = new();
    private volatile int finished;
    private bool isComplete;
    private long savedAt;

    /// <summary>Percentage of the files that have been processed.</summary>
    public int GetProgress() => updates.Count == 0 ? 0 : finished * 100 / updates.Count;

    public bool IsDownloadError() => downloadFails.Count + saveFails.Count > 0;

    public List<string> GetDownloadError() => downloadFails;

    public List<string> GetSaveError() => saveFails;

    /// <summary>True if at least one file has been downloaded and has replaced the installed one.</summary>
    internal bool HasInstalledFiles => finished > downloadFails.Count;

    /// <summary>True when all files have been processed and the downloaded ones are in use.</summary>
    internal bool IsDownloadComplete() => isComplete || updates.Count == 0;

    /// <summary>Downloads the changed files with up to seven parallel connections.</summary>
    public void StartUpdateRes()
    {
        SDKCenter.GetGameAnalysis().WriteEvent("AnalysisTypeGameResDownloadBegin", "AnalysisParamResDownloadUrl", baseUrl);
        ResourceLoad.MakePath();
        HttpConnectionPool.LimitConnections(ConnectionsPerServer);
        if (updates.Count == 0)
        {
            SaveList();
            WriteToLocal();
            return;
        }
        stop = new CancellationTokenSource();
        var threads = SplitForThreads(updates).Select(files => new DownloadThread(this, baseUrl, files, stop.Token));
        _ = FinishDownload(Task.WhenAll(threads.Select(thread => Task.Run(thread.Run))), InstanceManager.Loom, stop.Token);
    }

    /// <summary>Saves a downloaded file if its hash matches the asset list. Thread-safe.</summary>
    public bool SaveAssetBundleFile(byte[] bytes, string name)
    {
        try
        {
            var (isZip, hash) = (name.EndsWith(ZipEnding), serverAssets.Find(WithoutZip(name))?.hash ?? "");
            if (!isZip && AssetInfo.HashOf(bytes) != hash)
                throw new InvalidDataException($"{name} does not match its hash in the asset list.");
            ResourceLoad.SaveFile(isZip ? ZipUtility.Unpack(bytes, hash) : bytes, PathOf(WithoutZip(name)));
            return true;
        }
        catch (Exception exception)
        {
            Log.Warning("save file fail  message : " + exception.Message);
            return false;
        }
    }

    /// <summary>Records the result of a download, and adds a saved file to the asset list. Thread-safe.</summary>
    public void SetDownloadResult(string name, bool success, string error)
    {
        lock (resultLock)
        {
            if (success)
                AddToLocalList(WithoutZip(name));
            else
                Fail(downloadFails, error);
            finished++;
        }
    }

    /// <summary>
    /// Records whether a file could be downloaded; an empty <paramref name="error"/> means success. Ignored if the download was cancelled
    /// in the meantime.
    /// </summary>
    internal void ReportResult(string name, string error, CancellationToken stopped)
    {
        lock (resultLock)
            if (!stopped.IsCancellationRequested)
                SetDownloadResult(name, error.Length == 0, error);
    }

    /// <summary>Cancels the downloads. Their results are ignored from now on.</summary>
    public void DisposeThread() => stop.Cancel();

    /// <summary>Divides the files into about four groups, which are downloaded in parallel.</summary>
    internal static IEnumerable<AssetInfo[]> SplitForThreads(IReadOnlyCollection<AssetInfo> files) =>
        files.Chunk(Math.Max(1, files.Count / 4));

    /// <summary>Marks the new version as installed, unless files were deferred: the next check must find them.</summary>
    public virtual void WriteToLocal()
    {
        if (deferredUpdates.Count == 0)
            SaveVersion();
    }

    private protected void SaveVersion()
    {
        if (IsDownloadError() || finished < updates.Count || IsCurrent)
            return;
        var installed = Installed;
        (installed.appVersion, installed.assetTotalHash) = (remoteAppInfo.appVersion, remoteAppInfo.assetTotalHash);
        installed.isUnfinished = false;
        if (!SaveInstalled())
            saveFails.Add($"{VersionFile} could not be written.");
    }

    private async Task FinishDownload(Task fetching, LoomManager loom, CancellationToken stopped)
    {
        await fetching;
        lock (resultLock)
            if (!stopped.IsCancellationRequested)
                SaveList();
        loom.QueueOnMainThread(() =>
        {
            if (stopped.IsCancellationRequested)
                return;
            WriteToLocal();
            isComplete = true;
        });
    }

    private void AddToLocalList(string name)
    {
        try
        {
            if (!Categories.Any(name.StartsWith))
                throw new InvalidDataException($"{name} is not in a resource folder.");
            var list = installedAssets.ListFor(name);
            var file = serverAssets.Find(name) ?? throw new InvalidDataException($"{name} is not in the asset list.");
            var slot = list.FindIndex(known => known.bundleName == name);
            if (slot < 0)
                list.Add(file);
            else
                list[slot] = file;
        }
        catch (Exception exception)
        {
            Fail(saveFails, $"record error {exception}, save file is error : {name}");
        }
        if (Environment.TickCount64 - savedAt >= SaveInterval)
            SaveList();
    }

    private void SaveList()
    {
        try
        {
            ResourceLoad.SaveJson(installedAssets, PathOf(ListFile));
        }
        catch (Exception exception)
        {
            Fail(saveFails, $"record error {exception}, save file is error : {ListFile}");
        }
        savedAt = Environment.TickCount64;
    }

    private static void Fail(List<string> fails, string error)
    {
        Log.Warning(error);
        fails.Add(error);
    }

    private static string WithoutZip(string name) => name.EndsWith(ZipEnding) ? name[..^ZipEnding.Length] : name;

    private static string PathOf(string name) => SafePathResolver.Join(ResourceLoad.GetUpdateResPath(), name)
        ?? throw new InvalidDataException($"The asset list names \"{name}\", which is outside the update folder.");
}
