using Engine;
using ResManager;
using Vrk;

namespace GameHost;

public sealed partial class LevelManager
{
    private const string LoadingPackage = "加载界面";
    private const string LoadingItem = "地图加载界面";

    /// <summary>Page of the loading screen's controller "Ctrl_LoadingType" on which tips for the player are shown.</summary>
    private const int PageWithTips = 2;

    /// <summary>Drawing order of the loading screen, above all windows of the game.</summary>
    private const int ScreenOrder = 99;

    private UiComponent? loadingUI;
    private UiProgressBar? pb;
    private Routine? tipsRoutine;

    /// <summary>Creates the loading screen if it does not exist yet. Null if its package is not loaded.</summary>
    public UiComponent? preLoadLoadingUiObj()
    {
        loadingUI ??= CreateScreen();
        foreach (var child in (ReadOnlySpan<string>)["background", "Img_Top", "Img_Bottom"])
            loadingUI?.Child(child)?.Icon = UpdateLoadingManager.BackgroundImage;
        return loadingUI;
    }

    /// <summary>Removes the loading screen.</summary>
    public void UnDoLoadingHandler()
    {
        loadingUI?.Dispose();
        (loadingUI, Screen.BoostsFrameRate) = (null, false);
    }

    private static UiComponent? CreateScreen()
    {
        if (UiPackage.Create(LoadingPackage, LoadingItem) is not UiComponent screen)
            return null;
        screen.Order = ScreenOrder;
        Game.Current.Ui.Add(screen);
        screen.Fill();
        screen.Controller("Ctrl_IsMaJia")?.SelectedIndex = ResourceLoad.isMaJia ? 0 : 1;
        return screen;
    }

    private void ShowLoading()
    {
        isStepReported = false;
        toPercent = 0f;
        m_tempo = 1f;
        step = 0;
        Screen.BoostsFrameRate = true;
        var screen = preLoadLoadingUiObj();
        var hasTips = screen?.Controller("Ctrl_LoadingType")?.SelectedIndex == PageWithTips;
        pb = screen?.Child<UiProgressBar>(hasTips ? "pb" : "pb_new");
        pb?.Value = 0;
        StopRoutine(tipsRoutine);
        if (hasTips && pb?.Child("title_Value") is { } txtValue)
        {
            tips.Collect();
            tipsRoutine = StartRoutine(tips.Show(text => txtValue.Text = text));
        }
        SDKCenter.GetAccount().ShowToolbar(false);
    }
}
