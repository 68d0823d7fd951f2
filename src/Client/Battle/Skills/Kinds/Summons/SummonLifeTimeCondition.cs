namespace GameHost;

/// <summary>What lengthens the life of a summoned object.</summary>
public enum SummonLifeTimeCondition
{
    ENothing = 0,
    EAroundArmyRace = 1,
}
