using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using ResManager;
using Vrk;

namespace GameHost;

public sealed partial class DownloadView
{
    /// <summary>The size that players are told is a little below the real one.</summary>
    private const float ShownSizeFactor = 0.8f;
    private const float Megabyte = 1024 * 1024;

    private readonly ResDownloader down = new();
    private bool hasUpdated;

    private static UrlManager Urls => InstanceManager.Url;

    /// <summary>Looks for an update and fetches it. Ends only when everything that this player needs is here.</summary>
    private IEnumerator Update()
    {
        hasUpdated = false;
        while (!hasUpdated)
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
                // The address itself may be wrong.
                yield return RequestServers();
                continue;
            }
            if (mode == UpdateMode.UpdateApp)
                yield return DirectToNewVersion();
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

    /// <summary>Without its update the game might start with old files over those of a newer package.</summary>
    private IEnumerator CompleteFileSet()
    {
        if (InstalledFileVerifier.AreConsistent())
            yield break;
        ResourceLoad.RemoveUpdate(InstalledFileVerifier.OfLanguages());
        ReloadScreens();
        yield return ExtractDatabase();
    }

    private IEnumerator ConfirmDownload()
    {
        var size = (down.GetTotalUpdateSize() * ShownSizeFactor / Megabyte).ToString("0.00", CultureInfo.InvariantCulture);
        var question = TipCenter.Instance.Format("update_content", down.GetUpdateNotice(), size);
        return Announce("updateinfo", "showUpdateInfo", question, TipText("tips"), showsProgress: true);
    }

    private IEnumerator DownloadUpdate()
    {
        down.StartUpdateRes();
        while (!down.IsDownloadComplete())
        {
            screens.UpdateLoadingProgress(down.GetProgress(), TipText("doing_update"));
            yield return null;
        }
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

    /// <summary>The update may have brought other texts and pictures for the screens themselves.</summary>
    private void ReloadScreens()
    {
        screens.CloseAll();
        ResourceLoad.UnloadAllResource();
        TipCenter.Instance.InitTips();
        screens.StartUpdateLoading();
    }

    /// <summary>This program cannot go on: the player has to get the new one.</summary>
    private IEnumerator DirectToNewVersion()
    {
        var (question, title) = (TipText("download_app_tips"), TipText("update_version_title"));
        // The page may not have opened, or the player may have closed it: the button goes on working.
        do
        {
            yield return Announce("forceupdateinfo", "show_version_info", question, title, showsProgress: false);
            Game.Current.Application.OpenPage(Urls.GetForceUpdateUrl());
        }
        while (Urls.GetIsShowUpdateView("forceupdateinfo"));
        while (true)
            yield return null;
    }

    /// <summary>The account server has a switch for whether the player is asked, and one for whether that is done with the news.</summary>
    private IEnumerator Announce(string asksSwitch, string newsSwitch, string question, string title, bool showsProgress)
    {
        if (!Urls.GetIsShowUpdateView(asksSwitch))
            yield break;
        if (!Urls.GetIsShowUpdateView(newsSwitch))
        {
            yield return ShowDialog(question, TipText("sure"), title);
            yield break;
        }
        var isAnswered = false;
        screens.InitUpdateInfoFrame(showsProgress, TipText("update_version_title"), TipText("sure"), () => isAnswered = true);
        while (!isAnswered)
            yield return null;
    }

    /// <summary>The account server can give the updated game another game key, and announce the version that goes with it.</summary>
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
