using Engine;

namespace GameHost;

public sealed partial class ClientResPoolManager
{
    private const string FinishEvent = "WND_EVENT_LOADINGGAMERES_FINISH";
    private const int WindowOrder = 100;

    /// <summary>Seconds the bar takes to its next value.</summary>
    private const float BarTime = 0.1f;

    private readonly LoadingTips tips = new();
    private UiWindow? mLoadingWnd;
    private UiProgressBar? progressValue;
    private Routine? tipsRoutine;
    private string curTipsStr = "";

    /// <summary>Shows the window, which then follows the load by itself.</summary>
    public void ShowLoadingProgress()
    {
        mLoadingWnd ??= MakeWindow();
        curTipsStr = "";
        tips.Collect();
        StopRoutine(tipsRoutine);
        tipsRoutine = StartRoutine(tips.Show(text => curTipsStr = text));
        progressValue = mLoadingWnd.Content?.Child<UiProgressBar>("pb");
        progressValue?.Value = 0;
        mLoadingWnd.Show();
        UpdateLoadingProgress(0, curTipsStr);
        Loader().ShowLoadingUI(FollowProgress);
    }

    /// <summary>Moves the bar to a percentage. Without a text it says that an update runs.</summary>
    public void UpdateLoadingProgress(int step, string? text)
    {
        progressValue?.Child("title_Value")?.Text = text ?? TipCenter.Instance.GetTipStr("doing_update");
        UpdateLoadingManager.Move(progressValue, step, BarTime);
    }

    public void CloseLoadingProgress()
    {
        if (mLoadingWnd is null)
            return;
        mLoadingWnd.Close();
        mLoadingWnd = null;
        StopRoutine(tipsRoutine);
        tips.Clear();
        ExUIPackage.UnloadPackage(UpdateLoadingManager.Package);
    }

    public bool LoadingProgressIsShow() => mLoadingWnd is { IsShowing: true };

    private static UiWindow MakeWindow()
    {
        ExUIPackage.LoadPackage(UpdateLoadingManager.Package);
        var window = UpdateLoadingManager.MakeUpdateWindow();
        window.Order = WindowOrder;
        return window;
    }

    private void FollowProgress()
    {
        UpdateLoadingProgress((int)(mLoadingProgress * 100f), curTipsStr);
        if (mLoadingProgress < 1f || !mResLoadingObj.Exists())
            return;
        mResLoadingObj.IsLoading = false;
        Game.Current.Objects.Destroy(mResLoadingObj);
        mResLoadingObj = null;
        WindowEvents.Tell(FinishEvent, 1);
    }
}
