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
    private const float ToldShare = 0.8f;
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
                screens.UpdateLoadingProgress(down.GetCheckProgress(), Tip("check_update"));
                yield return null;
            }
            if (failure is not null)
            {
                Note("AnalysisTypeGameResCompareError", "AnalysisParamResCompareError", failure);
                if (down.IsRefused)
                {
                    yield return Ask(Tip("update_refused"), Tip("sure"), Tip("tips"), failure);
                    yield break;
                }
                yield return AskToRetry(TipCenter.Instance.Format("connect_update_server_fail", failure));
                // The address itself may be wrong.
                yield return AskForServers();
                continue;
            }
            if (mode == UpdateMode.UpdateApp)
                yield return LeadToNewGame();
            if (mode == UpdateMode.None || down.IsOnlyWaiting)
            {
                Note("AnalysisTypeGameResCompareSuccess");
                SDKCenter.GetGameAnalysis().KestruneOpenGamePoint("updateOver");
                yield break;
            }
            yield return AskToFetch();
            yield return Fetch();
        }
    }

    /// <summary>Without its update the game might start with old files over those of a newer package.</summary>
    private IEnumerator MakeOneSet()
    {
        if (InstalledFiles.AreOneSet())
            yield break;
        ResourceLoad.RemoveUpdate(InstalledFiles.OfLanguages());
        ShowScreensAnew();
        yield return ExtractDatabase();
    }

    private IEnumerator AskToFetch()
    {
        var size = (down.GetTotalUpdateSize() * ToldShare / Megabyte).ToString("0.00", CultureInfo.InvariantCulture);
        var question = TipCenter.Instance.Format("update_content", down.GetUpdateNotice(), size);
        return Announce("updateinfo", "showUpdateInfo", question, Tip("tips"), showsProgress: true);
    }

    private IEnumerator Fetch()
    {
        down.StartUpdateRes();
        while (!down.IsDownloadComplete())
        {
            screens.UpdateLoadingProgress(down.GetProgress(), Tip("doing_update"));
            yield return null;
        }
        ShowScreensAnew();
        if (down.IsDownloadError())
        {
            Note("AnalysisTypeGameResDownloadError", "AnalysisParamResDownloadError", "download_file_error");
            var details = string.Join('\n', down.GetDownloadError().Concat(down.GetSaveError()));
            yield return AskToRetry(Tip("download_file_error"), details);
            yield break;
        }
        screens.UpdateLoadingProgress(100, Tip("enter_game"));
        Note("AnalysisTypeGameResDownloadSuccess");
        TakeOverConfiguration();
        hasUpdated = true;
    }

    /// <summary>The update may have brought other texts and pictures for the screens themselves.</summary>
    private void ShowScreensAnew()
    {
        screens.CloseAll();
        ResourceLoad.UnloadAllResource();
        TipCenter.Instance.InitTips();
        screens.StartUpdateLoading();
    }

    /// <summary>This program cannot go on: the player has to get the new one.</summary>
    private IEnumerator LeadToNewGame()
    {
        var (question, title) = (Tip("download_app_tips"), Tip("update_version_title"));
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
            yield return Ask(question, Tip("sure"), title);
            yield break;
        }
        var isAnswered = false;
        screens.InitUpdateInfoFrame(showsProgress, Tip("update_version_title"), Tip("sure"), () => isAnswered = true);
        while (!isAnswered)
            yield return null;
    }

    /// <summary>The account server can give the updated game another game key, and announce the version that goes with it.</summary>
    private static void TakeOverConfiguration()
    {
        var version = Urls.GetServerDataValue("target_version");
        if (Regex.IsMatch(version, @"^[0-9]+(\.[0-9]+)*$"))
        {
            ResourceLoad.GetLocalAppInfo().targetVersion = version;
            ResourceLoad.SaveLocalAppInfo(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
        }
        Urls.ChangeGameKey(Urls.GetServerDataValue("target_gamekey"));
    }

    private static void Note(string type, string? key = null, string value = "") => SDKCenter.GetGameAnalysis().Record(type, key, value);
}
