namespace GameHost;

/// <summary>An interface package that the game can load.</summary>
public sealed class ExPackageDataItem
{
    public string pkgId = "";
    public string pkgName = "";

    /// <summary>Name of the package's asset bundle.</summary>
    public string publishName = "";

    /// <summary>Ids of the packages that this package depends on.</summary>
    public List<string> relations = [];

    /// <summary>
    /// Number of users of this package: loads that no unload has undone yet, including loads of packages that depend on it.
    /// </summary>
    internal int RefCount { get; set; }
}
