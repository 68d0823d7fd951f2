using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using ResManager;
using Vrk;

namespace GameHost;

public sealed partial class DownloadView
{
    /// <summary>
    /// Factor by which the size of a download is multiplied before it is shown to the player, who therefore sees less than the real size.
    /// </summary>
    private const float ShownSizeFactor = 0.8f;
    private const float Megabyte = 1024 * 1024;

    private readonly ResDownloader down = new();
    private bool hasUpdated;

    /// <summary>Whether files have been installed, so that running scripts may not fit them.</summary>
    private bool hasInstalled;

    private static UrlManager Urls => InstanceManager.Url;

    /// <summary>
    /// Checks for an update and downloads it. Repeats this until all files that the player needs are installed, the update is rejected, or
    /// the player gives up.
    /// </summary>
    private IEnumerator Update()
    {
        hasUpdated = false;
        while (!hasUpdated && !hasGivenUp)
        {
            var (mode, failure) = (default(UpdateMode?), default(string));
            down.Clear();
            down.SetCheckHandler((result, error) => (mode, failure) = (result, error));
            down.CheckUpdateMode();
            SDKCenter.GetGameAnalysis().KestruneOpenGamePoint("checkUpdate");
            while (mode is null)
            {
                screens.UpdateLoadingProgress(down.GetCheckProgress(), TipText("check_update"));
                yield return null;
            }
            if (failure is not null)
            {
                LogEvent("AnalysisTypeGameResCompareError", "AnalysisParamResCompareError", failure);
                if (down.IsUpdateRejected)
                {
                    yield return ShowDialog(TipText("update_refused"), TipText("sure"), TipText("tips"), failure);
                    yield break;
                }
                yield return ConfirmRetry(TipCenter.Instance.Format("connect_update_server_fail", failure));
                // The update server's address may be wrong.
                yield return RequestServers();
                continue;
            }
            if (mode == UpdateMode.UpdateApp)
            {
                yield return DirectToNewVersion();
                yield break;
            }
            if (mode == UpdateMode.None || down.HasOnlyDeferredUpdates)
            {
                LogEvent("AnalysisTypeGameResCompareSuccess");
                SDKCenter.GetGameAnalysis().KestruneOpenGamePoint("updateOver");
                yield break;
            }
            yield return ConfirmDownload();
            yield return DownloadUpdate();
        }
    }

    /// <summary>
    /// Removes the installed update if it is incomplete, or does not fit the game's package, which may have been replaced by a newer one.
    /// Only needed if the server's current update is not used; otherwise that update has replaced the files.
    /// </summary>
    private IEnumerator RemoveInconsistentUpdate()
    {
        if (InstalledFileVerifier.AreConsistent())
            yield break;
        ResourceLoad.RemoveUpdate(InstalledFileVerifier.FindLanguageFiles());
        ReloadScreens();
        yield return ExtractDatabase();
    }

    private IEnumerator ConfirmDownload()
    {
        var size = (down.GetTotalUpdateSize() * ShownSizeFactor / Megabyte).ToString("0.00", CultureInfo.InvariantCulture);
        var question = TipCenter.Instance.Format("update_content", down.GetUpdateNotice(), size);
        return ConfirmWithNews("updateinfo", "showUpdateInfo", question, TipText("tips"), showsProgress: true);
    }

    private IEnumerator DownloadUpdate()
    {
        down.StartUpdateRes();
        while (!down.IsDownloadComplete())
        {
            screens.UpdateLoadingProgress(down.GetProgress(), TipText("doing_update"));
            yield return null;
        }
        hasInstalled |= down.HasInstalledFiles;
        ReloadScreens();
        if (down.IsDownloadError())
        {
            LogEvent("AnalysisTypeGameResDownloadError", "AnalysisParamResDownloadError", "download_file_error");
            var details = string.Join('\n', down.GetDownloadError().Concat(down.GetSaveError()));
            yield return ConfirmRetry(TipText("download_file_error"), details);
            yield break;
        }
        screens.UpdateLoadingProgress(100, TipText("enter_game"));
        LogEvent("AnalysisTypeGameResDownloadSuccess");
        ApplyServerConfiguration();
        hasUpdated = true;
    }

    /// <summary>
    /// Closes and reloads the screens that are shown during an update, because the installed files,
    /// and so their texts and images, have changed.
    /// </summary>
    private void ReloadScreens()
    {
        screens.CloseAll();
        ResourceLoad.UnloadAllResource();
        TipCenter.Instance.InitTips();
        screens.StartUpdateLoading();
    }

    /// <summary>
    /// Sends the player to the page with the new version of the program. At the start, this version is too old to play: then the method
    /// never ends, and opens the page again each time the button is pressed. A running game continues, since its server still accepts it.
    /// </summary>
    private IEnumerator DirectToNewVersion()
    {
        var (question, title) = (TipText("download_app_tips"), TipText("update_version_title"));
        // The page may not have opened, or the player may have closed it, so the button keeps working.
        do
        {
            yield return ConfirmWithNews("forceupdateinfo", "show_version_info", question, title, showsProgress: false);
            Game.Current.Application.OpenPage(Urls.GetForceUpdateUrl());
        }
        while (!IsInGame && Urls.GetIsShowUpdateView("forceupdateinfo"));
        hasGivenUp = IsInGame;
        while (!hasGivenUp)
            yield return null;
    }

    /// <summary>
    /// Waits until the player has confirmed, either in a window with the news or in a dialog with a question. The account server decides by
    /// two settings, whose names are passed: whether to ask at all, and whether to show the news.
    /// </summary>
    private IEnumerator ConfirmWithNews(string asksSwitch, string newsSwitch, string question, string title, bool showsProgress)
    {
        if (!Urls.GetIsShowUpdateView(asksSwitch))
            yield break;
        if (!Urls.GetIsShowUpdateView(newsSwitch))
        {
            yield return ShowDialog(question, TipText("sure"), title);
            yield break;
        }
        var isConfirmed = false;
        screens.InitUpdateInfoFrame(showsProgress, TipText("update_version_title"), TipText("sure"), () => isConfirmed = true);
        while (!isConfirmed)
            yield return null;
    }

    /// <summary>
    /// Called after an update: stores the new version that the account server has announced,
    /// and switches to the game key that belongs to it.
    /// </summary>
    private static void ApplyServerConfiguration()
    {
        var version = Urls.GetServerDataValue("target_version");
        if (Regex.IsMatch(version, @"^[0-9]+(\.[0-9]+)*$"))
        {
            ResourceLoad.GetLocalAppInfo().targetVersion = version;
            ResourceLoad.SaveLocalAppInfo(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
        }
        Urls.ChangeGameKey(Urls.GetServerDataValue("target_gamekey"));
    }

    private static void LogEvent(string type, string? key = null, string value = "") =>
        SDKCenter.GetGameAnalysis().WriteEvent(type, key, value);
}
