namespace ResManager;

/// <summary>Result of an update check.</summary>
public enum UpdateMode
{
    /// <summary>Nothing to update. Together with an error, the result is unknown.</summary>
    None = 0,

    /// <summary>The program itself is too old.</summary>
    UpdateApp = 1,

    /// <summary>There are resource files to download.</summary>
    UpdateRes = 2,
}
