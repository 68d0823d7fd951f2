using Engine;

namespace GameHost;

// Soldiers, projectiles and active effects on the field.
public sealed partial class BattlefieldLogic
{
    /// <summary>Number of summoned soldiers on the field, by kind. The soldiers update it themselves.</summary>
    public Dictionary<int, int> m_SupportDic = [];

    private readonly Dictionary<uint, CUnit> unitMap = [];
    private readonly Dictionary<uint, CUnit> scratch = [];
    private readonly List<CProjectile> projectiles = [];
    private readonly Dictionary<int, int> attributeEffectCounts = [];
    private readonly Dictionary<int, int> periodicEffectCounts = [];
    private float maxRadius;

    /// <summary>
    /// Returns an empty map, by soldier id, for the results of a search. All callers share this map: read the
    /// results before the next search.
    /// </summary>
    internal Dictionary<uint, CUnit> GetScratchMap()
    {
        scratch.Clear();
        return scratch;
    }

    public Dictionary<int, int> SupportDic { get => m_SupportDic; set => m_SupportDic = value; }

    /// <summary>All soldiers with an AI, by id. The soldiers add and remove themselves.</summary>
    public Dictionary<uint, CUnit> GetBattleUnitMap() => unitMap;

    public CUnit? FindUnit_By_ID(uint uid) => TroopObjDic.Count > 0 && unitMap.TryGetValue(uid, out var unit) ? unit : null;

    /// <summary>Registers a projectile. After the end of the fight it is released immediately.</summary>
    public bool AddOneCProjectile(CProjectile? projectile)
    {
        if (projectile is null || !Owner.Exists())
            return false;
        projectiles.Add(projectile);
        if (OverFight)
            projectile.OnDestroySelf();
        return true;
    }

    public bool RemoveOneCProjectile(CProjectile projectile)
    {
        projectiles.RemoveReference(projectile);
        return Owner.Exists();
    }

    /// <summary>Reports the radius of a soldier. Only the largest is kept.</summary>
    public void SetMaxRadius(float radius) => maxRadius = Math.Max(maxRadius, radius);

    /// <summary>Counts a lasting effect that begins or ends on any soldier.</summary>
    public void UpdateAttributeTypeCount(int type, bool begins) => Count(attributeEffectCounts, type, begins);

    /// <summary>Counts a ticking effect that begins or ends on any soldier.</summary>
    public void UpdateSequelaeTypeCount(int type, bool begins) => Count(periodicEffectCounts, type, begins);

    public int GetCurSequelaeCountByType(int type) => periodicEffectCounts.GetValueOrDefault(type);

    /// <summary>Counts the living soldiers of a camp that have an effect. Leaders count twice.</summary>
    public int StatisticsHasBuffUnitCount(int camp, int buffID)
    {
        var count = 0;
        foreach (var unit in unitMap.Values)
        {
            if (unit.m_camp == camp && unit.CurHp >= 1 && unit.IsHaveAttributeType(buffID))
                count += unit.m_leader >= (int)MilitaryRank.Platoon ? 2 : 1;
        }
        return count;
    }

    public bool CollectRound(float x, float z, float radius, Dictionary<uint, CUnit> found, int camp) =>
        m_battleGridMgr.CollectRound(x, z, radius, found, camp);

    /// <summary>
    /// Counts the other living soldiers of a race around <paramref name="target"/>.
    /// <paramref name="found"/> receives all soldiers in range.
    /// </summary>
    public int CollectRoundRaceCount(CUnit target, float radius, Dictionary<uint, CUnit> found, int camp, int race)
    {
        CollectRound(target.Owner.Position.X, target.Owner.Position.Z, radius, found, camp);
        var count = 0;
        foreach (var unit in found.Values)
            if (unit != target && !unit.UnitIsDead() && unit.m_Race == race)
                count++;
        return count;
    }

    public float GetAllEnergyTowerHpPercent() => m_BuildingManager?.GetAllEnergyTowerHpPercent() ?? 0f;

    private static void Count(Dictionary<int, int> counts, int type, bool begins) =>
        counts[type] = Math.Max(0, counts.GetValueOrDefault(type) + (begins ? 1 : -1));

    private void ClearEffectCounts()
    {
        attributeEffectCounts.Clear();
        periodicEffectCounts.Clear();
    }

    /// <summary>
    /// Updates all projectiles in the order in which they were launched, so that the reuse of pooled objects cannot change which target is
    /// hit first.
    /// </summary>
    private void StepProjectiles()
    {
        foreach (var projectile in CollectionSnapshot.Create(projectiles))
            projectile.Step();
    }

    /// <summary>
    /// Removes all projectiles from the field and returns them to their pools. Reads the list again after each, because its release can
    /// remove others.
    /// </summary>
    private void ReleaseProjectiles()
    {
        while (projectiles is [.., var last])
        {
            projectiles.RemoveAt(projectiles.Count - 1);
            last.OnDestroySelf();
        }
        Log.Info("m_projectileObjList ondestorySelf");
    }
}
