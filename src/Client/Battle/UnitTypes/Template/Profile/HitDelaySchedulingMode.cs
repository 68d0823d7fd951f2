namespace GameHost;

/// <summary>How the delays before an effect unit leaves the caster's hand and before it hits are scheduled.</summary>
public enum HitDelaySchedulingMode
{
    SingleWait,

    /// <summary>Each delay is rounded to fixed steps separately, so the hit may land one step later.</summary>
    SeparateWaits,

    /// <summary>Like <see cref="SeparateWaits"/>, but interrupting the cast cancels effect units that have not left the hand.</summary>
    SeparateInterruptibleWaits,
}
