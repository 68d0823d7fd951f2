using System.Collections;
using Engine;
using Lua;
using Vrk;

namespace GameHost;

/// <summary>
/// Loads scenes by their number, optionally behind a loading screen. The managers of the new scene are notified by two in-events:
/// "onSceneInitFinish" when it has been loaded, and "onLoadingStep" whenever the progress bar has reached its target. They set the next
/// target, and end the load when they are done.
/// </summary>
public sealed partial class LevelManager : Manager
{
    /// <summary>
    /// Lowest memory level (see <see cref="DevicePerformance"/>) of devices that can hold the old and the new scene at once. On others, the
    /// small transition scene is loaded in between.
    /// </summary>
    private const int MinMemoryLevelForTwoScenes = 2;

    /// <summary>The scene whose load was started last.</summary>
    public int currentMapID;

    /// <summary>Target of the progress bar, in percent.</summary>
    public float toPercent;

    /// <summary>Speed of the progress bar, in percent per millisecond.</summary>
    public float m_tempo = 1f;

    private readonly LoadingTips tips = new();
    private LuaFunction? loadSuccessCall;
    private SceneLoadOperation? async;
    private bool inTransition;
    private bool inLoadingScene;
    private bool isStepReported;
    private int step;

    /// <summary>Whether a load is in progress. No other load can be started until it has ended.</summary>
    public bool IsLoading => inTransition;

    /// <summary>
    /// Starts to load a scene, and calls <paramref name="callFunc"/> when its managers are done. Ignored while another load is in progress.
    /// Only the transition scene may then load the next scene, and the function of the first call is kept.
    /// </summary>
    public void LoadLevel(int sceneIndex, LuaFunction? callFunc, bool bNeedLoading, bool isReLoading)
    {
        var fromTransition = currentMapID == (int)SceneName.Transition;
        if (inTransition && !fromTransition)
            return;
        inTransition = true;
        Util.ClearMemory();
        if (!fromTransition)
        {
            loadSuccessCall?.Dispose();
            loadSuccessCall = callFunc;
            if (sceneIndex == (int)SceneName.Battle
                && (isReLoading || Preferences.GetInt(DevicePerformance.MemoryLevel) < MinMemoryLevelForTwoScenes))
                sceneIndex = (int)SceneName.Transition;
        }
        Time.Scale = 1f;
        async = null;
        if (bNeedLoading)
            ShowLoading();
        StartRoutine(DoLoading(sceneIndex));
    }

    /// <summary>
    /// Moves the progress bar to <paramref name="percent"/> within <paramref name="needTime"/> seconds, and then raises "onLoadingStep"
    /// with <paramref name="step"/>.
    /// </summary>
    public void SetToProgress(float percent, float needTime, int step)
    {
        toPercent = percent;
        isStepReported = false;
        this.step = step;
        m_tempo = (percent - (float)(pb?.Value ?? 0)) / (needTime * 1000f);
    }

    /// <summary>Ends the load. The loading screen stays until the scripts remove it.</summary>
    public void UnDoLoading()
    {
        var loaded = loadSuccessCall;
        loadSuccessCall = null;
        loaded?.Notify();
        loaded?.Dispose();
        pb = null;
        SDKCenter.GetAccount().ShowToolbar(true);
        inTransition = false;
        StopRoutine(tipsRoutine);
        tips.Clear();
        DoLuaString("SceneManager:EndLoadingHandler()");
    }

    /// <summary>Runs a piece of script. Exceptions are logged.</summary>
    public void DoLuaString(string luaString)
    {
        if (luaString.Length == 0)
            return;
        try
        {
            Facade.GetManager<LuaManager>(ManagerName.Lua)?.DoString(luaString);
        }
        catch (ScriptException exception)
        {
            Log.Failure(luaString, exception);
        }
    }

    /// <summary>Loads a scene in addition to the current one. No event is raised when it has been loaded.</summary>
    public void AddLevel(int sceneIndex) => Game.Current.Scenes.Load(sceneIndex, isAdditive: true);

    public string GetSceneName() => Game.Current.Scenes.ActiveName;

    /// <summary>Called in each frame. Moves the progress bar, and notifies the managers of the load's progress.</summary>
    public void Update()
    {
        if (!inTransition)
            return;
        if (inLoadingScene && async is { IsDone: true })
        {
            inLoadingScene = false;
            RaiseScreenEvent("onSceneInitFinish", currentMapID);
            if (pb is null)
                UnDoLoading();
        }
        if (pb is null)
            return;
        if (pb.Value < toPercent)
        {
            // The speed is infinite if the target is to be reached at once.
            pb.Value = float.IsFinite(m_tempo) ? pb.Value + m_tempo * (Time.Delta * 1000f) : toPercent;
        }
        else if (!inLoadingScene && !isStepReported)
        {
            isStepReported = true;
            RaiseScreenEvent("onLoadingStep", currentMapID, step);
        }
    }

    protected override void OnFrame() => Update();

    private static void RaiseScreenEvent(string name, params object[] values)
    {
        Zaro.Event.fireIn(name, values);
        Zaro.Event.processInEvents();
    }

    private IEnumerator DoLoading(int sceneIndex)
    {
        SetToProgress(0f, 0.1f, 0);
        currentMapID = sceneIndex;
        inLoadingScene = true;
        // Reads the next scene while the loading screen fades in, but keeps the current one until it is covered.
        Game.Current.Scenes.Prepare(sceneIndex);
        while (loadingUI is { IsDestroyed: false, Alpha: < 1f })
            yield return null;
        async = Game.Current.Scenes.Load(sceneIndex);
        yield return async;
    }
}
