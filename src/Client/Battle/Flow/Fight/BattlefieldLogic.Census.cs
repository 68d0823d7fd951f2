using Engine;

namespace GameHost;

// Who and what is on the field.
public sealed partial class BattlefieldLogic
{
    /// <summary>Summoned soldiers on the field, by their kind. They count themselves.</summary>
    public Dictionary<int, int> m_SupportDic = [];

    private readonly Dictionary<uint, CUnit> unitMap = [];
    private readonly Dictionary<uint, CUnit> scratch = [];
    private readonly List<CProjectile> projectileObjList = [];
    private readonly Dictionary<int, int> attributeTypeCountDic = [];
    private readonly Dictionary<int, int> sequelaeTypeCountDic = [];
    private float maxRadius;

    /// <summary>An empty map for a search whose answer is read at once, before anybody else searches: one serves all soldiers.</summary>
    internal Dictionary<uint, CUnit> GetScratchMap()
    {
        scratch.Clear();
        return scratch;
    }

    public Dictionary<int, int> SupportDic { get => m_SupportDic; set => m_SupportDic = value; }

    /// <summary>Every soldier who has a mind. They enter and leave it themselves.</summary>
    public Dictionary<uint, CUnit> GetBattleUnitMap() => unitMap;

    public CUnit? FindUnit_By_ID(uint uid) => TroopObjDic.Count > 0 && unitMap.TryGetValue(uid, out var unit) ? unit : null;

    /// <summary>What is shot when the fight is over is put away at once.</summary>
    public bool AddOneCProjectile(CProjectile? projectile)
    {
        if (projectile is null || !Owner.Exists())
            return false;
        projectileObjList.Add(projectile);
        if (OverFight)
            projectile.OnDestroySelf();
        return true;
    }

    public bool RemoveOneCProjectile(CProjectile projectile)
    {
        projectileObjList.RemoveReference(projectile);
        return Owner.Exists();
    }

    /// <summary>Tells of a soldier's radius; the widest counts.</summary>
    public void SetMaxRadius(float radius) => maxRadius = Math.Max(maxRadius, radius);

    public void UpdateAttributeTypeCount(int type, bool begins) => Count(attributeTypeCountDic, type, begins);

    public void UpdateSequelaeTypeCount(int type, bool begins) => Count(sequelaeTypeCountDic, type, begins);

    public int GetCurSequelaeCountByType(int type) => sequelaeTypeCountDic.GetValueOrDefault(type);

    /// <summary>The living of a camp who are under an effect; leaders count twice.</summary>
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

    /// <summary>How many others of a race live around a soldier.</summary>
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

    private void ForgetEffectCounts()
    {
        attributeTypeCountDic.Clear();
        sequelaeTypeCountDic.Clear();
    }

    /// <summary>In the order of their launch: which pooled object carries a flight must not decide who is hit first.</summary>
    private void StepProjectiles()
    {
        foreach (var projectile in CollectionSnapshot.Create(projectileObjList))
            projectile.Step();
    }

    /// <summary>One can take others with it, so the list is asked anew each time.</summary>
    private void ReleaseProjectiles()
    {
        while (projectileObjList is [.., var last])
        {
            projectileObjList.RemoveAt(projectileObjList.Count - 1);
            last.OnDestroySelf();
        }
        Log.Info("m_projectileObjList ondestorySelf");
    }
}
