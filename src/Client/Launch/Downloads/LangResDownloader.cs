using GameHost;
using Lua;

namespace ResManager;

/// <summary>
/// Fetches the resources of a further language for the scripts: <see cref="CheckLanguageUpdate"/>, then
/// <see cref="startDownloadLanguageRes"/>, and while that runs a look at the progress now and then.
/// </summary>
public sealed class LangResDownloader : ResDownloader
{
    private string suffix = "";
    private AppInfo? installed;
    private LuaFunction? checkUpdateCallBackFunc;
    private LuaFunction? downLoadEndCallBackFunc;

    private protected override AppInfo Installed => installed ??= ResourceLoad.GetLanguageInfo(VersionFile);

    private protected override string VersionFile => $"{suffix}_{PathConst.LANG_INFO_FILE_NAME}";

    private protected override string ListFile => $"{suffix}_{PathConst.LANG_ASSET_INFO_FILE_NAME}";

    private protected override IEnumerable<string> Categories => ["res/", "db/", "lua/"];

    private bool IsNew => Installed.appVersion == new AppInfo().appVersion;

    /// <summary>Lets the resource catalogue know the files of the current language.</summary>
    public static void checkAddLansAbFile()
    {
        if (AppConst.UseAssetBundle)
            AssetBundleManager.CheckAddNowLanAbFileItem();
    }

    /// <summary>The language came with the installed package.</summary>
    public bool CheckLanguageIsBase(LanguageType language) => ResourceLoad.GetPackageAppInfo()?.curLanguage == language;

    /// <summary>
    /// Tells <paramref name="callback"/> once "check" when the language is complete, "download" when it is not here yet, "update" when
    /// it has changed or "error"; and whether there is something to fetch, and how much.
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
        (suffix, installed) = (LanguageNames.NamesFor(language).Suffix, null);
        RequestVersion($"{PathConst.LANG_DIR_NAME}/{suffix}/", ParseCheckUpdateMode);
    }

    /// <summary>Takes the answer with the language's version record.</summary>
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
    /// Fetches the language that was checked last. Tells <paramref name="callback"/> "ok" when the files begin to come, or "error" and why.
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

    /// <summary>Takes the outcome of the question for the asset list.</summary>
    public void onDownEndEvent(UpdateMode mode, string? error)
    {
        if (string.IsNullOrEmpty(error))
            fun_DownLoadResCallBackToLuaResult("ok", "ok");
        else
            fun_DownLoadResCallBackToLuaResult("error", error);
    }

    /// <summary>Files for players who have come further do not hold a language back.</summary>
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

    /// <summary>Empties the slot first, since a callback may well set the next one.</summary>
    private static LuaFunction? TakeCallback(ref LuaFunction? slot)
    {
        var held = slot;
        slot = null;
        return held;
    }
}
