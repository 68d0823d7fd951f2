namespace GameHost;

/// <summary>A weapon that a combo needs, used while the recorded casts are matched with the combo.</summary>
public sealed class CombinationOrder
{
    /// <summary>Skill of the weapon; 0 for an unused slot.</summary>
    public int _sid;

    /// <summary>The position that the cast must have in the sequence, from 1; 0 for any.</summary>
    public int _nIndex;

    /// <summary>True when a cast has been matched with this weapon.</summary>
    public bool _used;
}
