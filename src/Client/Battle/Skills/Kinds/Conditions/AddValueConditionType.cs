namespace GameHost;

/// <summary>The condition under which an attribute effect gets its additional values.</summary>
public enum AddValueConditionType
{
    Nothing = 0,
    AroundArmyRace = 1,
    NeedIdentifiers = 2,
}
