namespace ResManager;

/// <summary>
/// Finds changed resource files on the update servers and downloads them. Call <see cref="Clear"/>, then <see cref="CheckUpdateMode"/>, and
/// <see cref="StartUpdateRes"/> if the result is <see cref="UpdateMode.UpdateRes"/>.
/// </summary>
public partial class ResDownloader
{
    /// <summary>Version record of the server's update. Has default values until it has been received.</summary>
    private protected AppInfo remoteAppInfo = new() { updateNotice = "update" };

    private Action<UpdateMode, string?>? checkHandler;

    /// <summary>Version record of the resources that are installed now.</summary>
    private protected virtual AppInfo Installed => ResourceLoad.GetLocalAppInfo();

    private protected virtual string VersionFile => PathConst.APP_INFO_FILE_NAME;

    private protected virtual string ListFile => PathConst.ASSET_INFO_FILE_NAME;

    private protected virtual IEnumerable<string> Categories => AssetTotalInfo.Categories;

    /// <summary>
    /// Sets the callback for the result of a check. It runs on the main thread, with an error message if the check failed.
    /// </summary>
    public void SetCheckHandler(Action<UpdateMode, string?>? handler) => checkHandler = handler;

    public Action<UpdateMode, string?>? GetCheckHandler() => checkHandler;

    public AppInfo getRemoteAppInfo() => remoteAppInfo;

    public string GetUpdateNotice() => remoteAppInfo.updateNotice;

    /// <summary>Cancels the current update, if any, and resets the state.</summary>
    public void Clear()
    {
        DisposeThread();
        updates.Clear();
        deferredUpdates.Clear();
        downloadFails.Clear();
        saveFails.Clear();
        finished = 0;
        isComplete = false;
        IsUpdateRejected = false;
    }

    private bool SaveInstalled() => ResourceLoad.SaveLocalAppInfo(Installed, VersionFile);

    private protected void Report(UpdateMode mode, string? error = null) => checkHandler?.Invoke(mode, error);
}
