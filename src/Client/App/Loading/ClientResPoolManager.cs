using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Loads what the first battles need in the background, once the first game scene stands, and shows the scripts' loading window
/// meanwhile.
/// </summary>
public sealed partial class ClientResPoolManager : Manager
{
    private const int FirstGameScene = 3;

    /// <summary>Resources loaded by one call, so that the bar moves often.</summary>
    private const int BatchSize = 10;

    private readonly Dictionary<EResPoolType, SceneObject> poolRootObjects = [];
    private ClientResPoolBehaviour? loader;

    /// <summary>0 to exactly 1.</summary>
    private float progress;

    /// <summary>The names of the resources that are loaded, by group.</summary>
    public Dictionary<string, List<string>> resPathDic { get; private set; } = [];

    /// <summary>Reads the list of what is to be loaded; runs once at the launch.</summary>
    public void InitResInfo()
    {
        Zaro.Event.registerIn(nameof(onSceneInitFinish), this, nameof(onSceneInitFinish));
        resPathDic = PreloadList.Read();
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

    /// <summary>The object below which the pools of this type keep theirs.</summary>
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
