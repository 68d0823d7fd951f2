namespace GameHost;

/// <summary>Strength of an effect. Immunities block weaker effects.</summary>
public enum SBuffLev
{
    Nothing = 0,
    SBuffLev_Low = 1,
    SBuffLev_Middle = 2,
    SBuffLev_High = 3,
}
