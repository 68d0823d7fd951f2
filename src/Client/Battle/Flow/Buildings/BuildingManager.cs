using Engine;

namespace GameHost;

/// <summary>Creates and updates the buildings of a battlefield.</summary>
public sealed class BuildingManager(SceneObject parent, BattleManager director)
{
    /// <summary>Id of the next troop that a monster point spawns.</summary>
    public int m_BuildSummonTid = (int)BattleResourcesManager.Monster_Tid;

    private readonly Dictionary<int, CBuilding> activeBuildings = [];

    /// <summary>
    /// All scene objects that the manager has created: buildings, and scenery without a <see cref="CBuilding"/> component.
    /// </summary>
    private readonly List<SceneObject> placedObjects = [];

    private bool isFirstUpdate = true;
    private int lastRound;

    /// <summary>Replaces all buildings. Null only removes them.</summary>
    public void initBuildings(BuildingsData? buildings)
    {
        placedObjects.ForEach(Game.Current.Objects.Destroy);
        placedObjects.Clear();
        activeBuildings.Clear();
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
        foreach (var building in activeBuildings.Values)
            building.UpdateExt();
    }

    public void UnitDeadCallback(int camp)
    {
        foreach (var building in activeBuildings.Values)
            building.UnitDeadCallback(camp);
    }

    public Dictionary<int, CBuilding> GetBuildingDic() => activeBuildings;

    public CBuilding? GetTargetBuilding(EBuildingType type, int camp)
    {
        foreach (var building in activeBuildings.Values)
            if (building.GetBuildingType() == type && building.mCamp == camp)
                return building;
        return null;
    }

    /// <summary>True when the camp had buildings and all are destroyed.</summary>
    public bool BuildingIsAllDead(int camp)
    {
        var (had, has) = (false, false);
        foreach (var building in activeBuildings.Values)
            if (building.mCamp == camp)
                (had, has) = (true, has || building.GetCurHp() >= 1);
        return had && !has;
    }

    public int GetAllBuildingMaxHp(int camp) => activeBuildings.Values.Where(b => b.mCamp == camp).Sum(b => b.GetMaxHp());

    public int GetAllBuildingCurHp(int camp) => activeBuildings.Values.Where(b => b.mCamp == camp).Sum(b => b.GetCurHp());

    /// <summary>Charge that the energy towers of both camps still lack, as a fraction of their full charge; 0 without towers.</summary>
    public float GetAllEnergyTowerHpPercent()
    {
        var towers = activeBuildings.Values.OfType<CEnergyTower>().ToList();
        var full = towers.Sum(tower => tower.GetMaxHp());
        return full == 0 ? 0f : (float)Math.Min(towers.Sum(tower => tower.GetCurHp()), full) / full;
    }

    private void PlaceBuilding(BuildingDataInfo info)
    {
        if (info.Instantiate(info.modelpath, parent) is not { } house)
            return;
        placedObjects.Add(house);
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
        activeBuildings[activeBuildings.Count] = building;
        if (building is CMosterPoint point)
            lastRound = point.MaxRound;
    }
}
