using Engine;

namespace GameHost;

/// <summary>The line-ups, and the figures that the corps screens show one after the other.</summary>
public sealed partial class CorpsDataManager
{
    public const string CorpsPoolName = "CorpsPic";

    /// <summary>Show models by name, with their place in the window.</summary>
    public Dictionary<string, int> m_poolNameMap = [];

    private const int LineUps = 6;
    private const int Frames = 12;
    private const int NeighboursReady = 3;
    private const int NoneShown = -1;

    private readonly Dictionary<int, Dictionary<string, uint>> lineUps = [];
    private ObjectPoolManager pools = null!;
    private ObjectLimitManager? windows;
    private int lastShown = NoneShown;

    public void AddEmbattleData(int index, int place, uint tid) => AddEmbattleDataByKey(index, FrameName(place), tid);

    public void AddEmbattleDataByKey(int index, string frame, uint tid)
    {
        if (!lineUps.TryGetValue(index, out var lineUp))
            lineUps[index] = lineUp = [];
        lineUp[frame] = tid;
    }

    public Dictionary<string, uint>? GetEmbatData(int index) => lineUps.GetValueOrDefault(index);

    /// <summary>The troop in a frame of a line-up; 0 when it is empty.</summary>
    public uint GetEmbatDataTid(int index, string frame) => GetEmbatData(index)?.GetValueOrDefault(frame) ?? 0;

    /// <summary>The line-ups are kept by the server; these two exist for the scripts that call them.</summary>
    public void InitEmbattleFromConfig()
    {
    }

    public void SaveEmbattleToConfig()
    {
    }

    /// <summary>Lines up the pictures of all corps that were looked up and may be shown.</summary>
    public void preloadCorpsShowModelTemp()
    {
        var shown = config.getBaseCorpsConfig().Values.Where(corps => corps.enable);
        List<string> pictures = [.. shown.Select(corps => corps._picture).OfType<string>()];
        SetShowModels(pictures);
        CreateLimitPool(CorpsPoolName, pictures);
    }

    public void CreateLimitPool(string name, List<string> names) => Windows()?.GenerateLimitObjList(name, names, 0, NeighboursReady);

    public void UpdateLimitPrefList(string name, string[] names)
    {
        SetShowModels(names);
        Windows()?.UpdateLimitPrefList(CorpsPoolName, [.. names]);
    }

    public void CreateObjPool(string name, string path, int initSize, int maxSize) => pools.CreatePool(name, initSize, maxSize, path);

    /// <summary>A show model, for which the window moves along, or an object of the pool of this name.</summary>
    public SceneObject? GetPoolObject(string name)
    {
        if (!m_poolNameMap.TryGetValue(name, out var index))
            return pools.GetObject(name);
        var steps = lastShown == NoneShown ? int.MaxValue : index - lastShown;
        lastShown = index;
        switch (steps)
        {
            case 0: return windows?.CurObjectFromLimit(CorpsPoolName);
            case 1: return windows?.NextObjectFromLimit(CorpsPoolName);
            case -1: return windows?.LastObjectFromLimit(CorpsPoolName);
            default:
                windows?.InitLimitList(CorpsPoolName, index);
                return windows?.CurObjectFromLimit(CorpsPoolName);
        }
    }

    public void ReturnObjectToPool(string name, SceneObject held)
    {
        if (m_poolNameMap.ContainsKey(name))
            windows?.ReleaseObject(name, held);
        else
            pools.Release(name, held, false);
    }

    public void DestroyObjectToPool(string name)
    {
        if (m_poolNameMap.TryGetValue(name, out var index))
            windows?.DestoryObject(CorpsPoolName, index);
        else
            pools.DestroyObject(name);
    }

    /// <summary>Show models go with their window; this exists for the scripts that call it.</summary>
    public void DestroyCorpsShowModel()
    {
    }

    private static string FrameName(int place) => $"{CommonString.EmbattleFrame_Name}{place:00}";

    private void FindPools()
    {
        pools = Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        windows = Facade.GetManager<ObjectLimitManager>(ManagerName.ObjectLimitPool);
    }

    private void InitEmbattleTable()
    {
        for (var index = 0; index < LineUps; index++)
            for (var place = 1; place <= Frames; place++)
                AddEmbattleData(index, place, 0);
    }

    private ObjectLimitManager? Windows()
    {
        if (windows is null)
            Log.Error("objectLimitManager is null!");
        return windows;
    }

    private void SetShowModels(IEnumerable<string> names)
    {
        m_poolNameMap.Clear();
        foreach (var (place, name) in names.Index())
            m_poolNameMap.TryAdd(name, place);
    }
}
