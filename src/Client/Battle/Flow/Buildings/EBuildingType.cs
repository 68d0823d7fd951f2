namespace GameHost;

public enum EBuildingType
{
    BaseBuilding = 0,
    MonsterPoint = 1,

    /// <summary>Only stands there; the rules do not know of it.</summary>
    MainBuilding = 2,

    EnergyTower = 3,
}
