/*
 * Shows the loading window while resources are preloaded. ShowLoadingProgress opens it and hands
 * UpdateProgress to the loader, which calls it at the end of each frame. That method copies the
 * shared progress value and the current tip into the window; once progress reaches 1, it gives up
 * the loader and raises the finish event. The window stays until CloseLoadingProgress is called.
 */
using Engine;

namespace GameHost;

public sealed partial class ClientResPoolManager
{
    private const string FinishEvent = "WND_EVENT_LOADINGGAMERES_FINISH";
    private const int WindowOrder = 100;

    /// <summary>Duration, in seconds, of the progress bar's movement to a new value.</summary>
    private const float ProgressBarSeconds = 0.1f;

    private readonly LoadingTips tips = new();
    private UiWindow? window;
    private UiProgressBar? progressValue;
    private Routine? tipsRoutine;
    private string curTipsStr = "";

    /// <summary>Shows the loading window, which then updates itself.</summary>
    public void ShowLoadingProgress()
    {
        window ??= MakeWindow();
        curTipsStr = "";
        tips.Collect();
        // The old routine must stop first, because both would draw from the same list of tips.
        StopRoutine(tipsRoutine);
        tipsRoutine = StartRoutine(tips.Show(text => curTipsStr = text));
        progressValue = window.Content?.Child<UiProgressBar>("pb");
        progressValue?.Value = 0;
        window.Show();
        UpdateLoadingProgress(0, curTipsStr);
        GetLoader().ShowLoadingUI(UpdateProgress);
    }

    /// <summary>Moves the bar to a percentage. Without a text, the window says that an update is in progress.</summary>
    public void UpdateLoadingProgress(int step, string? text)
    {
        // Only null selects the update text; an empty string, as curTipsStr holds before the first
        // tip, is shown as it is.
        progressValue?.Child("title_Value")?.Text = text ?? TipCenter.Instance.GetTipStr("doing_update");
        UpdateLoadingManager.Move(progressValue, step, ProgressBarSeconds);
    }

    public void CloseLoadingProgress()
    {
        if (window is null)
            return;
        window.Close();
        window = null;
        StopRoutine(tipsRoutine);
        tips.Clear();
        ExUIPackage.UnloadPackage(UpdateLoadingManager.Package);
    }

    public bool LoadingProgressIsShow() => window is { IsShowing: true };

    private static UiWindow MakeWindow()
    {
        ExUIPackage.LoadPackage(UpdateLoadingManager.Package);
        var window = UpdateLoadingManager.MakeUpdateWindow();
        window.Order = WindowOrder;
        return window;
    }

    private void UpdateProgress()
    {
        // Truncates to whole percent: 1 of 3 batches gives 33.
        UpdateLoadingProgress((int)(progress * 100f), curTipsStr);
        // The loader can call back once more after IsLoading is cleared; its field is null by
        // then, so the event is not raised twice.
        if (progress < 1f || !loader.Exists())
            return;
        loader.IsLoading = false;
        Game.Current.Objects.Destroy(loader);
        loader = null;
        GameToScreenEventSender.Raise(FinishEvent, 1);
    }
}
