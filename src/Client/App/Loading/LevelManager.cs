using System.Collections;
using Engine;
using Lua;
using Vrk;

namespace GameHost;

/// <summary>
/// Loads scenes by their number, behind the loading screen if that is asked for. The managers of the new scene hear of it through
/// the in-events "onSceneInitFinish" and, each time the bar has reached its goal, "onLoadingStep"; they move the bar on and say
/// when they are done.
/// </summary>
public sealed partial class LevelManager : Manager
{
    /// <summary>Devices below this memory level cannot hold two large scenes.</summary>
    private const int MinMemoryLevelForTwoScenes = 2;

    /// <summary>The scene whose load was started last.</summary>
    public int currentMapID;

    /// <summary>Where the bar is going, in percent.</summary>
    public float toPercent;

    /// <summary>How fast it goes there, in percent per millisecond.</summary>
    public float m_tempo = 1f;

    private readonly LoadingTips tips = new();
    private LuaFunction? loadSuccessCall;
    private SceneLoadOperation? async;
    private bool inTransition;
    private bool inLoadingScene;
    private bool eventStatus;
    private int step;

    /// <summary>A load is under way, so no other can be started.</summary>
    public bool IsLoading => inTransition;

    /// <summary>
    /// Starts to load a scene and calls <paramref name="callFunc"/> when its managers are done. Ignored while another load is under
    /// way; only the transition scene asks for the next one, and the first caller's function then stays.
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

    /// <summary>Sends the bar to <paramref name="percent"/>; "onLoadingStep" tells <paramref name="step"/> when it is there.</summary>
    public void SetToProgress(float percent, float needTime, int step)
    {
        toPercent = percent;
        eventStatus = false;
        this.step = step;
        m_tempo = (percent - (float)(pb?.Value ?? 0)) / (needTime * 1000f);
    }

    /// <summary>Ends the load. The loading screen stays until the scripts take it away.</summary>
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

    /// <summary>Runs a piece of script. A failure in it is logged.</summary>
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

    /// <summary>Loads a scene beside the present one. Nothing tells of its end.</summary>
    public void AddLevel(int sceneIndex) => Game.Current.Scenes.Load(sceneIndex, beside: true);

    public string GetSceneName() => Game.Current.Scenes.ActiveName;

    /// <summary>Runs in each frame: moves the bar and tells the managers how far the load has come.</summary>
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
            pb.Value += m_tempo * (Time.Delta * 1000f);
        }
        else if (!inLoadingScene && !eventStatus)
        {
            eventStatus = true;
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
        // Reads the next scene while the loading screen fades in, but keeps the present one until it is covered.
        Game.Current.Scenes.Prepare(sceneIndex);
        while (loadingUI is { IsDestroyed: false, Alpha: < 1f })
            yield return null;
        async = Game.Current.Scenes.Load(sceneIndex);
        yield return async;
    }
}
