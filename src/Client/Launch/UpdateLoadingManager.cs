using Engine;
using ResManager;
using Vrk;

namespace GameHost;

/// <summary>
/// The screens before any script runs: the progress bar with the installed versions, messages, and the news of an update.
/// </summary>
public sealed partial class UpdateLoadingManager
{
    internal const string Package = "检查更新";

    /// <summary>URL of the background image that all loading screens share.</summary>
    internal const string BackgroundImage = "clientpic://other/localpic/bg.png";

    /// <summary>Duration, in seconds, of the progress bar's movement to a new value.</summary>
    private const float ProgressBarSeconds = 0.5f;

    private UiWindow? updateWnd;
    private UiWindow? tipWnd;
    private UiWindow? errorWnd;
    private (int Step, string Text) shown;

    /// <summary>Opens the update window if it is not open.</summary>
    public void StartUpdateLoading()
    {
        if (updateWnd is not null)
            return;
        ExUIPackage.LoadPackage(Package);
        updateWnd = MakeUpdateWindow();
        var (device, installed) = (SDKCenter.GetDevice(), ResourceLoad.GetLocalAppInfo());
        updateWnd.Content?.Child("Txt_ResVersion")?.Text = TipCenter.Instance.Format("version_tip",
            device.GetAppVersion(), device.GetAppBuild(), AppConst.FrameworkVersion, installed.appVersion, installed.assetTotalHash);
        shown = default;
        updateWnd.Show();
    }

    /// <summary>Sets the progress in percent and the text next to it.</summary>
    public void UpdateLoadingProgress(int nStep, string sShowText)
    {
        if (updateWnd?.Content is not { } content || shown == (nStep, sShowText))
            return;
        shown = (nStep, sShowText);
        content.Child("pb/title_Value")?.Text = sShowText;
        content.Child("Txt_TipsTitle")?.Text = sShowText;
        Move(content.Child<UiProgressBar>("pb"), nStep, ProgressBarSeconds);
        Move(content.Child<UiProgressBar>("Bottom_pb"), nStep, ProgressBarSeconds);
    }

    /// <summary>
    /// Shows a message with a button. If there are details, a second button shows them. If <paramref name="closeCall"/> is given, the
    /// message has a cross too, which calls it.
    /// </summary>
    public void ShowTipWnd(string tipStr, string btnStr, string titleStr, Action sureCall, string errorStr = "", Action? closeCall = null)
    {
        tipWnd ??= MakeWindow("更新提示界面");
        var content = tipWnd.Content!;
        content.Child("Txt_Title")?.Text = titleStr;
        content.Child("Txt_Tip")?.Text = Shorten(tipStr);
        content.Child("Btn_Sure")?.Text = btnStr;
        content.Child("Btn_Sure")?.Clicked = _ =>
        {
            tipWnd?.Hide();
            sureCall();
        };
        content.Child("Btn_Tip")?.Clicked = _ => ShowErrorWnd(errorStr);
        content.Child("Btn_Close")?.Visible = closeCall is not null;
        content.Child("Btn_Close")?.Clicked = _ => closeCall?.Invoke();
        content.Controller("Ctrl_ExistError")?.SelectedIndex = errorStr.Length > 0 ? 1 : 0;
        tipWnd.Show();
    }

    public void HideTipWnd() => tipWnd?.Hide();

    public void ShowErrorWnd(string errorTxt)
    {
        errorWnd ??= MakeWindow("错误信息界面");
        var content = errorWnd.Content!;
        content.Child("Txt_Title")?.Text = TipCenter.Instance.GetTipStr("error_title");
        content.Child("Btn_Sure")?.Text = TipCenter.Instance.GetTipStr("sure");
        content.Child("Btn_Sure")?.Clicked = _ => HideErrorWnd();
        content.Child("Com_Error/Txt_Content")?.Text = Shorten(errorTxt);
        errorWnd.Show();
    }

    /// <summary>Hides the details of an error. Returns false if they were not shown.</summary>
    public bool HideErrorWnd()
    {
        var isShowing = errorWnd is { IsShowing: true };
        errorWnd?.Hide();
        return isShowing;
    }

    public void CloseAll()
    {
        foreach (var window in new[] { updateWnd, tipWnd, errorWnd })
            window?.Close();
        updateWnd = null;
        tipWnd = null;
        errorWnd = null;
        ExUIPackage.UnloadPackage(Package);
    }

    /// <summary>
    /// Creates the window with the progress bar of an update, which other loading screens use as well. The caller must have loaded its
    /// interface package.
    /// </summary>
    internal static UiWindow MakeUpdateWindow()
    {
        var window = MakeWindow("更新版本界面");
        window.Content!.Child("background")?.Icon = BackgroundImage;
        window.Content.Child("majiabackground")?.Icon = BackgroundImage;
        window.Content.Child("TextTitle")?.Icon = "clientpic://other/localpic/logo.png";
        window.Content.Controller("Ctrl_IsMaJia")?.SelectedIndex = ResourceLoad.isMaJia ? 0 : 1;
        return window;
    }

    /// <summary>Moves a bar to a percentage: backwards at once, forwards over this many seconds.</summary>
    internal static void Move(UiProgressBar? bar, int percent, float seconds)
    {
        if (bar?.Value >= percent)
            bar.Value = percent;
        else
            bar?.AnimateTo(percent, seconds);
    }

    private static UiWindow MakeWindow(string item)
    {
        var window = new UiWindow { Content = (UiComponent?)UiPackage.Create(Package, item) ?? new UiComponent() };
        window.Fill();
        return window;
    }
}
