using Engine;

namespace GameHost;

/// <summary>Soldiers. A parked soldier keeps its components, and is initialised again by the troop that acquires it.</summary>
public sealed partial class BattlePrefabManager
{
    private readonly OffscreenPool<CUnit> parkedOwnUnits = new();

    /// <summary>Unused soldiers that are stored for reuse: those of the enemy, and of the support troops of both camps.</summary>
    private readonly OffscreenPool<CUnit> parkedOtherUnits = new();

    /// <summary>
    /// Creates the missing instances of a soldier's model, so that a troop can acquire <paramref name="count"/> of them with
    /// <see cref="GetUnitToOutScreen"/>. They are created together, so that they lie close together in memory.
    /// </summary>
    internal void PrewarmUnits(string modeName, int camp, int count)
    {
        var poolName = PoolOf(modeName, camp);
        Pools.GetPool(poolName)?.EnsureIdle(count - ParkedOf(camp).CountOf(poolName));
    }

    public SceneObject? GetUnitToOutScreen(string modeName, int camp)
    {
        var poolName = PoolOf(modeName, camp);
        if (ParkedOf(camp).Acquire(poolName, static unit => unit.m_activeSummons == 0) is { } parked)
        {
            parked.Owner.Layer = VisibleLayer;
            SetUnitEnabled(parked, true);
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
        SetUnitEnabled(unit, false);
    }

    /// <summary>Enables or disables the soldier's animator and its fixed updates.</summary>
    private static void SetUnitEnabled(CUnit unit, bool isAwake)
    {
        unit.Owner.Get<Animator>()?.Enabled = isAwake;
        unit.SetFixedUpdates(isAwake);
    }

    private OffscreenPool<CUnit> ParkedOf(int camp) => camp == (int)Camp.Self ? parkedOwnUnits : parkedOtherUnits;

    /// <summary>
    /// Removes the components that make a model a soldier, and returns the model to its pool. With <paramref name="isNormalize"/> the pool
    /// then shrinks to one model.
    /// </summary>
    private void ReturnModelToPool(string poolName, CUnit unit, bool isNormalize)
    {
        unit.SetSkinnedMeshRenderer(true);
        SetUnitEnabled(unit, true);
        unit.RemoveComponent();
        unit.Owner.Layer = VisibleLayer;
        ReturnBattleObjectToPool(poolName, unit.Owner, isNormalize);
    }
}
