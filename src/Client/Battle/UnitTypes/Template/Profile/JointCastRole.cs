namespace GameHost;

/// <summary>How a unit takes part in the joint casts of its fetter group.</summary>
[Flags]
public enum JointCastRole
{
    None = 0,

    /// <summary>Casts a skill's preparatory effect unit on itself first, also outside joint casts.</summary>
    PreparesCast = 1,

    /// <summary>Cancels its current action when a partner starts a joint cast.</summary>
    JoinsCast = 2,

    /// <summary>Its death during a joint cast cancels the cast for the whole group.</summary>
    DeathBreaksCast = 4,

    Full = PreparesCast | JoinsCast | DeathBreaksCast,
}
