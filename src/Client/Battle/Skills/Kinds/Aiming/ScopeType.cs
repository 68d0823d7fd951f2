namespace GameHost;

/// <summary>The area or group of soldiers that an effect unit affects.</summary>
public enum ScopeType
{
    Single = 1,
    Part = 2,
    FullField = 3,
    Team = 4,
    Race = 5,
    Behind = 6,
    Sector = 7,
    MultipleSingle = 8,
    MultiplePart = 9,
    ChildSummon = 10,
    SelfOffsetPosPart = 11,
    HorizontalEmbattle = 12,
    VerticalEmbattle = 13,
    AroundEmbattle = 14,
    Variable = 15,
}
