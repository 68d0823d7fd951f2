namespace GameHost;

/// <summary>How a summon skill is cast.</summary>
public enum SummonCastMode
{
    /// <summary>Delivers its effect units like any other skill.</summary>
    None,

    /// <summary>Places its object on the target and on further enemies around the caster.</summary>
    Always,

    /// <summary>Like <see cref="Always"/>, but places nothing if one of the skill's effect units is disabled.</summary>
    WhileEnabled,
}
