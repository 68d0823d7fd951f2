using Engine;

namespace GameHost;

/// <summary>Projectiles and effects. Whatever is taken is switched on and on the layer that is seen; the taker places it.</summary>
public sealed partial class BattlePrefabManager
{
    private const int SeenLayer = 0;

    /// <summary>More flashes of one kind at once would only hide the fight.</summary>
    private const int MostOfAKind = 96;

    private readonly OutScreenCache<CProjectile> trajectoryDic = new();
    private readonly OutScreenCache<CProjectile_ex> trajectoryExDic = new();
    private readonly OutScreenCache<MomentAnimator> particleSystemDic = new();
    private readonly OutScreenCache<StateBuffEffect> stateEffectDic = new();
    private readonly OutScreenCache<ActionEventsEffect> actionEventsEffectDic = new();
    private readonly OutScreenCache<ModeEffect> modeEffectDic = new();

    /// <summary>All that the caches have drawn from the pools; what has not gone back when they are emptied is destroyed.</summary>
    private readonly HashSet<SceneObject> activityObjList = new(100);

    public CProjectile? GetBattlePoolObjectToOutScreen(string poolName)
    {
        var projectile = Take(trajectoryDic, poolName);
        if (projectile is null && trajectoryDic.Knows(poolName))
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

    public MomentAnimator? GetMomentAnimatorToOutScreen(string poolName) => Take(particleSystemDic, poolName, MostOfAKind);

    public void ReturnMomentAnimatorToOutScreen(string poolName, MomentAnimator effect) =>
        ParkEffect(particleSystemDic, poolName, effect);

    public StateBuffEffect? GetStateBuffEffectToOutScreen(string poolName) => Take(stateEffectDic, poolName);

    public void ReturnStateBuffEffectToOutScreen(string poolName, StateBuffEffect effect) => ParkEffect(stateEffectDic, poolName, effect);

    public ActionEventsEffect? GetActionEventsEffectToOutScreen(string poolName, int camp = 0) => Take(actionEventsEffectDic, poolName);

    public void ReturnActionEventsEffectToOutScreen(string poolName, ActionEventsEffect effect, int camp = 0) =>
        ParkEffect(actionEventsEffectDic, poolName, effect);

    public ModeEffect? GetModeEffectToOutScreen(string poolName) => Take(modeEffectDic, poolName);

    public void ReturnModeEffectToOutScreen(string poolName, ModeEffect effect) => ParkEffect(modeEffectDic, poolName, effect);

    private T? Take<T>(OutScreenCache<T> cache, string poolName, int most = int.MaxValue) where T : Component
    {
        if ((cache.Take(poolName) ?? Draw<T>(poolName, most)) is not { } taken)
            return null;
        taken.Owner.Layer = SeenLayer;
        return taken;
    }

    private T? Draw<T>(string poolName, int most) where T : Component
    {
        if (Pools.GetPool(poolName) is { } pool && pool.PoolSize - pool.CurSize >= most || GetBattlePoolObject(poolName) is not { } drawn)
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
    private void ParkEffect<T>(OutScreenCache<T> cache, string poolName, T effect) where T : PooledEffect
    {
        effect.Detach();
        Park(cache, poolName, effect);
    }

    private void Park<T>(OutScreenCache<T> cache, string poolName, T thing) where T : Component
    {
        (thing.Owner.Position, thing.Owner.Layer) = (OutScreenPos, HideLayer);
        cache.Park(poolName, thing);
    }
}
