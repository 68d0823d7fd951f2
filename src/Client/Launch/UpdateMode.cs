namespace ResManager;

/// <summary>What a look at the update servers has shown.</summary>
public enum UpdateMode
{
    /// <summary>There is nothing to do; or nobody knows, if an error comes with it.</summary>
    None = 0,

    /// <summary>The game itself is too old.</summary>
    UpdateApp = 1,

    /// <summary>Resource files are to be fetched.</summary>
    UpdateRes = 2,
}
