using Engine;
using ResManager;

namespace GameHost;

/// <summary>Pools of scene objects by name, so that play neither makes nor destroys soldiers, arrows and effects.</summary>
public sealed partial class ObjectPoolManager : Manager
{
    private readonly Dictionary<string, GameObjectPool> gameObjectPools = [];

    private SceneObject PoolRoot => field ??= new SceneObject("ObjectPool", Owner);

    /// <summary>
    /// Makes a pool over the template at <paramref name="resPath"/>. A pool that exists already is only resized.
    /// Null when there is no such template.
    /// </summary>
    public GameObjectPool? CreatePool(string poolName, int initSize, int maxSize, string resPath) =>
        GetPool(poolName) is { } existing ? Resize(existing, initSize) : MakePool(poolName, initSize, maxSize, resPath, text => Log.Error(text));

    /// <summary>The same for a template that may well be missing; gives it too.</summary>
    public GameObjectPool? CreatePool(string poolName, int initSize, int maxSize, string resPath, out Template? prefab)
    {
        var pool = GetPool(poolName) is { } existing
            ? Resize(existing, initSize)
            : MakePool(poolName, initSize, maxSize, resPath, text => Log.Warning(text));
        prefab = pool?.PoolObjectPrefab;
        return pool;
    }

    public GameObjectPool? GetPool(string poolName) => gameObjectPools.GetValueOrDefault(poolName);

    /// <summary>An active instance; null when there is no such pool or all its instances are in use.</summary>
    public SceneObject? GetObject(string poolName) => GetPool(poolName)?.NextAvailableObject();

    /// <summary>Hands an instance back. With <paramref name="isNormalize"/> the pool shrinks to a single one.</summary>
    public bool Release(string poolName, SceneObject? instance, bool isNormalize = false)
    {
        if (FindPool(poolName) is not { } pool)
            return false;
        if (isNormalize)
            pool.NormalizeObjPool(instance);
        else
            pool.ReturnObjectToPool(instance);
        return true;
    }

    /// <summary>Destroys the pool with all instances at rest; those in use stay.</summary>
    public bool DestroyObject(string poolName)
    {
        if (FindPool(poolName) is not { } pool)
            return false;
        gameObjectPools.Remove(poolName);
        pool.DestroyObject();
        return true;
    }

    public void DestroyAllObject() => FuzzyDestroyPools("");

    /// <summary>Destroys every pool whose name contains <paramref name="key"/>.</summary>
    public void FuzzyDestroyPools(string key) => DestroyPools(pool => pool.Key.Contains(key, StringComparison.Ordinal));

    /// <summary>Lets every pool give up the instances in use, and destroys the pools that have no other.</summary>
    public void UpdateObjectPoolSize()
    {
        foreach (var pool in gameObjectPools.Values)
            pool.UpdatePoolSize();
        DestroyPools(pool => pool.Value.PoolSize < 1);
    }

    public void SetPoolLimit(string poolName, int count, int maxCount) => GetPool(poolName)?.SetPoolLimit(count, maxCount);

    public int GetPoolSize(string poolName) => GetPool(poolName)?.PoolSize ?? 0;

    public int GetPoolCurSize(string poolName) => GetPool(poolName)?.CurSize ?? 0;

    public int GetPoolMaxSize(string poolName) => GetPool(poolName)?.MaxSize ?? 0;

    /// <summary>
    /// Takes back every active instance that still stands below the pools' root, where pools are named after their templates.
    /// </summary>
    public void ReturnAllPoolsObjEditor()
    {
        foreach (var instance in PoolRoot.Children)
            if (instance.Active)
                GetPool(instance.Name.Replace(CommonString.Clone_Name, ""))?.ReturnObjectToPool(instance);
    }

    private static GameObjectPool Resize(GameObjectPool pool, int size)
    {
        pool.SetPoolLimit(size, 0);
        return pool;
    }

    private GameObjectPool? MakePool(string poolName, int initSize, int maxSize, string resPath, Action<string> report)
    {
        var prefab = ResourceLoad.LoadResource<Template>(resPath);
        if (prefab is null)
            report($"CreatePool error prefab is null = {resPath}");
        if (prefab is null && initSize > 0)
        {
            Log.Error($"!!!!!!!!!!!!!!!!poolNamePath NO poolObjectPrefab, poolName = {poolName}");
            return null;
        }
        return gameObjectPools[poolName] = new GameObjectPool(prefab, initSize, maxSize, PoolRoot);
    }

    private GameObjectPool? FindPool(string poolName)
    {
        var pool = GetPool(poolName);
        if (pool is null)
            Log.Warning($"No pool available with name: {poolName}");
        return pool;
    }

    private void DestroyPools(Func<KeyValuePair<string, GameObjectPool>, bool> condition)
    {
        foreach (var (name, _) in gameObjectPools.Where(condition).ToArray())
            DestroyObject(name);
    }
}
