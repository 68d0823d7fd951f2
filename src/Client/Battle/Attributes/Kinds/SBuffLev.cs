namespace GameHost;

/// <summary>The strength of an effect; an immunity blocks the weaker ones.</summary>
public enum SBuffLev
{
    Nothing = 0,
    SBuffLev_Low = 1,
    SBuffLev_Middle = 2,
    SBuffLev_High = 3,
}
