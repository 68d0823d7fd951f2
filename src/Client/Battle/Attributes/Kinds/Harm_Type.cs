namespace GameHost;

/// <summary>Damage types, which determine the defence that applies.</summary>
public enum Harm_Type
{
    Real = 0,
    Magic = 1,
    Physics = 2,
}
