using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Leads from the start of the program into the game: asks for the servers, unpacks what the first start needs, brings the resources
/// up to date and launches the game. Whatever fails before the launch waits for the player, who can try it again.
/// </summary>
public sealed partial class DownloadView : Component
{
    /// <summary>So many failures in a row open the service page.</summary>
    private const int FailuresBeforeServicePage = 3;

    private readonly UpdateLoadingManager screens = new();
    private int failures;

    public void StartGame() => StartRoutine(Run(DownloadType.GameUpdate));

    /// <summary>In place of the start: tells the player why there is none.</summary>
    internal void ShowStartupError(Exception exception)
    {
        Log.Failure("the start of the game", exception);
        screens.StartUpdateLoading();
        StartRoutine(AbortLaunch(exception.ToString()));
    }

    /// <summary>Fetches more resources while the game runs.</summary>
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

    /// <summary>An update can bring another configuration and another game key, so everything is asked anew after it.</summary>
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
                // They are read while all else goes on.
                Game.Current.Scenes.Prepare(clientZaroApp.FirstScene);
                Game.Current.Scenes.Prepare((int)SceneName.Build);
                yield return ExtractDatabase();
            }
            yield return Update();
        }
        while (hasUpdated);
        if (down.IsUpdateRejected && type == DownloadType.GameUpdate)
            yield return CompleteFileSet();
        screens.UpdateLoadingProgress(0, TipText("enter_game"));
        yield return type == DownloadType.GameUpdate ? LaunchGame() : ReturnToScripts();
    }

    private IEnumerator RequestServers()
    {
        for (var error = ""; error is not null;)
        {
            screens.UpdateLoadingProgress(0, TipText("request_account_server"));
            var answered = false;
            AccountServerClient.RequestServers(result => (answered, error) = (true, result));
            while (!answered)
                yield return null;
            if (error is not null)
                yield return ConfirmRetry(error);
        }
    }

    /// <summary>The scripts go on when the player has read that everything is there, or why it is not.</summary>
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

    /// <summary>Says something and waits until the player has pressed the button.</summary>
    /// <param name="isEscapable">Escape does as the button does.</param>
    private IEnumerator ShowDialog(string text, string button, string title, string details = "", bool isEscapable = false)
    {
        var isAnswered = false;
        screens.ShowTipWnd(text, button, title, () => isAnswered = true, details);
        do
            yield return null; // the key may be let go just as the words appear, while the scene is still being loaded
        while (!isAnswered && !(isEscapable && Input.WasReleased(Key.Escape)));
        screens.HideTipWnd();
    }

    private static string TipText(string key) => TipCenter.Instance.GetTipStr(key);
}
