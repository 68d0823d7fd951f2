namespace GameHost;

/// <summary>Who changes a unit's health and with what, including all that overcomes the unit's defences.</summary>
internal readonly struct HitSource
{
    public CUnit? Sender { get; init; }

    public CHero? Hero { get; init; }

    /// <inheritdoc cref="HitSenderRef.TrapCamp"/>
    public int TrapCamp { get; init; }

    /// <summary>Id of the skill.</summary>
    public int Sid { get; init; }

    /// <summary>The sender's <see cref="WarriorType"/>.</summary>
    public int SenderType { get; init; }

    /// <summary>Buff type of the periodic effect, if this is a tick.</summary>
    public SBuffType TickType { get; init; }

    public float ArmorBreakValue { get; init; }

    public float ArmorBreakPercent { get; init; }

    /// <summary>Fraction by which physical damage is increased.</summary>
    public float PhysicalBonus { get; init; }

    /// <summary>Fraction by which magic damage, and healing by a commander, are increased.</summary>
    public float MagicBonus { get; init; }
}
