using System.Text;
using Engine;
using GameHost;
using Vrk;

namespace ResManager;

public partial class ResDownloader
{
    /// <summary>Files of the server's update that are new or have changed, and that the player needs now. These are downloaded.</summary>
    private readonly List<AssetInfo> updates = [];

    /// <summary>
    /// Files of the server's update that are new or have changed, but that the player needs only at a higher level. These are not
    /// downloaded yet.
    /// </summary>
    private readonly List<AssetInfo> deferredUpdates = [];

    /// <summary>List of all files of the server's update, after it has been received.</summary>
    private AssetTotalInfo serverAssets = new();

    /// <summary>List of the installed files. Each downloaded file is entered here.</summary>
    private AssetTotalInfo installedAssets = new();

    private string baseUrl = "";
    private long receivedOfList;

    /// <summary>Base URL of the asset list and the files, on the server that sent the version record.</summary>
    public string GetBaseUrl() => baseUrl;

    public long GetTotalUpdateSize() => updates.Sum(file => file.fileSize);

    /// <summary>Percentage of the asset list that has been received.</summary>
    public int GetCheckProgress() =>
        remoteAppInfo.assetFileSize > 0 ? (int)(receivedOfList * 100 / remoteAppInfo.assetFileSize) : 0;

    /// <summary>True if the update has new or changed files, but the player needs all of them only at a higher level.</summary>
    internal bool HasOnlyDeferredUpdates => updates.Count == 0 && deferredUpdates.Count > 0;

    /// <summary>
    /// True if the last check has found an update that is not trusted, for example because its signature is wrong. Checking again would
    /// give the same result.
    /// </summary>
    internal bool IsUpdateRejected { get; private set; }

    private protected bool IsCurrent => remoteAppInfo.assetTotalHash == Installed.assetTotalHash && !Installed.isUnfinished;

    /// <summary>Compares the installed version with the one on the update servers.</summary>
    public void CheckUpdateMode()
    {
        if (!AppConst.UpdateMode)
        {
            Report(UpdateMode.None);
            return;
        }
        var address = InstanceManager.Url.GetUpdateUrl(bSecondUrl: false) + VersionFile;
        SDKCenter.GetGameAnalysis().WriteEvent("AnalysisTypeGameResCompareBegin", "AnalysisParamResCompareUrl", address);
        Log.Info("appinfo请求地址updateUrl=" + address);
        RequestVersion("", ParseCheckUpdateMode);
    }

    /// <summary>Handles the response with the version record.</summary>
    public virtual void ParseCheckUpdateMode(HTTPResponse response)
    {
        if (ReadVersion(response) is { } error)
        {
            Report(UpdateMode.None, error);
            return;
        }
        Log.Info($"本地appinfo版本号={Installed.appVersion},hash={Installed.assetTotalHash}");
        Log.Info($"服务端appinfo版本号={remoteAppInfo.appVersion},hash={remoteAppInfo.assetTotalHash}");
        if (Installed.targetVersion.Length > 0 && remoteAppInfo.appVersion == Installed.targetVersion && FindRejectionReason() is null)
        {
            // The old signing time may come from a clock that was ahead, and must not block a newer version.
            Installed.appVersion = remoteAppInfo.appVersion;
            Installed.targetVersion = "";
            Installed.signedAt = remoteAppInfo.signedAt;
            SaveInstalled();
        }
        if (remoteAppInfo.appVersion != Installed.appVersion || InstanceManager.Url.GetIsShowUpdateView("need_forceupdate"))
        {
            if (!RejectIfUntrusted())
                Report(UpdateMode.UpdateApp);
        }
        else if (IsCurrent)
            Report(UpdateMode.None);
        else
            CheckUpdateItems();
    }

    /// <summary>
    /// Requests the version record of the server's update from the first update server, or from the second one if the first fails.
    /// </summary>
    private protected void RequestVersion(string folder, Action<HTTPResponse> completed)
    {
        receivedOfList = 0;
        new HTTPRequest(InstanceManager.Url.CreateUpdateRequest(folder + VersionFile), completed).Start();
    }

