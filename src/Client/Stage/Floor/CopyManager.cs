using System.Collections;
using Engine;
using ResManager;
using Zaro;

namespace GameHost;

/// <summary>
/// Runs the scene of a floor: leads its loading, keeps an object for each node that is to be seen, and shows what happens to them.
/// It sits beside the <see cref="CopyMapManager"/>, and never talks to the server.
/// </summary>
public sealed partial class CopyManager : LoadingScreenController
{
    public const string namePrefPath = CopyUtil.NamePrefabPath;

    internal const string ScenePath = "EnvironmentRoot/CopySceneRoot/CopyMapRoot";

    private const string Package = "副本界面";

    /// <summary>The steps of the loading. The work of each leads on to the next; the bar only follows.</summary>
    private const int Common = 10, MapResources = 20, Map = 30, NearNodes = 40, Robots = 50;

    /// <summary>What the bar tells when it has reached a goal.</summary>
    private const int InProgress = 1, Full = 2;

    private static readonly Dictionary<int, (ProgressTarget Bar, Action<CopyManager> Work)> Steps = new()
    {
        [Common] = (new(10f, 0.5f, InProgress), floor => floor.PreloadCommon()),
        [MapResources] = (new(30f, 0.5f, InProgress), floor => floor.PreloadCopyMap()),
        [Map] = (new(40f, 0.5f, InProgress), floor => floor.StartRoutine(floor.InitCopyMap())),
        [NearNodes] = (new(80f, 1f, InProgress), floor => floor.LoadNearestRing()),
        [Robots] = (new(100f, 0.1f, Full), floor => floor.InitRobotManager()),
    };

    private static readonly string[] HandledEvents =
    [
        StageEvents.UpdateNode, StageEvents.Occupied, StageEvents.BoxOpened,
        StageEvents.AddArrow, StageEvents.RemoveArrow, StageEvents.UpdateDuty,
    ];

    /// <summary>The names of the preloads that are under way.</summary>
    private readonly HashSet<string> loadAsyncDic = [];

    private int loadingStep;
    private bool inLoading;
    private int enteredFloor;
    private ConfigManager configManager = null!;
    private CopyDataManager copyDataManager = null!;

    private static CopyMapManager MapManager => CopyMapManager.Current!;

    public override void onSceneInitFinish(int mapID)
    {
        if (mapID != (int)SceneName.GameCopy)
            return;
        InitLoadData();
        SetLoadingStep(Common);
        Log.Info("-------------------onSceneInitFinish---------------");
    }

    public override void onLoadingStep(int mapID, int step)
    {
        if (step != Full)
            return;
        // The nodes near it are there by now, and one may stand where it stood.
        MapManager.RecoverArmyPosition();
        if (copyDataManager.getTargetInfo() is { } target)
            copyDataManager.MoveAndTrigger(target.floor, target.x, target.z, target.objName);
        EndLoading("GlobalFunc:LoadingCopyUi()");
        StartRoutine(DealNextLoadList());
    }

    /// <summary>The next frame does the work of this step, unless it is the present one.</summary>
    public void SetLoadingStep(int loadingStep)
    {
        if (loadingStep != this.loadingStep)
            (this.loadingStep, inLoading) = (loadingStep, false);
    }

    public void PreloadCopyMap()
    {
        var army = MapManager.GetPlayerPrefabModelAddr(CopyMapManager.LeadingHero);
        string[] forWalking = [CopyMapManager.clickPath, CopyMapManager.strRoleLine, army, PlayerArmy.stepPath, PlayerArmy.targetPath];
        Preload("preload_map", [.. new MapDocumentReader(MapManager.MapData).TemplatePaths().Distinct(), .. forWalking], () =>
            SetLoadingStep(Map));
    }

    /// <summary>The loading goes on also when the map's routine has ended with a failure.</summary>
    public IEnumerator InitCopyMap()
    {
        yield return MapManager.StartRoutine(MapManager.InitCopyMap());
        SetLoadingStep(NearNodes);
    }

    /// <summary>Other armies wander on the floors that have ground for them.</summary>
    public void InitRobotManager()
    {
        if (enteredFloor >= CopyRobotManager.RobotLimitFloor && enteredFloor <= CopyRobotManager.RobotLimitMaxFloor
            && NavMeshSourceTag.m_AeasIndexsList.Contains(CopyRobotManager.PuppetAreaIndex))
            Owner.GetOrAdd<CopyRobotManager>().EndPoint = copyDataManager.GetRobotEndVec();
    }

    protected override void OnCreate()
    {
        ExUIPackage.LoadPackage(Package);
        (configManager, copyDataManager) = (InstanceManager.Config, InstanceManager.CopyData);
        enteredFloor = copyDataManager.GetCurrentFloor();
        copyDataManager.IsInCopy = true;
        Log.Info("-----------------------------CopyManager----------------------");
        foreach (var name in HandledEvents)
            Event.registerIn(name, this, name);
        base.OnCreate();
    }

    protected override void OnDestroyed()
    {
        foreach (var name in loadAsyncDic)
            ResourceLoad.StopPreloadByName(name);
        copyDataManager.IsInCopy = false;
        base.OnDestroyed();
        ExUIPackage.UnloadPackage(Package);
    }

    protected override void OnFrame()
    {
        if (inLoading)
            return;
        inLoading = true;
        if (!Steps.TryGetValue(loadingStep, out var step))
            return;
        step.Bar.Apply();
        step.Work(this);
    }

    private void PreloadCommon()
    {
        var tips = Enum.GetValues<DutyTipEffect>().Skip(1).Select(tip => CopyUtil.DutyTipFolder + CopyUtil.GetDutyTipEffect(tip));
        string[] circles = [CopyUtil.StateEffect_Red, CopyUtil.StateEffect_Red2, CopyUtil.StateEffect_Green];
        Preload("preload_common", [namePrefPath, .. tips, .. circles], () => SetLoadingStep(MapResources));
    }

    private void Preload(string name, List<string> paths, Action loaded)
    {
        loadAsyncDic.Add(name);
        ResourceLoad.PreloadResource(paths, bAllInAB: false, name, () =>
        {
            loadAsyncDic.Remove(name);
            loaded();
        }, isCache: false);
    }
}
