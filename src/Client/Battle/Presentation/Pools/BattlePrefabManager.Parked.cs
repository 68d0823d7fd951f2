using Engine;

namespace GameHost;

/// <summary>Projectiles and effects. An acquired object is active and on the visible layer; the caller must set its position.</summary>
public sealed partial class BattlePrefabManager
{
    private const int VisibleLayer = 0;

    /// <summary>Maximum number of hit flashes of one kind at the same time. More would only hide the fight.</summary>
    private const int MaxPerKind = 96;

    private readonly OffscreenPool<CProjectile> trajectoryDic = new();
    private readonly OffscreenPool<CProjectile_ex> trajectoryExDic = new();
    private readonly OffscreenPool<MomentAnimator> particleSystemDic = new();
    private readonly OffscreenPool<StateBuffEffect> stateEffectDic = new();
    private readonly OffscreenPool<ActionEventsEffect> actionEventsEffectDic = new();
    private readonly OffscreenPool<ModeEffect> modeEffectDic = new();

    /// <summary>
    /// All objects that were acquired from the pools and not returned to them. They are destroyed when the pools are cleared.
    /// </summary>
    private readonly HashSet<SceneObject> activityObjList = new(100);

    public CProjectile? GetBattlePoolObjectToOutScreen(string poolName)
    {
        var projectile = Acquire(trajectoryDic, poolName);
        if (projectile is null && trajectoryDic.HasPool(poolName))
            Log.Info($"GetBattlePoolObjectToOutScreen == null, name = {poolName}");
        projectile?.SetLayer(VisibleLayer);
        return projectile;
    }

    public void ReturnBattleObjectToOutScreen(string poolName, CProjectile projectile)
    {
        projectile.SetLayer(HideLayer);
        Park(trajectoryDic, poolName, projectile);
    }

    public void ReturnBattleObjectExToOutScreen(string poolName, CProjectile_ex projectile)
    {
        projectile.SetLayer(HideLayer);
        Park(trajectoryExDic, poolName, projectile);
    }

    public MomentAnimator? GetMomentAnimatorToOutScreen(string poolName) => Acquire(particleSystemDic, poolName, MaxPerKind);

    public void ReturnMomentAnimatorToOutScreen(string poolName, MomentAnimator effect) =>
        ParkEffect(particleSystemDic, poolName, effect);

    public StateBuffEffect? GetStateBuffEffectToOutScreen(string poolName) => Acquire(stateEffectDic, poolName);

    public void ReturnStateBuffEffectToOutScreen(string poolName, StateBuffEffect effect) => ParkEffect(stateEffectDic, poolName, effect);

    public ActionEventsEffect? GetActionEventsEffectToOutScreen(string poolName, int camp = 0) => Acquire(actionEventsEffectDic, poolName);

    public void ReturnActionEventsEffectToOutScreen(string poolName, ActionEventsEffect effect, int camp = 0) =>
        ParkEffect(actionEventsEffectDic, poolName, effect);

    public ModeEffect? GetModeEffectToOutScreen(string poolName) => Acquire(modeEffectDic, poolName);

    public void ReturnModeEffectToOutScreen(string poolName, ModeEffect effect) => ParkEffect(modeEffectDic, poolName, effect);

    private T? Acquire<T>(OffscreenPool<T> pool, string poolName, int max = int.MaxValue) where T : Component
    {
        if ((pool.Acquire(poolName) ?? CreateUpTo<T>(poolName, max)) is not { } taken)
            return null;
        taken.Owner.Layer = VisibleLayer;
        return taken;
    }

    private T? CreateUpTo<T>(string poolName, int max) where T : Component
    {
        if (Pools.GetPool(poolName) is { } pool && pool.PoolSize - pool.CurSize >= max || GetBattlePoolObject(poolName) is not { } drawn)
            return null;
        if (drawn.Get<T>() is not { } component)
        {
            ReturnBattleObjectToPool(poolName, drawn, false); // the effect is of another kind
            return null;
        }
        activityObjList.Add(drawn);
        component.Enabled = true;
        return component;
    }

    /// <summary>
    /// Detaches and parks an effect. Otherwise it would follow its old soldier when it is reused, and be destroyed with that soldier.
    /// </summary>
    private void ParkEffect<T>(OffscreenPool<T> pool, string poolName, T effect) where T : PooledVisualEffect
    {
        effect.Detach();
        Park(pool, poolName, effect);
    }

    private void Park<T>(OffscreenPool<T> pool, string poolName, T thing) where T : Component
    {
        (thing.Owner.Position, thing.Owner.Layer) = (OutScreenPos, HideLayer);
        pool.Park(poolName, thing);
    }
}
