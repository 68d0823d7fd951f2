using GameHost;
using Lua;

namespace ResManager;

/// <summary>
/// Downloads the resources of another language for scripts. Call <see cref="CheckLanguageUpdate"/>, then
/// <see cref="startDownloadLanguageRes"/>, and poll the progress.
/// </summary>
public sealed class LangResDownloader : ResDownloader
{
    private string filePrefix = "";
    private AppInfo? installed;
    private LuaFunction? checkUpdateCallBackFunc;
    private LuaFunction? downLoadEndCallBackFunc;

    private protected override AppInfo Installed => installed ??= ResourceLoad.GetLanguageInfo(VersionFile);

    private protected override string VersionFile => $"{filePrefix}_{PathConst.LANG_INFO_FILE_NAME}";

    private protected override string ListFile => $"{filePrefix}_{PathConst.LANG_ASSET_INFO_FILE_NAME}";

    private protected override IEnumerable<string> Categories => ["res/", "db/", "lua/"];

    private bool IsNew => Installed.appVersion == new AppInfo().appVersion;

    /// <summary>Adds the files of the current language to the asset catalogue.</summary>
    public static void checkAddLansAbFile()
    {
        if (AppConst.UseAssetBundle)
            AssetBundleManager.CheckAddNowLanAbFileItem();
    }

    /// <summary>Whether the language is part of the installed package.</summary>
    public bool CheckLanguageIsBase(LanguageType language) => ResourceLoad.GetPackageAppInfo()?.curLanguage == language;

    /// <summary>
    /// Checks for an update of a language and calls <paramref name="callback"/> once, with a state, whether a download is needed, and its
    /// size. The state is "check" if the language is up to date, "download" if it is not installed, "update" if it has changed, or "error".
    /// </summary>
    public void CheckLanguageUpdate(LanguageType language, LuaFunction? callback)
    {
        removeCallback();
        checkUpdateCallBackFunc = callback;
        if (CheckLanguageIsBase(language))
        {
            fun_callBackToLuaResult("check", false, 0);
            return;
        }
        (filePrefix, installed) = (LanguageCodeTable.NamesFor(language).FilePrefix, null);
        RequestVersion($"{PathConst.LANG_DIR_NAME}/{filePrefix}/", ParseCheckUpdateMode);
    }

    /// <summary>Handles the response with the language's version record.</summary>
    public override void ParseCheckUpdateMode(HTTPResponse response)
    {
        if (ReadVersion(response) is not null)
            fun_callBackToLuaResult("error", false, 0);
        else if (IsCurrent)
            fun_callBackToLuaResult("check", false, 0);
        else
            fun_callBackToLuaResult(IsNew ? "download" : "update", true, remoteAppInfo.assetFileSize);
    }

    /// <summary>
    /// Downloads the language that was checked last. Calls <paramref name="callback"/> with "ok" when the download starts, or with "error"
    /// and the reason.
    /// </summary>
    public void startDownloadLanguageRes(LanguageType language, LuaFunction? callback)
    {
        Clear();
        removeDownloadEndCallback();
        downLoadEndCallBackFunc = callback;
        SetCheckHandler(onDownEndEvent);
        CheckUpdateItems();
    }

    public int GetProgressEx() => GetProgress();

    public bool IsDownloadCompleteEx() => IsDownloadComplete();

    public bool IsDownloadErrorEx() => IsDownloadError();

    public List<string> GetDownloadErrorLuaEx() => GetDownloadError();

    public void removeCallback() => TakeCallback(ref checkUpdateCallBackFunc)?.Dispose();

    public void removeDownloadEndCallback() => TakeCallback(ref downLoadEndCallBackFunc)?.Dispose();

    /// <summary>Handles the result of the request for the asset list.</summary>
    public void onDownEndEvent(UpdateMode mode, string? error)
    {
        if (string.IsNullOrEmpty(error))
            fun_DownLoadResCallBackToLuaResult("ok", "ok");
        else
            fun_DownLoadResCallBackToLuaResult("error", error);
    }

    /// <summary>Files that are deferred to higher levels do not prevent a language from counting as installed.</summary>
    public override void WriteToLocal()
    {
        SaveVersion();
        AssetBundleManager.RefreshInitConfig(AssetBundleManager.GetLocalAssetInfo(ListFile).allAssetBundles);
    }

    public void fun_callBackToLuaResult(string state, bool isNeeded, long size)
    {
        using var callback = TakeCallback(ref checkUpdateCallBackFunc);
        callback?.Notify(state, isNeeded, size);
    }

    public void fun_DownLoadResCallBackToLuaResult(string state, string info)
    {
        using var callback = TakeCallback(ref downLoadEndCallBackFunc);
        callback?.Notify(state, info);
    }

    private protected override void OnListRead()
    {
        base.OnListRead();
        StartUpdateRes();
    }

    /// <summary>
    /// Sets the field that holds a callback to null, and returns the callback. The field must be empty before the callback is called,
    /// because that call may store the next one.
    /// </summary>
    private static LuaFunction? TakeCallback(ref LuaFunction? callback)
    {
        var taken = callback;
        callback = null;
        return taken;
    }
}
