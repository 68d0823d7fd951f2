using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Provides all soldiers, projectiles and effects of a battle from pools. While a battle loads, it counts what the armies need and creates
/// a named pool for each object. During the fight, returned objects stay parked out of view for reuse. Methods that acquire an object
/// return null if there is none.
/// </summary>
public sealed partial class BattlePrefabManager
{
    private const string SelfSuffix = "Self";
    private const int DefaultHideLayer = 13;

    /// <summary>Far below the field, out of view.</summary>
    private static readonly Vector3 OutScreenPos = new(0f, -100f, 0f);

    private static readonly PerGame<BattlePrefabManager> Current = new(() => new BattlePrefabManager());

    private readonly Dictionary<string, string> ownPoolNames = [];
    private readonly Dictionary<string, SceneObject> storedObjects = [];

    /// <summary>Objects of the commanders' skills. They return to their pools after the battle.</summary>
    private readonly List<SceneObject> reGodObjList = new(50);

    /// <summary>Layer that the battle's cameras do not draw.</summary>
    public int HideLayer = DefaultHideLayer;

    public static BattlePrefabManager Instance => Current.Value;

    private static ObjectPoolManager Pools => Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);

    private static ConfigManager Config => InstanceManager.Config;

    /// <summary>Name of the pool for the invisible objects that carry the projectiles.</summary>
    public string Battle_Empty_Effect() => "FX_Projectile_empty_common";

    /// <summary>Prepares for a battle in the current scene.</summary>
    public void initData()
    {
        HideLayer = DefaultHideLayer;
        _ = Creator;
    }

    /// <summary>Takes an object from a pool. Its position is arbitrary: the caller must set it.</summary>
    public SceneObject? GetBattlePoolObject(string poolName)
    {
        var taken = Pools.GetObject(poolName);
        taken?.Position -= OutScreenPos;
        return taken;
    }

    /// <summary>
    /// Returns an object to its pool, which shrinks to one object with <paramref name="isNormalize"/>. If the pool does not exist, destroys
    /// the object and returns false.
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

    /// <summary>Takes an object for a commander's skill. Both camps use the same pools.</summary>
    public SceneObject? GetGodPrefabFromPool(string name, int camp = 0)
    {
        var taken = Pools.GetObject(name);
        if (taken is not null)
            reGodObjList.Add(taken);
        return taken;
    }

    /// <summary>Creates a pool. If it already exists, only its size changes.</summary>
    public void CreateBattleObjPool(string poolName, string path, int initSize, int maxSize) =>
        Pools.CreatePool(poolName, initSize, maxSize, path);

    public void CreateBattleObjPool(string poolName, string path, int initSize, int maxSize, out Template? prefab, int camp) =>
        Pools.CreatePool(PoolOf(poolName, camp), initSize, maxSize, path, out prefab);

    /// <summary>Changes the size of a pool. When it grows, its limit increases by <paramref name="maxSize"/>.</summary>
    public void ReSetPoolSize(string poolName, int initSize, int maxSize) => Pools.SetPoolLimit(poolName, initSize, maxSize);

    public int GetPoolSize(string poolName) => Pools.GetPoolSize(poolName);

    public bool DestroyBattleObjectToPool(string poolName) => Pools.DestroyObject(poolName);

    /// <summary>Removes the last "(Clone)" from the name of an instance, which gives the name of its pool.</summary>
    private static string SimplificationClone(string name) =>
        name.LastIndexOf(CommonString.Clone_Name, StringComparison.Ordinal) is > 0 and var end ? name[..end] : name;

    /// <summary>Returns the name of the pool for a model. The player's soldiers have pools of their own, with other names.</summary>
    private string PoolOf(string name, int camp)
    {
        if (camp != (int)Camp.Self)
            return name;
        if (!ownPoolNames.TryGetValue(name, out var pool))
            ownPoolNames[name] = pool = name + SelfSuffix;
        return pool;
    }
}
