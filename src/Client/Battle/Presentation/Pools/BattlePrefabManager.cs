using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Hands out every soldier, projectile and effect of a battle, and takes them back. While a battle loads it counts what the armies
/// need and makes a named pool for each; during the fight it keeps what comes back parked out of sight, ready for the next take.
/// A take that finds nothing gives null.
/// </summary>
public sealed partial class BattlePrefabManager
{
    private const string SelfSuffix = "Self";
    private const int DefaultHideLayer = 13;

    /// <summary>Far below the field, where nobody looks.</summary>
    private static readonly Vector3 OutScreenPos = new(0f, -100f, 0f);

    private static readonly PerGame<BattlePrefabManager> Current = new(() => new BattlePrefabManager());

    private readonly Dictionary<string, string> selfPoolName = [];
    private readonly Dictionary<string, SceneObject> outScreenObjectTemp = [];

    /// <summary>The commanders' skill objects, which go back to their pools when the battle is over.</summary>
    private readonly List<SceneObject> reGodObjList = new(50);

    /// <summary>The layer that the battle's cameras do not draw.</summary>
    public int HideLayer = DefaultHideLayer;

    public static BattlePrefabManager Instance => Current.Value;

    private static ObjectPoolManager Pools => Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);

    private static ConfigManager Config => InstanceManager.Config;

    /// <summary>The pool of the carrier that flies with every projectile.</summary>
    public string Battle_Empty_Effect() => "FX_Projectile_empty_common";

    /// <summary>Makes the manager ready for a battle in the present scene.</summary>
    public void initData()
    {
        HideLayer = DefaultHideLayer;
        _ = Creator;
    }

    /// <summary>An object that stands 100 above where it rested: always place what you take.</summary>
    public SceneObject? GetBattlePoolObject(string poolName)
    {
        var taken = Pools.GetObject(poolName);
        taken?.Position -= OutScreenPos;
        return taken;
    }

    /// <summary>
    /// With <paramref name="isNormalize"/> the pool shrinks to one object. False when there is no pool: the object is destroyed.
    /// </summary>
    public bool ReturnBattleObjectToPool(string poolName, SceneObject? obj, bool isNormalize = false)
    {
        if (obj is not null)
        {
            activityObjList.Remove(obj);
            obj.Position += OutScreenPos;
        }
        if (Pools.Release(SimplificationClone(poolName), obj, isNormalize))
            return true;
        Game.Current.Objects.Destroy(obj);
        return false;
    }

    /// <summary>An object of a commander's skill. Both camps take from the same pool.</summary>
    public SceneObject? GetGodPrefabFromPool(string name, int camp = 0)
    {
        var taken = Pools.GetObject(name);
        if (taken is not null)
            reGodObjList.Add(taken);
        return taken;
    }

    /// <summary>A pool that exists already only takes the size.</summary>
    public void CreateBattleObjPool(string poolName, string path, int initSize, int maxSize) =>
        Pools.CreatePool(poolName, initSize, maxSize, path);

    public void CreateBattleObjPool(string poolName, string path, int initSize, int maxSize, out Template? prefab, int camp) =>
        Pools.CreatePool(PoolOf(poolName, camp), initSize, maxSize, path, out prefab);

    /// <summary>Where the pool grows, its limit grows by <paramref name="maxSize"/>.</summary>
    public void ReSetPoolSize(string poolName, int initSize, int maxSize) => Pools.SetPoolLimit(poolName, initSize, maxSize);

    public int GetPoolSize(string poolName) => Pools.GetPoolSize(poolName);

    public bool DestroyBattleObjectToPool(string poolName) => Pools.DestroyObject(poolName);

    /// <summary>The name of an instance without its last "(Clone)": that of its pool.</summary>
    private static string SimplificationClone(string name) =>
        name.LastIndexOf(CommonString.Clone_Name, StringComparison.Ordinal) is > 0 and var end ? name[..end] : name;

    private string PoolOf(string name, int camp)
    {
        if (camp != (int)Camp.Self)
            return name;
        if (!selfPoolName.TryGetValue(name, out var pool))
            selfPoolName[name] = pool = name + SelfSuffix;
        return pool;
    }
}
