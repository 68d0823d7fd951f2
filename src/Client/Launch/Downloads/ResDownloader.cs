namespace ResManager;

/// <summary>
/// Finds out which resource files have changed on the update servers, and fetches them. Use: <see cref="Clear"/>,
/// <see cref="CheckUpdateMode"/> and, if its answer says so, <see cref="StartUpdateRes"/>.
/// </summary>
public partial class ResDownloader
{
    /// <summary>The server's version record, as soon as it has come.</summary>
    private protected AppInfo remoteAppInfo = new() { updateNotice = "update" };

    private Action<UpdateMode, string?>? checkHandler;

    /// <summary>The version record of what is installed.</summary>
    private protected virtual AppInfo Installed => ResourceLoad.GetLocalAppInfo();

    private protected virtual string VersionFile => PathConst.APP_INFO_FILE_NAME;

    private protected virtual string ListFile => PathConst.ASSET_INFO_FILE_NAME;

    private protected virtual IEnumerable<string> Categories => AssetTotalInfo.Categories;

    /// <summary>Gets the outcome of a check, on the main thread, with a text if it failed.</summary>
    public void SetCheckHandler(Action<UpdateMode, string?>? handler) => checkHandler = handler;

    public Action<UpdateMode, string?>? GetCheckHandler() => checkHandler;

    public AppInfo getRemoteAppInfo() => remoteAppInfo;

    public string GetUpdateNotice() => remoteAppInfo.updateNotice;

    /// <summary>Forgets the last update, and ends it if it is still under way.</summary>
    public void Clear()
    {
        DisposeThread();
        updates.Clear();
        deferredUpdates.Clear();
        downloadFails.Clear();
        saveFails.Clear();
        (finished, isComplete, IsUpdateRejected) = (0, false, false);
    }

    private bool SaveInstalled() => ResourceLoad.SaveLocalAppInfo(Installed, VersionFile);

    private protected void Report(UpdateMode mode, string? error = null) => checkHandler?.Invoke(mode, error);
}
