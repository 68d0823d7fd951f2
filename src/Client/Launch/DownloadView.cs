using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Starts the game: requests the servers' addresses, extracts the databases on the first start, updates the resources, and launches the
/// game. An error before the launch is shown to the player, who can retry. Also updates the resources while the game is running.
/// </summary>
public sealed partial class DownloadView : Component
{
    /// <summary>Number of errors in a row after which the service page is opened in the browser.</summary>
    private const int FailuresBeforeServicePage = 3;

    private readonly UpdateLoadingManager screens = new();
    private DownloadType type;
    private int failures;

    /// <summary>Whether the player returns to the running game although an update is missing or incomplete.</summary>
    private bool hasGivenUp;

    private bool IsInGame => type == DownloadType.GameDownloadByStep;

    public void StartGame() => StartRoutine(Run());

    /// <summary>Shows the player an error that makes it impossible to start the game, and then ends the program.</summary>
    internal void ShowStartupError(Exception exception)
    {
        Log.Failure("the start of the game", exception);
        screens.StartUpdateLoading();
        StartRoutine(AbortLaunch(exception.ToString()));
    }

    /// <summary>Updates the resources while the game is running.</summary>
    public void DownloadByStep()
    {
        type = DownloadType.GameDownloadByStep;
        ResourceLoad.UnloadAllResource();
        StartRoutine(Run());
    }

    protected override void OnDestroyed()
    {
        down.DisposeThread();
        screens.CloseAll();
    }

    /// <summary>An update can change the configuration and the game key, so everything is requested again after it.</summary>
    private IEnumerator Run()
    {
        screens.StartUpdateLoading();
        do
        {
            failures = 0;
            // In the running game the addresses are known, until an update changes them.
            if (!IsInGame || hasUpdated)
                yield return RequestServers();
            failures = 0;
            if (!IsInGame)
            {
                // Loaded in the background during the next steps.
                Game.Current.Scenes.Prepare(clientZaroApp.FirstScene);
                Game.Current.Scenes.Prepare((int)SceneName.Build);
                yield return ExtractDatabase();
            }
            yield return Update();
        }
        while (hasUpdated);
        if ((down.IsUpdateRejected || hasGivenUp) && (!IsInGame || hasInstalled))
            yield return RemoveInconsistentUpdate();
        screens.UpdateLoadingProgress(0, TipText("enter_game"));
        yield return IsInGame ? ReturnToScripts() : LaunchGame();
    }

    private IEnumerator RequestServers()
    {
        for (var error = ""; error is not null && !hasGivenUp;)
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
    /// Ends an update that the scripts have requested during the game. Tells the player that everything is up to date, if it is. If files
    /// were installed, the scripts are restarted, because the running ones do not fit the new files; otherwise they continue.
    /// </summary>
    private IEnumerator ReturnToScripts()
    {
        if (!down.IsUpdateRejected && !hasGivenUp)
            yield return ShowDialog(TipText("download_success_tips"), TipText("sure"), TipText("tips"), closed: () => { });
        if (hasInstalled)
            RestartScripts();
        else
            InstanceManager.Lua.CallIfDefined("HandlerDownloadByStep.EndDownloadByStep");
    }

    /// <summary>Starts the installed scripts, which lead back to the city. Destroys the current scene, and this object with it.</summary>
    private static void RestartScripts()
    {
        try
        {
            ScriptRestart.Run();
        }
        catch (Exception exception)
        {
            new SceneObject("StartupError").Add<DownloadView>().ShowStartupError(exception);
        }
    }

    /// <summary>Shows an error until the player wants to try again. In the running game he can also return to that.</summary>
    private IEnumerator ConfirmRetry(string error, string details = "")
    {
        if (++failures == FailuresBeforeServicePage)
        {
            failures = 0;
            if (Urls.Resolve(Urls.Config.servicePage) is { } page)
                Game.Current.Application.OpenPage(page);
        }
        return ShowDialog(error, TipText("retry"), TipText("tips"), details, IsInGame ? () => hasGivenUp = true : null);
    }

    /// <summary>Shows a message with one button, and waits until the player presses it.</summary>
    /// <param name="closed">
    /// If given, the player can also close the message with its cross or the Escape key, and this is called then.
    /// </param>
    private IEnumerator ShowDialog(string text, string button, string title, string details = "", Action? closed = null)
    {
        var (isConfirmed, isClosed) = (false, false);
        screens.ShowTipWnd(text, button, title, () => isConfirmed = true, details, closed is null ? null : () => isClosed = true);
        while (!isConfirmed && !isClosed)
        {
            yield return null; // not in the frame in which the message appears: Escape may just be released
            if (Input.WasReleased(Key.Escape) && !screens.HideErrorWnd())
                isClosed = closed is not null;
        }
        screens.HideTipWnd();
        if (!isConfirmed)
            closed?.Invoke();
    }

    private static string TipText(string key) => TipCenter.Instance.GetTipStr(key);
}
