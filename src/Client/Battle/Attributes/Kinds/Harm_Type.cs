namespace GameHost;

/// <summary>The kind of a damage, which decides what defends against it.</summary>
public enum Harm_Type
{
    Real = 0,
    Magic = 1,
    Physics = 2,
}
