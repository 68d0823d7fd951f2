using Engine;

namespace GameHost;

/// <summary>Soldiers. One who was parked keeps his components, and is initialised anew by the troop that takes him.</summary>
public sealed partial class BattlePrefabManager
{
    private readonly OutScreenCache<CUnit> m_unitDic = new();

    /// <summary>Those of the enemy, and the support troops of both sides.</summary>
    private readonly OutScreenCache<CUnit> m_enemyUnitDic = new();

    public SceneObject? GetUnitToOutScreen(string modeName, int camp)
    {
        var isOwn = camp == (int)Camp.Self;
        var poolName = PoolOf(modeName, camp);
        if ((isOwn ? m_unitDic : m_enemyUnitDic).Take(poolName) is { } parked)
        {
            parked.Owner.Layer = SeenLayer;
            SetAnimated(parked, true);
            return parked.Owner;
        }
        var fresh = Pools.GetObject(poolName);
        if (fresh is null && !isOwn)
            Log.Info($"tmpObj == null , modeName = {poolName}");
        return fresh;
    }

    public void ReturnUnitToOutScreen(string modeName, CUnit unit)
    {
        var isOwn = unit.m_AttributeManager.GetCamp() == (int)Camp.Self && !unit.m_AttributeManager.GetSupportUnit();
        var poolName = PoolOf(SimplificationClone(modeName), (int)(isOwn ? Camp.Self : Camp.Enemy));
        Park(isOwn ? m_unitDic : m_enemyUnitDic, poolName, unit);
        SetAnimated(unit, false);
    }

    private static void SetAnimated(CUnit unit, bool isOn) => unit.Owner.Get<Animator>()?.Enabled = isOn;

    /// <summary>Strips a soldier down to his model, and gives that to its pool.</summary>
    private void Dismiss(string poolName, CUnit unit, bool isNormalize)
    {
        unit.SetSkinnedMeshRenderer(true);
        SetAnimated(unit, true);
        unit.RemoveComponent();
        unit.Owner.Layer = SeenLayer;
        ReturnBattleObjectToPool(poolName, unit.Owner, isNormalize);
    }
}
