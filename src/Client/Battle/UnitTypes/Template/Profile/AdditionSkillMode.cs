namespace GameHost;

/// <summary>Which entries of the addition skill are delivered when it replaces a common attack.</summary>
public enum AdditionSkillMode
{
    /// <summary>Only the entry that was rolled.</summary>
    ChosenEntry,
    AllEntries,

    /// <summary>No entry: the cast only plays its clip and grants its immunity.</summary>
    NoEntry,
}
