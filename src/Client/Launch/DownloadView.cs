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
    private const int FailuresForService = 3;

    private readonly UpdateLoadingManager screens = new();
    private int failures;

    public void StartGame() => StartRoutine(Run(DownloadType.GameUpdate));

    /// <summary>In place of the start: tells the player why there is none.</summary>
    internal void RefuseStart(Exception failure)
    {
        Log.Failure("the start of the game", failure);
        screens.StartUpdateLoading();
        StartRoutine(GiveUp(failure.ToString()));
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
                yield return AskForServers();
                failures = 0;
                // They are read while all else goes on.
                Game.Current.Scenes.Prepare(clientZaroApp.FirstScene);
                Game.Current.Scenes.Prepare((int)SceneName.Build);
                yield return ExtractDatabase();
            }
            yield return Update();
        }
        while (hasUpdated);
        if (down.IsRefused && type == DownloadType.GameUpdate)
            yield return MakeOneSet();
        screens.UpdateLoadingProgress(0, Tip("enter_game"));
        yield return type == DownloadType.GameUpdate ? LaunchGame() : HandBack();
    }

    private IEnumerator AskForServers()
    {
        for (var failure = ""; failure is not null;)
        {
            screens.UpdateLoadingProgress(0, Tip("request_account_server"));
            var answered = false;
            AccountServer.AskForServers(result => (answered, failure) = (true, result));
            while (!answered)
                yield return null;
            if (failure is not null)
                yield return AskToRetry(failure);
        }
    }

    /// <summary>The scripts go on when the player has read that everything is there, or why it is not.</summary>
    private IEnumerator HandBack()
    {
        if (!down.IsRefused)
            yield return Ask(Tip("download_success_tips"), Tip("sure"), Tip("tips"), isEscapable: true);
        InstanceManager.Lua.Tell("HandlerDownloadByStep.EndDownloadByStep");
    }

    private IEnumerator AskToRetry(string failure, string details = "")
    {
        if (++failures == FailuresForService)
        {
            failures = 0;
            if (Urls.Resolve(Urls.Config.servicePage) is { } page)
                Game.Current.Application.OpenPage(page);
        }
        return Ask(failure, Tip("retry"), Tip("tips"), details);
    }

    /// <summary>Says something and waits until the player has pressed the button.</summary>
    /// <param name="isEscapable">Escape does as the button does.</param>
    private IEnumerator Ask(string text, string button, string title, string details = "", bool isEscapable = false)
    {
        var isAnswered = false;
        screens.ShowTipWnd(text, button, title, () => isAnswered = true, details);
        do
            yield return null; // the key may be let go just as the words appear, while the scene is still being loaded
        while (!isAnswered && !(isEscapable && Input.WasReleased(Key.Escape)));
        screens.HideTipWnd();
    }

    private static string Tip(string key) => TipCenter.Instance.GetTipStr(key);
}
