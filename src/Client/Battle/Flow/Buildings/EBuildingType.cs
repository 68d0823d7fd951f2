namespace GameHost;

public enum EBuildingType
{
    BaseBuilding = 0,
    MonsterPoint = 1,

    /// <summary>Scenery: it is placed, but has no effect on the battle.</summary>
    MainBuilding = 2,

    EnergyTower = 3,
}
