using Engine;

namespace GameHost;

/// <summary>Projectiles and effects. Whatever is taken is switched on and on the layer that is seen; the taker places it.</summary>
public sealed partial class BattlePrefabManager
{
    private const int SeenLayer = 0;

    /// <summary>More flashes of one kind at once would only hide the fight.</summary>
    private const int MaxPerKind = 96;

    private readonly OffscreenPool<CProjectile> trajectoryDic = new();
    private readonly OffscreenPool<CProjectile_ex> trajectoryExDic = new();
    private readonly OffscreenPool<MomentAnimator> particleSystemDic = new();
    private readonly OffscreenPool<StateBuffEffect> stateEffectDic = new();
    private readonly OffscreenPool<ActionEventsEffect> actionEventsEffectDic = new();
    private readonly OffscreenPool<ModeEffect> modeEffectDic = new();

    /// <summary>All that the caches have drawn from the pools; what has not gone back when they are emptied is destroyed.</summary>
    private readonly HashSet<SceneObject> activityObjList = new(100);

    public CProjectile? GetBattlePoolObjectToOutScreen(string poolName)
    {
        var projectile = Acquire(trajectoryDic, poolName);
        if (projectile is null && trajectoryDic.HasPool(poolName))
            Log.Info($"GetBattlePoolObjectToOutScreen == null, name = {poolName}");
        projectile?.SetLayer(SeenLayer);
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
        taken.Owner.Layer = SeenLayer;
        return taken;
    }

    private T? CreateUpTo<T>(string poolName, int max) where T : Component
    {
        if (Pools.GetPool(poolName) is { } pool && pool.PoolSize - pool.CurSize >= max || GetBattlePoolObject(poolName) is not { } drawn)
            return null;
        if (drawn.Get<T>() is not { } component)
        {
            ReturnBattleObjectToPool(poolName, drawn, false); // an effect of another kind
            return null;
        }
        activityObjList.Add(drawn);
        component.Enabled = true;
        return component;
    }

    /// <summary>An effect leaves the soldier it was on: it would follow him at its next use, and be destroyed with him.</summary>
    private void ParkEffect<T>(OffscreenPool<T> pool, string poolName, T effect) where T : PooledEffect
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
