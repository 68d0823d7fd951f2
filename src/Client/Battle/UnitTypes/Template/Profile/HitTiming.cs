namespace GameHost;

/// <summary>How an entry waits out its time in the caster's hand and its time on the way.</summary>
public enum HitTiming
{
    SingleWait,

    /// <summary>Each is rounded to steps by itself, so the hit may come a step later.</summary>
    SeparateWaits,

    /// <summary>The same, and a break-in still stops what is in his hand.</summary>
    SeparateInterruptibleWaits,
}