    /// <summary>
    /// Reads the version record of the server's update from a response, and keeps the URL of the server that sent it for the next requests.
    /// Returns the error's message, or null on success.
    /// </summary>
    private protected string? ReadVersion(HTTPResponse response) => Failure(response, text =>
    {
        remoteAppInfo = RecordJsonSerializer.Read<AppInfo>(text);
        baseUrl = response.Url.Split(VersionFile)[0];
    });

    /// <summary>Requests the asset list, unless the update is not trusted.</summary>
    private protected void CheckUpdateItems()
    {
        if (RejectIfUntrusted())
            return;
        var isZip = remoteAppInfo.assetFileIsZip;
        var requestData = new HttpData(baseUrl + ListFile + (isZip ? ZipEnding : "")) { retryCount = 1, HasMinTransferRate = true };
        var request = new HTTPRequest(requestData, ParseCheckUpdateItems) { isZip = isZip, Hash = remoteAppInfo.assetTotalHash };
        request.SetDownloadEvent(bytes => receivedOfList = bytes);
        request.Start();
    }

    /// <summary>Handles the response with the asset list.</summary>
    public void ParseCheckUpdateItems(HTTPResponse response)
    {
        if (Failure(response, ApplyList) is { } error)
            Report(UpdateMode.None, error);
        else
            OnListRead();
    }

    private protected virtual void OnListRead() => Report(UpdateMode.UpdateRes);

    private void ApplyList(string text)
    {
        if (AssetInfo.HashOf(Encoding.UTF8.GetBytes(text)) != remoteAppInfo.assetTotalHash)
            throw new InvalidDataException("The asset list is not the one that belongs to this version.");
        serverAssets = RecordJsonSerializer.Read<AssetTotalInfo>(text);
        installedAssets = AssetBundleManager.GetLocalAssetInfo(ListFile);
        foreach (var category in Categories)
            Compare(installedAssets.ListFor(category), serverAssets.ListFor(category));
        // Before the first download: from now on older updates are rejected, and the old record no longer describes the installed files.
        UpdateSignatureVerifier.RecordAccepted(remoteAppInfo, VersionFile);
        (Installed.signedAt, Installed.isUnfinished) = (remoteAppInfo.signedAt, true);
        if (!SaveInstalled())
            throw new IOException($"{VersionFile} could not be written.");
    }

    /// <summary>
    /// Rejects the update if it is not trusted, and reports the reason as the result of the check. Returns true if it was rejected.
    /// </summary>
    private bool RejectIfUntrusted()
    {
        if (FindRejectionReason() is not { } reason)
            return false;
        IsUpdateRejected = true;
        Report(UpdateMode.None, reason);
        return true;
    }

    private string? FindRejectionReason() => UpdateSignatureVerifier.FindRejectionReason(remoteAppInfo, VersionFile, Installed, baseUrl);

    /// <summary>
    /// Compares the installed files with those of the server. Adds new and changed files to the ones to download, and removes files that
    /// the server no longer has from the installed list. Throws if a new file would be outside the update folder.
    /// </summary>
    private void Compare(List<AssetInfo> installedFiles, List<AssetInfo> serverFiles)
    {
        var offered = serverFiles.Select(file => file.bundleName).ToHashSet();
        installedFiles.RemoveAll(file => !offered.Contains(file.bundleName));
        var hashes = new Dictionary<string, string>();
        foreach (var file in installedFiles)
            hashes[file.bundleName] = file.hash;
        foreach (var file in serverFiles.Where(file => hashes.GetValueOrDefault(file.bundleName) != file.hash))
        {
            _ = PathOf(file.bundleName);
            (file.level > Installed.curLevel ? deferredUpdates : updates).Add(file);
        }
    }

    /// <summary>Reads a response. Returns null, or the error message for the player.</summary>
    private static string? Failure(HTTPResponse response, Action<string> read)
    {
        if (response.Error is { } error)
            return error;
        try
        {
            read(response.GetResponseText());
            return null;
        }
        catch (Exception exception)
        {
            return exception.Message;
        }
    }
}
