namespace GameHost;

/// <summary>The purpose of an effect unit.</summary>
public enum Impacts
{
    Harm = 1,
    Assist = 2,
    Summon = 3,
    SummonNew = 4,
}
