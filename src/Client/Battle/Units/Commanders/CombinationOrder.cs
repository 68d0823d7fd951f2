namespace GameHost;

/// <summary>One of the weapon skills that a combo needs, while the casts are being matched with them.</summary>
public sealed class CombinationOrder
{
    /// <summary>0 for none.</summary>
    public int _sid;

    /// <summary>Which cast it must be, from 1; 0 for any.</summary>
    public int _nIndex;

    public bool _used;
}
