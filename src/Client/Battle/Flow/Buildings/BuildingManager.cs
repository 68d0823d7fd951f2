using Engine;

namespace GameHost;

/// <summary>The buildings of a battlefield.</summary>
public sealed class BuildingManager(SceneObject parent, BattleManager director)
{
    /// <summary>The id of the next troop that a monster point sends.</summary>
    public int m_BuildSummonTid = (int)BattleResourcesManager.Monster_Tid;

    private readonly Dictionary<int, CBuilding> buildingDic = [];

    /// <summary>Also those that only stand there.</summary>
    private readonly List<SceneObject> placed = [];

    private bool isFirstUpdate = true;
    private int lastRound;

    /// <summary>Puts up new buildings, in place of the ones that stand.</summary>
    public void initBuildings(BuildingsData? buildings)
    {
        placed.ForEach(Game.Current.Objects.Destroy);
        placed.Clear();
        buildingDic.Clear();
        m_BuildSummonTid = (int)BattleResourcesManager.Monster_Tid;
        if (buildings?.buildingDataInfoDic is null || !parent.Exists())
            return;
        foreach (var info in buildings.buildingDataInfoDic.Values)
            PlaceBuilding(info);
    }

    public void UpdateExt()
    {
        if (isFirstUpdate)
            director.GetBattlefieldLodgic().m_BattlefieldReports.SetMaxRoundCount(lastRound);
        isFirstUpdate = false;
        foreach (var building in buildingDic.Values)
            building.UpdateExt();
    }

    public void UnitDeadCallback(int camp)
    {
        foreach (var building in buildingDic.Values)
            building.UnitDeadCallback(camp);
    }

    public Dictionary<int, CBuilding> GetBuildingDic() => buildingDic;

    public CBuilding? GetTargetBuilding(EBuildingType type, int camp)
    {
        foreach (var building in buildingDic.Values)
            if (building.GetBuildingType() == type && building.mCamp == camp)
                return building;
        return null;
    }

    /// <summary>False for a camp that never had any.</summary>
    public bool BuildingIsAllDead(int camp)
    {
        var (had, has) = (false, false);
        foreach (var building in buildingDic.Values)
            if (building.mCamp == camp)
                (had, has) = (true, has || building.GetCurHp() >= 1);
        return had && !has;
    }

    public int GetAllBuildingMaxHp(int camp) => buildingDic.Values.Where(b => b.mCamp == camp).Sum(b => b.GetMaxHp());

    public int GetAllBuildingCurHp(int camp) => buildingDic.Values.Where(b => b.mCamp == camp).Sum(b => b.GetCurHp());

    /// <summary>The share of their charge that the towers of both camps still lack; 0 without towers.</summary>
    public float GetAllEnergyTowerHpPercent()
    {
        var towers = buildingDic.Values.OfType<CEnergyTower>().ToList();
        var full = towers.Sum(tower => tower.GetMaxHp());
        return full == 0 ? 0f : (float)Math.Min(towers.Sum(tower => tower.GetCurHp()), full) / full;
    }

    private void PlaceBuilding(BuildingDataInfo info)
    {
        if (info.Instantiate(info.modelpath, parent) is not { } house)
            return;
        placed.Add(house);
        CBuilding? building = (EBuildingType)info.buildingType switch
        {
            EBuildingType.BaseBuilding => house.Get<CBaseBuilding>(),
            EBuildingType.MonsterPoint => house.Get<CMosterPoint>(),
            EBuildingType.EnergyTower => house.Get<CEnergyTower>(),
            _ => null,
        };
        if (building is null)
            return;
        building.initBuildingData(info, director);
        buildingDic[buildingDic.Count] = building;
        if (building is CMosterPoint point)
            lastRound = point.MaxRound;
    }
}
