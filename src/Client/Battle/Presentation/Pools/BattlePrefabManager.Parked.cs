using Engine;

namespace GameHost;

/// <summary>Projectiles and effects. An acquired object is active and on the visible layer; the caller must set its position.</summary>
public sealed partial class BattlePrefabManager
{
    private const int VisibleLayer = 0;

    /// <summary>Maximum number of hit flashes of one kind that are visible at the same time. More would only hide the fight.</summary>
    private const int MaxHitFlashesPerKind = 96;

    private readonly OffscreenPool<CProjectile> parkedProjectiles = new();
    private readonly OffscreenPool<CProjectile_ex> parkedVisualProjectiles = new();
    private readonly OffscreenPool<MomentAnimator> parkedHitFlashes = new();
    private readonly OffscreenPool<StateBuffEffect> parkedBuffEffects = new();
    private readonly OffscreenPool<ActionEventsEffect> parkedClipEffects = new();
    private readonly OffscreenPool<ModeEffect> parkedSkillEffects = new();

    /// <summary>
    /// All objects that were acquired from the pools and not returned to them. They are destroyed when the pools are cleared.
    /// </summary>
    private readonly HashSet<SceneObject> activityObjList = new(100);

    public CProjectile? GetBattlePoolObjectToOutScreen(string poolName)
    {
        var projectile = Acquire(parkedProjectiles, poolName);
        if (projectile is null && parkedProjectiles.HasPool(poolName))
            Log.Info($"GetBattlePoolObjectToOutScreen == null, name = {poolName}");
        projectile?.SetLayer(VisibleLayer);
        return projectile;
    }

    public void ReturnBattleObjectToOutScreen(string poolName, CProjectile projectile)
    {
        projectile.SetLayer(HideLayer);
        Park(parkedProjectiles, poolName, projectile);
    }

    public void ReturnBattleObjectExToOutScreen(string poolName, CProjectile_ex projectile)
    {
        projectile.SetLayer(HideLayer);
        Park(parkedVisualProjectiles, poolName, projectile);
    }

    public MomentAnimator? GetMomentAnimatorToOutScreen(string poolName) => Acquire(parkedHitFlashes, poolName, MaxHitFlashesPerKind);

    public void ReturnMomentAnimatorToOutScreen(string poolName, MomentAnimator effect) =>
        ParkEffect(parkedHitFlashes, poolName, effect);

    public StateBuffEffect? GetStateBuffEffectToOutScreen(string poolName) => Acquire(parkedBuffEffects, poolName);

    public void ReturnStateBuffEffectToOutScreen(string poolName, StateBuffEffect effect) =>
        ParkEffect(parkedBuffEffects, poolName, effect);

    public ActionEventsEffect? GetActionEventsEffectToOutScreen(string poolName, int camp = 0) => Acquire(parkedClipEffects, poolName);

    public void ReturnActionEventsEffectToOutScreen(string poolName, ActionEventsEffect effect, int camp = 0) =>
        ParkEffect(parkedClipEffects, poolName, effect);

    public ModeEffect? GetModeEffectToOutScreen(string poolName) => Acquire(parkedSkillEffects, poolName);

    public void ReturnModeEffectToOutScreen(string poolName, ModeEffect effect) => ParkEffect(parkedSkillEffects, poolName, effect);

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
    /// Detaches an effect from its soldier and stores it for reuse. Otherwise it would still follow that soldier when it is reused, and be
    /// destroyed with it.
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
