namespace GameHost;

/// <summary>Which effect units of the addition skill are delivered when it replaces a common attack.</summary>
public enum AdditionEffectSelectionMode
{
    /// <summary>Only the effect unit that was rolled.</summary>
    Chosen,
    All,

    /// <summary>No effect unit: the cast only plays its clip and grants its immunity.</summary>
    None,
}
