using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Instances of one template that are made once and used again. Those at rest are inactive and stand below the pool's
/// root; whoever takes one may move it anywhere and hands it back where it is.
/// </summary>
public sealed class GameObjectPool
{
    /// <summary>Instances made ahead stand this far from their place, where no camera sees them.</summary>
    private static readonly Vector3 PoolObjectPosition = new(0f, -100f, 0f);

    private readonly SceneObject poolRoot;
    private readonly Stack<SceneObject> availableObjStack = [];

    /// <param name="template">May be missing as long as the pool is to hold nothing.</param>
    internal GameObjectPool(Template? template, int initCount, int maxSize, SceneObject root)
    {
        (PoolObjectPrefab, PoolSize, MaxSize, poolRoot) = (template, initCount, maxSize, root);
        Prewarm(initCount);
    }

    public Template? PoolObjectPrefab { get; }

    /// <summary>How many instances the pool counts as its own, those in use among them.</summary>
    public int PoolSize { get; private set; }

    /// <summary>How many instances at rest there are.</summary>
    public int CurSize => availableObjStack.Count;

    /// <summary>Up to this size an instance is made when none is at rest.</summary>
    public int MaxSize { get; private set; }

    /// <summary>An active instance, or null when all are in use and the pool may not grow.</summary>
    public SceneObject? NextAvailableObject()
    {
        EnsureIdle(1);
        if (!availableObjStack.TryPop(out var taken) || !taken.Exists())
            return null;
        taken.Active = true;
        return taken;
    }

    /// <summary>Has so many instances at rest, as far as it may grow. Those that are missing are made together.</summary>
    public void EnsureIdle(int count)
    {
        var missing = Math.Min(count - CurSize, MaxSize - PoolSize);
        if (missing <= 0 || PoolObjectPrefab is null)
            return;
        PoolSize += missing;
        foreach (var created in PoolObjectPrefab.InstantiateMany(missing, poolRoot))
            Park(created);
    }

    /// <summary>Takes an instance back. One that is at rest already stays so, or two users would get the same.</summary>
    public void ReturnObjectToPool(SceneObject? instance)
    {
        if (instance.Exists() && (instance.Active || !availableObjStack.Contains(instance)))
            Park(instance);
    }

    /// <summary>Takes an instance back and keeps one alone.</summary>
    public void NormalizeObjPool(SceneObject? instance)
    {
        if (!instance.Exists())
            return;
        ReturnObjectToPool(instance);
        DestroyParked(availableObjStack.Count - 1);
        PoolSize = 1;
    }

    /// <summary>
    /// Makes or destroys instances until the pool counts <paramref name="initCount"/>. When it grows, its limit grows by
    /// <paramref name="maxCount"/> or, where that is 0, by as many as were made.
    /// </summary>
    public void SetPoolLimit(int initCount, int maxCount)
    {
        if (PoolObjectPrefab is null)
            return;
        var growth = initCount - PoolSize;
        PoolSize = initCount;
        if (growth < 0)
            DestroyParked(-growth);
        if (growth <= 0)
            return;
        Prewarm(growth);
        MaxSize += maxCount != 0 ? maxCount : growth;
    }

    /// <summary>Raises the limit, where it is lower.</summary>
    public void RaiseMaxSize(int maxSize) => MaxSize = Math.Max(MaxSize, maxSize);

    /// <summary>Gives up the instances in use: from now on they belong to whoever has them.</summary>
    public void UpdatePoolSize()
    {
        MaxSize += CurSize - PoolSize;
        PoolSize = CurSize;
    }

    /// <summary>Destroys what is at rest and lets the template go.</summary>
    public void DestroyObject()
    {
        DestroyParked(CurSize);
        ResourceLoad.UnloadResource(PoolObjectPrefab);
    }

    private void Prewarm(int count)
    {
        if (count <= 0)
            return;
        foreach (var created in PoolObjectPrefab!.InstantiateMany(count, poolRoot))
        {
            created.Position += PoolObjectPosition;
            Park(created);
        }
    }

    private void Park(SceneObject instance)
    {
        instance.Active = false;
        availableObjStack.Push(instance);
        if (instance.Parent != poolRoot)
            instance.Parent = poolRoot;
    }

    private void DestroyParked(int count)
    {
        for (; count > 0 && availableObjStack.TryPop(out var parked); count--)
            Game.Current.Objects.Destroy(parked);
    }
}
