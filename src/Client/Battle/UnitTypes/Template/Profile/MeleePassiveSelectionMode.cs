namespace GameHost;

/// <summary>Which effect units of the passives attached to the common attack are delivered with each melee hit.</summary>
public enum MeleePassiveSelectionMode
{
    None,
    All,

    /// <summary>Effect units that require a marker are delivered only while the attacker carries it.</summary>
    WhenCasterMarked,
}
