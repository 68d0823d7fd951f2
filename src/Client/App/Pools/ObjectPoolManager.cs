using Engine;
using ResManager;

namespace GameHost;

/// <summary>Pools of scene objects by name, so that soldiers, projectiles and effects are not created and destroyed during play.</summary>
public sealed partial class ObjectPoolManager : Manager
{
    private readonly Dictionary<string, GameObjectPool> gameObjectPools = [];

    private SceneObject PoolRoot => field ??= new SceneObject("ObjectPool", Owner);

    /// <summary>
    /// Creates a pool for the template at <paramref name="resPath"/>. An existing pool is only resized. Null if there is no such template.
    /// </summary>
    public GameObjectPool? CreatePool(string poolName, int initSize, int maxSize, string resPath) =>
        GetPool(poolName) is { } existing
            ? Resize(existing, initSize)
            : MakePool(poolName, initSize, maxSize, resPath, text => Log.Error(text));

    /// <summary>As the other overload, for a template that may be missing. Also returns the template.</summary>
    public GameObjectPool? CreatePool(string poolName, int initSize, int maxSize, string resPath, out Template? prefab)
    {
        var pool = GetPool(poolName) is { } existing
            ? Resize(existing, initSize)
            : MakePool(poolName, initSize, maxSize, resPath, text => Log.Warning(text));
        prefab = pool?.PoolObjectPrefab;
        return pool;
    }

    public GameObjectPool? GetPool(string poolName) => gameObjectPools.GetValueOrDefault(poolName);

    /// <summary>An active instance; null if there is no such pool, or if all its instances are in use.</summary>
    public SceneObject? GetObject(string poolName) => GetPool(poolName)?.NextAvailableObject();

    /// <summary>Returns an instance to its pool. With <paramref name="isNormalize"/>, the pool shrinks to a single instance.</summary>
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

    /// <summary>Destroys a pool with its idle instances; those in use are kept.</summary>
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

    /// <summary>Makes every pool give up its instances in use, and destroys the pools that have no others.</summary>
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
    /// Returns all active instances that are still children of the pools' root. Only finds pools that are named after their template.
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
