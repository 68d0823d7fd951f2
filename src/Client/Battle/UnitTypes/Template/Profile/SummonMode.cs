namespace GameHost;

/// <summary>What a cast of a summon skill does.</summary>
public enum SummonMode
{
    /// <summary>It delivers its entries like any other skill.</summary>
    None,

    /// <summary>It places its object on the target, and on further enemies around the caster.</summary>
    Always,

    /// <summary>The same, unless one of its entries is disabled.</summary>
    WhileEnabled,
}
