using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Loads the resources of the first battles in the background, once the first game scene has been loaded, and provides the loading window
/// that scripts show meanwhile.
/// </summary>
public sealed partial class ClientResPoolManager : Manager
{
    private const int FirstGameScene = 3;

    /// <summary>Number of resources that are loaded in one go. It is small, so that the progress bar is updated often.</summary>
    private const int BatchSize = 10;

    private readonly Dictionary<EResPoolType, SceneObject> poolRootObjects = [];
    private ClientResPoolBehaviour? loader;

    /// <summary>From 0 to exactly 1.</summary>
    private float progress;

    /// <summary>Names of the resources to load, by group.</summary>
    public Dictionary<string, List<string>> resPathDic { get; private set; } = [];

    /// <summary>Reads the list of resources to load. Called once, when the game is launched.</summary>
    public void InitResInfo()
    {
        Zaro.Event.registerIn(nameof(onSceneInitFinish), this, nameof(onSceneInitFinish));
        resPathDic = PreloadConfigReader.Read();
    }

    public void onSceneInitFinish(int sceneId)
    {
        if (sceneId != FirstGameScene)
            return;
        GetLoader().DelayAction(LoadGameRes, 0.03f);
        Zaro.Event.deregisterIn(nameof(onSceneInitFinish), this, nameof(onSceneInitFinish));
    }

    public void LoadGameRes()
    {
        var batches = resPathDic.SelectMany(group => SplitIntoBatches(group.Value).Select(paths => (group.Key, paths))).ToList();
        var done = 0;
        progress = batches.Count == 0 ? 1f : 0f;
        foreach (var (name, paths) in batches)
            ResourceLoad.PreloadResource(paths, false, name, () => progress = (float)++done / batches.Count, isCache: true);
    }

    public string GetPoolRootTypeName(EResPoolType type) => type is EResPoolType.ECommon or EResPoolType.EUnit ? "" : "CommonResPool";

    /// <summary>The parent object for pools of this type.</summary>
    public SceneObject PoolRootObject(EResPoolType type)
    {
        if (!poolRootObjects.TryGetValue(type, out var root))
            poolRootObjects[type] = root = new SceneObject(GetPoolRootTypeName(type), Owner);
        return root;
    }

    private static IEnumerable<List<string>> SplitIntoBatches(List<string> paths) => paths.Chunk(BatchSize).Select(batch => batch.ToList());

    private ClientResPoolBehaviour GetLoader() =>
        loader.Exists() ? loader : loader = new SceneObject("ResLoadingObj").Add<ClientResPoolBehaviour>();
}
