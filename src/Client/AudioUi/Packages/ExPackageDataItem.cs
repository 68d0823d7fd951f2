namespace GameHost;

/// <summary>The file "UI/PackageData".</summary>
public sealed class UiPackageManifest
{
    public List<ExPackageDataItem>? target;
}

/// <summary>An interface package that the game can load.</summary>
public sealed class ExPackageDataItem
{
    public string pkgId = "";
    public string pkgName = "";

    /// <summary>Names the package's bundle.</summary>
    public string publishName = "";

    /// <summary>Ids of the packages whose items it uses.</summary>
    public List<string> relations = [];

    /// <summary>How many loads were not ended yet, those of packages that need it included.</summary>
    internal int RefCount { get; set; }
}
