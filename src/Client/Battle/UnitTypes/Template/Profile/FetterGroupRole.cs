namespace GameHost;

/// <summary>The part that a soldier takes in the casts of his fetter group.</summary>
[Flags]
public enum FetterGroupRole
{
    None = 0,

    /// <summary>He casts on himself what a skill asks for beforehand, also when he casts alone.</summary>
    PreparesCast = 1,

    /// <summary>He drops what he is doing when a partner begins a joint cast.</summary>
    JoinsCast = 2,

    /// <summary>When he dies in a joint cast, it is over for all.</summary>
    DeathBreaksCast = 4,

    Full = PreparesCast | JoinsCast | DeathBreaksCast,
}
