using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Reuses instances of a template. Idle instances are inactive children of the pool's root. Users can move an instance anywhere, and return
/// it from there.
/// </summary>
public sealed class GameObjectPool
{
    /// <summary>Position at which instances are created in advance: far below the scene, where no camera sees them.</summary>
    private static readonly Vector3 PoolObjectPosition = new(0f, -100f, 0f);

    private readonly SceneObject poolRoot;
    private readonly Stack<SceneObject> availableObjStack = [];

    /// <param name="template">Can be null if the pool is to hold no instances.</param>
    internal GameObjectPool(Template? template, int initCount, int maxSize, SceneObject root)
    {
        PoolObjectPrefab = template;
        PoolSize = initCount;
        MaxSize = maxSize;
        poolRoot = root;
        Prewarm(initCount);
    }

    public Template? PoolObjectPrefab { get; }

    /// <summary>Number of all instances that the pool has created, idle or in use.</summary>
    public int PoolSize { get; private set; }

    /// <summary>Number of idle instances, which are ready to be used.</summary>
    public int CurSize => availableObjStack.Count;

    /// <summary>Maximum number of instances, idle or in use. Until it is reached, the pool creates an instance when none is idle.</summary>
    public int MaxSize { get; private set; }

    /// <summary>Returns an active instance, or null if all are in use and the pool cannot grow.</summary>
    public SceneObject? NextAvailableObject()
    {
        EnsureIdle(1);
        if (!availableObjStack.TryPop(out var taken) || !taken.Exists())
            return null;
        taken.Active = true;
        return taken;
    }

    /// <summary>
    /// Creates instances until <paramref name="count"/> of them are idle, or until the pool has reached its maximum size.
    /// </summary>
    public void EnsureIdle(int count)
    {
        var missing = Math.Min(count - CurSize, MaxSize - PoolSize);
        if (missing <= 0 || PoolObjectPrefab is null)
            return;
        PoolSize += missing;
        foreach (var created in PoolObjectPrefab.InstantiateMany(missing, poolRoot))
            AddIdle(created);
    }

    /// <summary>Returns an instance to the pool. An idle instance is not added again, because two users would then get it.</summary>
    public void ReturnObjectToPool(SceneObject? instance)
    {
        if (instance.Exists() && (instance.Active || !availableObjStack.Contains(instance)))
            AddIdle(instance);
    }

    /// <summary>Returns an instance to the pool, and shrinks the pool to a single instance.</summary>
    public void NormalizeObjPool(SceneObject? instance)
    {
        if (!instance.Exists())
            return;
        ReturnObjectToPool(instance);
        DestroyIdle(availableObjStack.Count - 1);
        PoolSize = 1;
    }

    /// <summary>
    /// Creates or destroys instances until the pool's size is <paramref name="initCount"/>. When the pool grows, its maximum size grows by
    /// <paramref name="maxCount"/> or, if that is 0, by the number of created instances.
    /// </summary>
    public void SetPoolLimit(int initCount, int maxCount)
    {
        if (PoolObjectPrefab is null)
            return;
        var growth = initCount - PoolSize;
        PoolSize = initCount;
        if (growth < 0)
            DestroyIdle(-growth);
        if (growth <= 0)
            return;
        Prewarm(growth);
        MaxSize += maxCount != 0 ? maxCount : growth;
    }

    /// <summary>Raises the maximum size of the pool to this number. A smaller number has no effect.</summary>
    public void RaiseMaxSize(int maxSize) => MaxSize = Math.Max(MaxSize, maxSize);

    /// <summary>Gives up the instances in use. They then belong to their users.</summary>
    public void UpdatePoolSize()
    {
        MaxSize += CurSize - PoolSize;
        PoolSize = CurSize;
    }

    /// <summary>Destroys the idle instances and unloads the template.</summary>
    public void DestroyObject()
    {
        DestroyIdle(CurSize);
        ResourceLoad.UnloadResource(PoolObjectPrefab);
    }

    private void Prewarm(int count)
    {
        if (count <= 0)
            return;
        foreach (var created in PoolObjectPrefab!.InstantiateMany(count, poolRoot))
        {
            created.Position += PoolObjectPosition;
            AddIdle(created);
        }
    }

    private void AddIdle(SceneObject instance)
    {
        instance.Active = false;
        availableObjStack.Push(instance);
        if (instance.Parent != poolRoot)
            instance.Parent = poolRoot;
    }

    private void DestroyIdle(int count)
    {
        for (; count > 0 && availableObjStack.TryPop(out var parked); count--)
            Game.Current.Objects.Destroy(parked);
    }
}
