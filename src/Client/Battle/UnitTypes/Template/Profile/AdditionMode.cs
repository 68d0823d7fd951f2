namespace GameHost;

/// <summary>Which entries of the addition skill are delivered when it takes the place of a common attack.</summary>
public enum AdditionMode
{
    /// <summary>The one whose chance came up.</summary>
    ChosenEntry,
    AllEntries,

    /// <summary>None: the cast is its clip and its immunity.</summary>
    NoEntry,
}
