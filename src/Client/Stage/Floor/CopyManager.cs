using System.Collections;
using Engine;
using ResManager;
using Zaro;

namespace GameHost;

/// <summary>
/// Controls the scene of a floor: runs its loading steps, keeps an object for each visible node, and shows what happens to it. It shares
/// its object with the <see cref="CopyMapManager"/>, and does not communicate with the server.
/// </summary>
public sealed partial class CopyManager : LoadingScreenController
{
    public const string namePrefPath = CopyUtil.NamePrefabPath;

    internal const string ScenePath = "EnvironmentRoot/CopySceneRoot/CopyMapRoot";

    private const string Package = "副本界面";

    /// <summary>The loading steps. The work of each starts the next; the progress bar only follows.</summary>
    private const int Common = 10, MapResources = 20, Map = 30, NearNodes = 40, Robots = 50;

    /// <summary>
    /// Value of "step" that <see cref="onLoadingStep"/> receives when the progress bar has reached an intermediate target. LoadingFinished
    /// follows when it has reached the last target.
    /// </summary>
    private const int TargetReached = 1, LoadingFinished = 2;

    private static readonly Dictionary<int, (LoadingBarTarget BarTarget, Action<CopyManager> Work)> Steps = new()
    {
        [Common] = (new(10f, 0.5f, TargetReached), floor => floor.PreloadCommon()),
        [MapResources] = (new(30f, 0.5f, TargetReached), floor => floor.PreloadCopyMap()),
        [Map] = (new(40f, 0.5f, TargetReached), floor => floor.StartRoutine(floor.InitCopyMap())),
        [NearNodes] = (new(80f, 1f, TargetReached), floor => floor.LoadNearestRing()),
        [Robots] = (new(100f, 0.1f, LoadingFinished), floor => floor.InitRobotManager()),
    };

    private static readonly string[] HandledEvents =
    [
        DungeonEventNames.UpdateNode, DungeonEventNames.Occupied, DungeonEventNames.BoxOpened,
        DungeonEventNames.AddArrow, DungeonEventNames.RemoveArrow, DungeonEventNames.UpdateDuty,
    ];

    /// <summary>Names of the preloads that are in progress. They are stopped when the player leaves the floor.</summary>
    private readonly HashSet<string> runningPreloads = [];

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
        if (step != LoadingFinished)
            return;
        // Nearby nodes now have their obstacles, and one may cover the army's recorded position.
        MapManager.RecoverArmyPosition();
        if (copyDataManager.getTargetInfo() is { } target)
            copyDataManager.MoveAndTrigger(target.floor, target.x, target.z, target.objName);
        EndLoading("GlobalFunc:LoadingCopyUi()");
        StartRoutine(DealNextLoadList());
    }

    /// <summary>Schedules the work of a step for the next frame, unless it is already the current step.</summary>
    public void SetLoadingStep(int loadingStep)
    {
        if (loadingStep != this.loadingStep)
            (this.loadingStep, inLoading) = (loadingStep, false);
    }

    public void PreloadCopyMap()
    {
        var army = MapManager.GetPlayerPrefabModelAddr(CopyMapManager.LeadingHero);
        string[] forWalking = [CopyMapManager.clickPath, CopyMapManager.strRoleLine, army, PlayerArmy.stepPath, PlayerArmy.targetPath];
        List<string> templates = [.. new DungeonFloorMapReader(MapManager.MapData).TemplatePaths().Distinct(), .. forWalking];
        Preload("preload_map", templates, () => SetLoadingStep(Map));
    }

    /// <summary>Loading continues even if the map's routine has ended with an exception.</summary>
    public IEnumerator InitCopyMap()
    {
        yield return MapManager.StartRoutine(MapManager.InitCopyMap());
        SetLoadingStep(NearNodes);
    }

    /// <summary>Starts the wandering armies on floors that have ground for them.</summary>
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
        foreach (var name in runningPreloads)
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
        step.BarTarget.Apply();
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
        runningPreloads.Add(name);
        ResourceLoad.PreloadResource(paths, bAllInAB: false, name, () =>
        {
            runningPreloads.Remove(name);
            loaded();
        }, isCache: false);
    }
}
