namespace GameHost;

/// <summary>How a projectile flies.</summary>
internal enum ProjectileFlightKind
{
    /// <summary>Not in flight: visuals, or a carrier in its pool.</summary>
    None,

    /// <summary>Flies in an arc to a soldier, and hits it.</summary>
    Homing,

    /// <summary>Flies straight ahead until it touches an enemy.</summary>
    StrikeOnce,

    /// <summary>Flies straight ahead through the enemies, and hits each once.</summary>
    Pierce,

    /// <summary>Flies ahead and back to its sender, and hits each enemy once in each direction.</summary>
    OutAndBack,

    /// <summary>Like <see cref="Homing"/>, and then jumps to other enemies.</summary>
    Bounce,

    /// <summary>Flies from one point to another without hitting soldiers.</summary>
    Line,
}
