namespace GameHost;

/// <summary>When an attribute effect gets its additional values.</summary>
public enum AddValueConditionType
{
    Nothing = 0,
    AroundArmyRace = 1,
    NeedIdentifiers = 2,
}
