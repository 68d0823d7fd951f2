namespace GameHost;

/// <summary>Selects which results count if the matched passive skill has several of the requested type.</summary>
public enum PassiveResultSelectionMode
{
    First,
    Last,
    Every,

    /// <summary>The n-th match in the whole skill book counts only if it is also the n-th result of the matched passive skill.</summary>
    ByPosition,
}
