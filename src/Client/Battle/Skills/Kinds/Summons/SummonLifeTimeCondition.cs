namespace GameHost;

/// <summary>The condition that extends the lifetime of a summoned object.</summary>
public enum SummonLifeTimeCondition
{
    ENothing = 0,
    EAroundArmyRace = 1,
}
