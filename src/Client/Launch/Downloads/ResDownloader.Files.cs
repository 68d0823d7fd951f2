using Engine;
using GameHost;
using Vrk;

namespace ResManager;

public partial class ResDownloader
{
    private const string ZipEnding = ".zip";
    private const int ConnectionsPerServer = 32;

    /// <summary>
    /// Milliseconds after which the asset list is written again while files arrive. If the game is ended in between, the few
    /// files that are not in it yet are fetched once more.
    /// </summary>
    private const int SaveInterval = 500;

    private readonly Lock merging = new();
    private readonly List<string> downloadFails = [];
    private readonly List<string> saveFails = [];
    private CancellationTokenSource stop = new();
    private volatile int finished;
    private bool isComplete;
    private long savedAt;

    /// <summary>Percent of the files that have been dealt with.</summary>
    public int GetProgress() => updates.Count == 0 ? 0 : finished * 100 / updates.Count;

    public bool IsDownloadError() => downloadFails.Count + saveFails.Count > 0;

    public List<string> GetDownloadError() => downloadFails;

    public List<string> GetSaveError() => saveFails;

    /// <summary>Every file has been dealt with, and what was fetched is in use.</summary>
    internal bool IsDownloadComplete() => isComplete || updates.Count == 0;

    /// <summary>Fetches the changed files on up to seven threads.</summary>
    public void StartUpdateRes()
    {
        SDKCenter.GetGameAnalysis().WriteEvent("AnalysisTypeGameResDownloadBegin", "AnalysisParamResDownloadUrl", baseUrl);
        ResourceLoad.MakePath();
        HttpConnectionPool.Limit(ConnectionsPerServer);
        if (updates.Count == 0)
        {
            SaveList();
            WriteToLocal();
            return;
        }
        stop = new CancellationTokenSource();
        var threads = SplitForThreads(updates).Select(files => new DownloadThread(this, baseUrl, files, stop.Token));
        _ = End(Task.WhenAll(threads.Select(thread => Task.Run(thread.Run))), InstanceManager.Loom, stop.Token);
    }

    /// <summary>Puts a fetched file into its place if it is the one that the asset list names. On any thread.</summary>
    public bool SaveAssetBundleFile(byte[] bytes, string name)
    {
        try
        {
            var (isZip, hash) = (name.EndsWith(ZipEnding), remote.Find(WithoutZip(name))?.hash ?? "");
            if (!isZip && AssetInfo.HashOf(bytes) != hash)
                throw new InvalidDataException($"{name} is not the file that the asset list names.");
            ResourceLoad.SaveFile(isZip ? ZipUtility.Unpack(bytes, hash) : bytes, PathOf(WithoutZip(name)));
            return true;
        }
        catch (Exception exception)
        {
            Log.Warning("save file fail  message : " + exception.Message);
            return false;
        }
    }

    /// <summary>Notes how the fetch of a file has ended, and takes a new one into the asset list. On any thread.</summary>
    public void SetDownloadResult(string name, bool success, string error)
    {
        lock (merging)
        {
            if (success)
                Merge(WithoutZip(name));
            else
                Fail(downloadFails, error);
            finished++;
        }
    }

    /// <summary>As <see cref="SetDownloadResult"/>, for a thread, which may have been stopped meanwhile.</summary>
    internal void ReportResult(string name, string error, CancellationToken stopped)
    {
        lock (merging)
            if (!stopped.IsCancellationRequested)
                SetDownloadResult(name, error.Length == 0, error);
    }

    /// <summary>Stops the threads; none of them reports anything from now on.</summary>
    public void DisposeThread() => stop.Cancel();

    /// <summary>What each thread has to fetch.</summary>
    internal static IEnumerable<AssetInfo[]> SplitForThreads(IReadOnlyCollection<AssetInfo> files) =>
        files.Chunk(Math.Max(1, files.Count / 4));

    /// <summary>Lets the new resources count as installed, but not while a file is missing: the next check has to ask for it.</summary>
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

    private async Task End(Task fetching, LoomManager loom, CancellationToken stopped)
    {
        await fetching;
        lock (merging)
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

    private void Merge(string name)
    {
        try
        {
            if (!Categories.Any(name.StartsWith))
                throw new InvalidDataException("It is in no folder of these resources.");
            var list = local.ListFor(name);
            var file = remote.Find(name) ?? throw new InvalidDataException("The asset list does not name it.");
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
            ResourceLoad.SaveJson(local, PathOf(ListFile));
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

    private static string PathOf(string name) => SafePath.Join(ResourceLoad.GetUpdateResPath(), name)
        ?? throw new InvalidDataException($"The asset list names \"{name}\", which is outside the update folder.");
}
