namespace GameHost;

/// <summary>The side that a skill affects, relative to its caster.</summary>
public enum Nocuity
{
    Opposite = 1,
    Friendly = 2,
    Both = 3,
    Self = 4,
    Opposite_Harm_Friendly_Assist_Half = 5,
    Team = 6,
}
