namespace GameHost;

/// <summary>What an effect unit does.</summary>
public enum Impacts
{
    Harm = 1,
    Assist = 2,
    Summon = 3,
    SummonNew = 4,
}
