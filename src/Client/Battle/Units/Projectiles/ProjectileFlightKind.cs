namespace GameHost;

/// <summary>How a projectile flies.</summary>
internal enum ProjectileFlightKind
{
    /// <summary>A look, or a carrier in its pool.</summary>
    None,

    /// <summary>In an arc to a soldier, whom it hits.</summary>
    Homing,

    /// <summary>Straight on until it touches an enemy.</summary>
    StrikeOnce,

    /// <summary>Straight on through the enemy, and hits each once.</summary>
    Pierce,

    /// <summary>Out and back to its sender, and hits each enemy once each way.</summary>
    OutAndBack,

    /// <summary>As <see cref="Homing"/>, and then on to other enemies.</summary>
    Bounce,

    /// <summary>From one point to another, and hits nobody.</summary>
    Line,
}
