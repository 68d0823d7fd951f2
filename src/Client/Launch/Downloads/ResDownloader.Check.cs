using System.Text;
using Engine;
using GameHost;
using Vrk;

namespace ResManager;

public partial class ResDownloader
{
    /// <summary>The files to fetch.</summary>
    private readonly List<AssetInfo> updates = [];

    /// <summary>Changed files for players who have come further in the game.</summary>
    private readonly List<AssetInfo> deferredUpdates = [];

    /// <summary>All files that the server has, and all that are here.</summary>
    private AssetTotalInfo remote = new();
    private AssetTotalInfo local = new();

    private string baseUrl = "";
    private long receivedOfList;

    /// <summary>Where the asset list and the files are: the server that sent the version record.</summary>
    public string GetBaseUrl() => baseUrl;

    public long GetTotalUpdateSize() => updates.Sum(file => file.fileSize);

    /// <summary>Percent of the asset list that have arrived.</summary>
    public int GetCheckProgress() =>
        remoteAppInfo.assetFileSize > 0 ? (int)(receivedOfList * 100 / remoteAppInfo.assetFileSize) : 0;

    /// <summary>Something has changed, but nothing that this player needs yet.</summary>
    internal bool HasOnlyDeferredUpdates => updates.Count == 0 && deferredUpdates.Count > 0;

    /// <summary>The answer of the last check was good, but the update is not to be trusted: to ask again would not help.</summary>
    internal bool IsUpdateRejected { get; private set; }

    private protected bool IsCurrent => remoteAppInfo.assetTotalHash == Installed.assetTotalHash && !Installed.isUnfinished;

    /// <summary>Compares what is installed with what the update servers offer.</summary>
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

    /// <summary>Takes the answer with the version record.</summary>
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
            // The old time may be that of a clock that was ahead, and says nothing against a newer version.
            (Installed.appVersion, Installed.targetVersion, Installed.signedAt) = (remoteAppInfo.appVersion, "", remoteAppInfo.signedAt);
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

    /// <summary>Asks the first update server for the version record, and the second when that one fails.</summary>
    private protected void RequestVersion(string folder, Action<HTTPResponse> completed)
    {
        receivedOfList = 0;
        new HTTPRequest(InstanceManager.Url.CreateUpdateRequest(folder + VersionFile), completed).Start();
    }

    /// <summary>Gives null, or what is wrong with the answer.</summary>
    private protected string? ReadVersion(HTTPResponse response) => Failure(response, text =>
    {
        remoteAppInfo = RecordJsonSerializer.Read<AppInfo>(text);
        baseUrl = response.Url.Split(VersionFile)[0];
    });

    /// <summary>Asks for the asset list, but not for that of just anybody.</summary>
    private protected void CheckUpdateItems()
    {
        if (RejectIfUntrusted())
            return;
        var isZip = remoteAppInfo.assetFileIsZip;
        var question = new HttpData(baseUrl + ListFile + (isZip ? ZipEnding : "")) { retryCount = 1, HasMinTransferRate = true };
        var request = new HTTPRequest(question, ParseCheckUpdateItems) { isZip = isZip, Hash = remoteAppInfo.assetTotalHash };
        request.SetDownloadEvent(bytes => receivedOfList = bytes);
        request.Start();
    }

    /// <summary>Takes the answer with the asset list.</summary>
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
        remote = RecordJsonSerializer.Read<AssetTotalInfo>(text);
        local = AssetBundleManager.GetLocalAssetInfo(ListFile);
        foreach (var category in Categories)
            Compare(local.ListFor(category), remote.ListFor(category));
        // Before the first file comes: from here on nothing older is taken, and the old record no longer says what is here.
        UpdateSignatureVerifier.RecordAccepted(remoteAppInfo, VersionFile);
        (Installed.signedAt, Installed.isUnfinished) = (remoteAppInfo.signedAt, true);
        if (!SaveInstalled())
            throw new IOException($"{VersionFile} could not be written.");
    }

    /// <summary>Reports why the update is not to be trusted; false when it is.</summary>
    private bool RejectIfUntrusted()
    {
        if (FindRejectionReason() is not { } doubt)
            return false;
        IsUpdateRejected = true;
        Report(UpdateMode.None, doubt);
        return true;
    }

    private string? FindRejectionReason() => UpdateSignatureVerifier.FindRejectionReason(remoteAppInfo, VersionFile, Installed, baseUrl);

    /// <summary>Notes what has to be fetched, and forgets what the server no longer has.</summary>
    private void Compare(List<AssetInfo> here, List<AssetInfo> there)
    {
        var offered = there.Select(file => file.bundleName).ToHashSet();
        here.RemoveAll(file => !offered.Contains(file.bundleName));
        var hashes = new Dictionary<string, string>();
        foreach (var file in here)
            hashes[file.bundleName] = file.hash;
        foreach (var file in there.Where(file => hashes.GetValueOrDefault(file.bundleName) != file.hash))
        {
            _ = PathOf(file.bundleName);
            (file.level > Installed.curLevel ? deferredUpdates : updates).Add(file);
        }
    }

    /// <summary>Reads an answer; gives the text for the player when it is none, or makes no sense.</summary>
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
