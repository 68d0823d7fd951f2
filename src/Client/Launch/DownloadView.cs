using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Starts the game: requests the servers' addresses, extracts the databases on the first start, updates the resources, and launches the
/// game. An error before the launch is shown to the player, who can retry.
/// </summary>
public sealed partial class DownloadView : Component
{
    /// <summary>Number of errors in a row after which the service page is opened in the browser.</summary>
    private const int FailuresBeforeServicePage = 3;

    private readonly UpdateLoadingManager screens = new();
    private int failures;

    public void StartGame() => StartRoutine(Run(DownloadType.GameUpdate));

    /// <summary>Shows the player an error that makes it impossible to start the game, and then ends the program.</summary>
    internal void ShowStartupError(Exception exception)
    {
        Log.Failure("the start of the game", exception);
        screens.StartUpdateLoading();
        StartRoutine(AbortLaunch(exception.ToString()));
    }

    /// <summary>Downloads more resources while the game is running.</summary>
    public void DownloadByStep()
    {
        ResourceLoad.UnloadAllResource();
        StartRoutine(Run(DownloadType.GameDownloadByStep));
    }

    protected override void OnDestroyed()
    {
        down.DisposeThread();
        screens.CloseAll();
    }

    /// <summary>An update can change the configuration and the game key, so everything is requested again after it.</summary>
    private IEnumerator Run(DownloadType type)
    {
        screens.StartUpdateLoading();
        do
        {
            failures = 0;
            if (type == DownloadType.GameUpdate)
            {
                yield return RequestServers();
                failures = 0;
                // Loaded in the background during the next steps.
                Game.Current.Scenes.Prepare(clientZaroApp.FirstScene);
                Game.Current.Scenes.Prepare((int)SceneName.Build);
                yield return ExtractDatabase();
            }
            yield return Update();
        }
        while (hasUpdated);
        if (down.IsUpdateRejected && type == DownloadType.GameUpdate)
            yield return RemoveInconsistentUpdate();
        screens.UpdateLoadingProgress(0, TipText("enter_game"));
        yield return type == DownloadType.GameUpdate ? LaunchGame() : ReturnToScripts();
    }

    private IEnumerator RequestServers()
    {
        for (var error = ""; error is not null;)
        {
            screens.UpdateLoadingProgress(0, TipText("request_account_server"));
            var hasReply = false;
            ServerDirectoryClient.RequestServers(result => (hasReply, error) = (true, result));
            while (!hasReply)
                yield return null;
            if (error is not null)
                yield return ConfirmRetry(error);
        }
    }

    /// <summary>
    /// Ends a download that the scripts have requested during the game. Tells the player that it is complete, unless the update was
    /// rejected, and lets the scripts continue.
    /// </summary>
    private IEnumerator ReturnToScripts()
    {
        if (!down.IsUpdateRejected)
            yield return ShowDialog(TipText("download_success_tips"), TipText("sure"), TipText("tips"), isEscapable: true);
        InstanceManager.Lua.CallIfDefined("HandlerDownloadByStep.EndDownloadByStep");
    }

    private IEnumerator ConfirmRetry(string error, string details = "")
    {
        if (++failures == FailuresBeforeServicePage)
        {
            failures = 0;
            if (Urls.Resolve(Urls.Config.servicePage) is { } page)
                Game.Current.Application.OpenPage(page);
        }
        return ShowDialog(error, TipText("retry"), TipText("tips"), details);
    }

    /// <summary>Shows a message with one button, and waits until the player presses it.</summary>
    /// <param name="isEscapable">Whether the Escape key closes the message too.</param>
    private IEnumerator ShowDialog(string text, string button, string title, string details = "", bool isEscapable = false)
    {
        var isConfirmed = false;
        screens.ShowTipWnd(text, button, title, () => isConfirmed = true, details);
        do
            yield return null; // not in the frame in which the message appears: Escape may just be released
        while (!isConfirmed && !(isEscapable && Input.WasReleased(Key.Escape)));
        screens.HideTipWnd();
    }

    private static string TipText(string key) => TipCenter.Instance.GetTipStr(key);
}
