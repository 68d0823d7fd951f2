using Engine;

namespace GameHost;

/// <summary>Each model that is shown has a small pool of its own, which exists until the draw is cleared.</summary>
public sealed partial class recruitCameraCtorl
{
    /// <summary>The placed models, by the names of their pools.</summary>
    private Dictionary<string, SceneObject> objectPoolDic = [];

    private static ObjectPoolManager Pools => Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);

    public void AddRecruitObjectPoolDic(string poolName, string resPath)
    {
        if (!objectPoolDic.ContainsKey(poolName))
            CreateRecruitObjPool(poolName, resPath, initSize: 1, maxSize: 2);
    }

    public void ClearRecruitObjectPoolDic()
    {
        foreach (var (pool, model) in objectPoolDic)
        {
            ReturnObjectToPool(pool, model);
            DestroyRecruitObjectToPool(pool);
        }
        objectPoolDic.Clear();
        (pRecruitModelobj, wayPointsIndex) = (null, 0);
    }

    public void CreateRecruitObjPool(string poolName, string resPath, int initSize, int maxSize) =>
        Pools.CreatePool(poolName, initSize, maxSize, resPath);

    public SceneObject? GetRecruitPoolObject(string poolName) => Pools.GetObject(poolName);

    public void ReturnObjectToPool(string poolName, SceneObject model) => Pools.Release(poolName, model);

    public void DestroyRecruitObjectToPool(string poolName) => Pools.DestroyObject(poolName);
}
