using Engine;

namespace GameHost;

/// <summary>Soldiers. One who was parked keeps his components, and is initialised anew by the troop that takes him.</summary>
public sealed partial class BattlePrefabManager
{
    private readonly OffscreenPool<CUnit> unitDic = new();

    /// <summary>Those of the enemy, and the support troops of both sides.</summary>
    private readonly OffscreenPool<CUnit> enemyUnitDic = new();

    /// <summary>So many of a model are about to be taken; those that are missing are made together.</summary>
    internal void ProvideUnits(string modeName, int camp, int count)
    {
        var poolName = PoolOf(modeName, camp);
        Pools.GetPool(poolName)?.EnsureIdle(count - ParkedOf(camp).CountOf(poolName));
    }

    public SceneObject? GetUnitToOutScreen(string modeName, int camp)
    {
        var poolName = PoolOf(modeName, camp);
        if (ParkedOf(camp).Acquire(poolName, static unit => unit.m_activeSummons == 0) is { } parked)
        {
            parked.Owner.Layer = SeenLayer;
            SetAwake(parked, true);
            return parked.Owner;
        }
        var fresh = Pools.GetObject(poolName);
        if (fresh is null && camp != (int)Camp.Self)
            Log.Info($"tmpObj == null , modeName = {poolName}");
        return fresh;
    }

    public void ReturnUnitToOutScreen(string modeName, CUnit unit)
    {
        var isOwn = unit.m_camp == (int)Camp.Self && !unit.m_SupportUnit;
        var camp = (int)(isOwn ? Camp.Self : Camp.Enemy);
        Park(ParkedOf(camp), PoolOf(SimplificationClone(modeName), camp), unit);
        SetAwake(unit, false);
    }

    private static void SetAwake(CUnit unit, bool isAwake)
    {
        unit.Owner.Get<Animator>()?.Enabled = isAwake;
        unit.SetFixedUpdates(isAwake);
    }

    private OffscreenPool<CUnit> ParkedOf(int camp) => camp == (int)Camp.Self ? unitDic : enemyUnitDic;

    /// <summary>Strips a soldier down to his model, and gives that to its pool.</summary>
    private void Dismiss(string poolName, CUnit unit, bool isNormalize)
    {
        unit.SetSkinnedMeshRenderer(true);
        SetAwake(unit, true);
        unit.RemoveComponent();
        unit.Owner.Layer = SeenLayer;
        ReturnBattleObjectToPool(poolName, unit.Owner, isNormalize);
    }
}
